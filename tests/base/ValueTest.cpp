/*
 * Pins how loosely typed data is read, changed and written back. JSON text becomes a Value, a
 * Value becomes numbers, ids or described structs, and writeJson and writeChanges lead the other
 * way. Reading a Value is lenient and falls back to a default, while malformed text gives a result
 * that tests as false. Long ids get tests of their own, because a double can't hold them exactly.
 */
#include <gmock/gmock.h>

#include <unordered_set>

#include "base/data/Described.h"
#include "base/data/Json.h"
#include "base/data/ToldId.h"
#include "base/data/Value.h"
#include "base/data/loadJson.h"
#include "base/data/writeChanges.h"

namespace {

TEST(Value, ReadsAnythingWithoutFailing) {
    const Value answer =
        *readJson(R"({"Level": "12", "Name": 7, "List": [1, 2], "Null": null, "Big": 1e300})");

    EXPECT_EQ(answer["Level"].integer(), 12);
    EXPECT_EQ(answer["Name"].text(), "7");
    EXPECT_EQ(answer["List"][1].integer(), 2);
    // 1e300 fits no int, so the caller's fallback comes back; casting it would be undefined in
    // C++.
    EXPECT_EQ(answer["Big"].integer(-1), -1);
    EXPECT_TRUE(answer["Null"].isNothing());
    // A lookup in nothing gives nothing again, so a chain of lookups needs no check at each step.
    EXPECT_TRUE(answer["Missing"]["Deeper"][3].isNothing());
    EXPECT_EQ(answer["Missing"].text(), "");
}

TEST(LoadJson, FindsTheLineOfAMemberOfTheFilesOwn) {
    constexpr std::string_view kFile = R"({
    "Notice": [{"Days": [0, 7], "Title": "\"Days\": {"}],
    "Days": []
})";
    EXPECT_EQ(lineOfMember(kFile, "Notice"), 2);
    EXPECT_EQ(lineOfMember(kFile, "Days"), 3);
}

TEST(Value, LeavesRoomToReckonWithWholeNumbers) {
    // The first two fit an int and are refused all the same: integer() keeps a margin, so that
    // sums with its result don't overflow at once. 4294967301 is 2^32 + 5, which a cut to 32 bits
    // would turn into a harmless looking 5.
    for (const double absurd : {2147483647.0, -2147483648.0, 1.1e9, 4294967301.0, 1e300, -1e300}) {
        EXPECT_EQ(Value(absurd).integer(7), 7) << absurd;
        // Inside a list a refused number becomes 0 and keeps its place, so the entries behind it
        // don't move up.
        EXPECT_EQ(readAs<std::vector<int>>(Value::list({absurd})), std::vector{0}) << absurd;
    }
    EXPECT_EQ(Value(-1e9).integer(), -1000000000);
    // whole() reaches further than integer(), which already refuses 1.1e9. It keeps a margin too:
    // -9.2e18 would still fit 64 bits, whose lowest number is about -9.22e18.
    EXPECT_EQ(Value(1798732800).whole(), 1798732800);
    EXPECT_EQ(Value(-9.2e18).whole(7), 7);
}

TEST(Value, KeepsTheDigitsOfLongIds) {
    // 9007199254740993 is 2^53 + 1, the first whole number that a double can't hold; going through
    // one would change its last digit.
    for (const std::int64_t id : {100000200000456, 9007199254740993, 123456789012345678}) {
        const std::string digits = std::to_string(id);
        // Doubled braces are how fmt writes plain ones. The id goes in once as a number and once
        // as a text, and has to be written back in the same form.
        for (const char* form : {R"({{"Id":{}}})", R"({{"Id":"{}"}})"}) {
            const Value told = (*readJson(fmt::format(fmt::runtime(form), digits)))["Id"];
            EXPECT_EQ(told.text(), digits);
            EXPECT_EQ(told.whole(), id);
            EXPECT_EQ(writeJson(Value::record({{"Id", told}})), fmt::format(fmt::runtime(form), digits));
        }
        EXPECT_EQ(Value(id), *readJson(digits));
    }
}

