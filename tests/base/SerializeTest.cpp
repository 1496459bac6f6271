/*
 * Checks reading and writing of Lua-like table text. Results are mostly compared as JSON, which
 * shows whether a table became a list or a record.
 */
#include <gmock/gmock.h>

#include "base/data/Json.h"
#include "base/data/xkSerialize.h"

namespace {

std::string asJson(const Value& value) { return writeJson(value); }

TEST(Unserialize, ReadsTheNotation) {
    // Keys that run from 1 without a gap make a list, in whatever order they come; other keys make
    // a record, where a bare value gets its position as key. When a position is given twice, the
    // later value wins. A nil at the end is dropped, one in the middle is kept. In texts, \65 is a
    // decimal code and gives "A".
    const std::vector<std::pair<const char*, const char*>> cases = {
        {"5", "5"},
        {" -2.5e1 ", "-25"},
        {"0x1F", "31"},
        {"-0x10", "-16"},
        {"true", "true"},
        {"nil", "null"},
        {" nil ", "null"},
        {R"("a\"b\\\65\10c")", R"("a\"b\\A\nc")"},
        {R"('it"s')", R"("it\"s")"},
        {"{}", "[]"},
        {"{{1,-1,5000},{21,2041501,1}}", "[[1,-1,5000],[21,2041501,1]]"},
        {"{1;2;}", "[1,2]"},
        {"{1,nil,3,nil}", "[1,null,3]"},
        {"{[\"a\"]=1, b = 2, 3}", R"({"1":3,"a":1,"b":2})"},
        {"{[2]='b',[1]='a'}", R"(["a","b"])"},
        {"{[1]='first', 'later'}", R"(["later"])"},
        {"{'first', [1]='later'}", R"(["later"])"},
        {"{[1.5]=1,[-1]=2}", R"({"-1":2,"1.5":1})"},
    };
    for (const auto& [text, json] : cases) EXPECT_EQ(asJson(xkUnserialize(text)), json) << text;
}

TEST(Unserialize, TakesUnreadableTextForAnEmptyList) {
    // Nested so deeply that a reader which simply recursed could run out of stack; it must be
    // refused like any other bad text.
    const std::string bottomless = std::string(100'000, '{') + std::string(100'000, '}');
    const std::vector<std::string_view> unreadable = {
        "",      "{1,2",         "[1,2]",   "{1 2}",     "1 2",     "{,}", "os.exit()",
        "1+1",   "name",         "{nil=1}", "{[nil]=1}", "- 5",     "1.",  "0x",
        "'open", "'two\nlines'", "'\\300'", "'\\q'",     bottomless};
    for (const auto text : unreadable) EXPECT_EQ(xkUnserialize(text), Value::list()) << text.substr(0, 20);
}

TEST(Unserialize, ReadsBracketedCells) {
    // Square brackets work as list brackets only here: xkUnserialize refuses "[1,2]" above.
    EXPECT_EQ(asJson(qyUtil::parseStr2Table("[[1,-1,5000],[21,2041501,1]]")), "[[1,-1,5000],[21,2041501,1]]");
    EXPECT_EQ(asJson(qyUtil::parseStr2Table("[]")), "[]");
    EXPECT_EQ(asJson(qyUtil::parseStr2Table("7")), "7");
}

TEST(Serialize, WritesBracketedKeys) {
    EXPECT_EQ(xkSerialize(Value::list({1, 0.5})), "{\n[1]=1,\n[2]=0.5,\n}");
    EXPECT_EQ(xkSerialize(Value::record({{"a", true}})), "{\n[\"a\"]=true,\n}");
    EXPECT_EQ(xkSerialize(Value()), "");
}

TEST(Serialize, WritesWhatItReads) {
    // The length is given because the text holds a nul, at which it would otherwise end.
    const std::string text("quote \" slash \\ line\n return\r nul\0 \xE4\xB8\x89", 38);
    // The empty value inside the list must keep its place, and the key "0" must not turn "deep"
    // into a list, since lists start at 1.
    const Value value = Value::record(
        {{"text", text}, {"list", Value::list({1, {}, "3"})}, {"deep", Value::record({{"0", -1}})}});
    EXPECT_EQ(xkUnserialize(xkSerialize(value)), value);
}

}  // namespace