TEST(Json, KeepsTextsAndTellsWhatCannotBeRead) {
    std::string every = "桃园";
    // Codes 1 to 126 bring in the control characters, the quote and the backslash, which JSON has
    // to escape; 127 follows as a member's value.
    for (char c = 1; c < 127; ++c) every += c;
    for (const Value& text : {Value(every), Value::record({{every, "\x7f"}}), Value("")}) {
        EXPECT_EQ(*readJson(writeJson(text)), text);
        EXPECT_TRUE(isJson(writeJson(text)));
    }
    // These brackets close properly, so it is the depth of 65 alone that gets them refused.
    const std::string deep(65, '['), end(65, ']');
    // The others are an empty text, a trailing comma, a second value after the first, a byte that
    // UTF-8 never uses and a string that doesn't end.
    for (const std::string& broken : {std::string(), std::string("[1,]"), std::string("[1] 2"),
                                      std::string("\"\xff\""), std::string("[\"a"), deep + end}) {
        EXPECT_FALSE(readJson(broken)) << broken;
        EXPECT_FALSE(isJson(broken)) << broken;
    }
}

// A double would round an id like 980000000000001001 before ToldId could see it, so such a
// conversion must not compile, in either direction.
static_assert(!std::is_constructible_v<ToldId, double> && !std::is_constructible_v<ToldId, float>);
static_assert(!std::is_constructible_v<double, ToldId> && !std::is_constructible_v<std::int64_t, ToldId>);

TEST(ToldId, GoesBackAsItWasTold) {
    // The quotes belong to the expectation: an id told as a text goes back as a text, with its
    // leading zeros, and one told as a number goes back bare.
    for (const char* told :
         {"7", "\"7\"", "980000000000001001", "\"980000000000001001\"", "9223372036854775807", "\"007\"",
          "\"a/b\"", "-3", "0", "\"18446744073709551615\""})
        EXPECT_EQ(writeJson(toValue(readAs<ToldId>(*readJson(told)))), told);
    // The largest unsigned 64-bit number lies beyond the signed range, and still no digit may be
    // lost.
    EXPECT_EQ(ToldId(*readJson("18446744073709551615")).text(), "18446744073709551615");
    EXPECT_EQ(ToldId(*readJson("9.8e17")).text(), "980000000000000000") << "as some servers write it";
}

TEST(ToldId, IsTheSameAsANumberAndAsAText) {
    const ToldId number = 980000000000001001, text = *readJson("\"980000000000001001\"");
    EXPECT_EQ(number, text);
    EXPECT_NE(number, ToldId(980000000000001002));
    EXPECT_EQ(std::set({number, text, ToldId(7)}).size(), 2U);
    // Equal ids have to hash alike, or the set could keep the number and the text side by side.
    EXPECT_EQ(std::unordered_set({number, text}).size(), 1U);
    // Compared as texts, "10" would come before "9".
    EXPECT_LT(ToldId(9), ToldId(10));
    EXPECT_NE(ToldId(7), ToldId(Value("007")));
    // An id of nothing, of zero or of an empty text means nobody and tests as false; a text that
    // isn't a number is still somebody.
    for (const ToldId& nobody : {ToldId(), ToldId(0), ToldId(Value()), ToldId(Value("")), ToldId(Value("0"))})
        EXPECT_FALSE(nobody);
    EXPECT_TRUE(ToldId(Value("a")));

    const Value list = *readJson(R"([{"Id": 980000000000001001}, {"Id": "a"}, {"Id": 7}])");
    // This id and the one in the list differ by one and would be the same double, so the search
    // must compare them exactly.
    EXPECT_TRUE(list.entryWith("Id", ToldId(980000000000001002)).isNothing());
    EXPECT_TRUE(list.entryWith("Id", text).isRecord());
    EXPECT_TRUE(list.entryWith("Id", "7").isRecord());
}

TEST(Value, CopiesOnlyWhenAHolderChanges) {
    Value first = *readJson(R"({"Heroes": [{"Level": 1}]})");
    const Value second = first;

    // The change lies levels below the copied root. What the two share on the way down has to be
    // parted before the write, or second would show 2 as well.
    first.member("Heroes").changeItems()[0].set("Level", 2);

    EXPECT_EQ(first["Heroes"][0]["Level"].integer(), 2);
    EXPECT_EQ(second["Heroes"][0]["Level"].integer(), 1);
}

TEST(Value, TurnsTextIntoNumbers) {
    // Spaces around the number and a sign are fine, but one letter behind it makes the whole text
    // 0. So do "nan" and "inf", which the C library's strtod would accept.
    const std::vector<std::pair<const char*, double>> cases = {{"12", 12}, {" 3.5 ", 3.5}, {"-4", -4},
                                                               {"+4", 4},  {"", 0},        {"12a", 0},
                                                               {"abc", 0}, {"nan", 0},     {"inf", 0}};
    for (const auto& [text, number] : cases) EXPECT_EQ(toNumber(text), number) << text;
}

TEST(Value, WritesNumbersAsTheGameDoes) {
    EXPECT_EQ(numberText(1), "1");
    EXPECT_EQ(numberText(0.1), "0.1");
    EXPECT_EQ(numberText(1234567890123.0), "1234567890123");
    // Fourteen significant digits are kept, which also hides that 0.1 has no exact double.
    EXPECT_EQ(numberText(1.0 / 3), "0.33333333333333");
    EXPECT_EQ(numberText(-0.0), "0");
}

TEST(Json, RefusesMalformedAndBottomlessText) {
    for (const char* text : {"", "{", "[1,]", "{\"a\" 1}", "nonsense"}) EXPECT_FALSE(readJson(text)) << text;
    // A reader that went one call deeper for each bracket without a limit would run out of stack
    // here.
    EXPECT_FALSE(readJson(std::string(100'000, '[')));
}

TEST(Json, KeepsWhatItWrote) {
    const Value value = Value::record(
        {{"Text", "\"三国\"\n"}, {"Whole", 20260101}, {"Part", 0.25}, {"List", Value::list({true, {}})}});
    EXPECT_EQ(readJson(writeJson(value)), value);
}

// The initial values are what a member keeps if the data lacks it or holds something unfit.
// Members are found through the Boost.Describe list below, so one missing there would not be read
// or written.
struct Stats {
    int Level = 1;
    std::string Name = "unnamed";
    std::vector<int> Skills;
};
BOOST_DESCRIBE_STRUCT(Stats, (), (Level, Name, Skills))

TEST(Described, KeepsDefaultsForMissingAndIllTypedMembers) {
    // Level is a record where a number is wanted and stays 1, the text "2" counts as a number, and
    // Unknown has no member and is passed over.
    const auto stats = readAs<Stats>(*readJson(R"({"Level": {"no": 1}, "Skills": [1, "2"], "Unknown": 5})"));
    EXPECT_EQ(stats.Level, 1);
    EXPECT_EQ(stats.Name, "unnamed");
    EXPECT_THAT(stats.Skills, testing::ElementsAre(1, 2));
    EXPECT_EQ(readAs<Stats>(toValue(stats)).Skills, stats.Skills);
}

struct Team {
    std::vector<Stats> Heroes;
    int Wins = 0;
};
BOOST_DESCRIBE_STRUCT(Team, (), (Heroes, Wins))

TEST(Described, WritesBackOnlyWhatHasChanged) {
    Value told = *readJson(R"({"Heroes": [{"Level": "7"}, {"Level": "8", "Unknown": 5}], "Unknown": 6})");
    Team team = readAs<Team>(told);
    const Team before = team;
    // This is the one difference between before and team. It is written as the number 9, while the
    // "7" next to it stays a text and the unknown members survive.
    ++team.Heroes[1].Level;
    writeChanges(told, before, team);
    EXPECT_EQ(told, *readJson(R"({"Heroes": [{"Level": "7"}, {"Level": 9, "Unknown": 5}], "Unknown": 6})"));

    // writeChanges writes what differs between two states, so the next round needs a copy of what
    // was written last as its starting point.
    const Team grown = team;
    team.Heroes.pop_back();
    writeChanges(told, grown, team);
    EXPECT_EQ(readAs<Team>(told).Heroes.size(), 1);
    EXPECT_EQ(told["Unknown"], Value(6));
}

}  // namespace
