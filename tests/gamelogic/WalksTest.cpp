/*
 * Takes the walks through the whole client under several conditions: watched by critics, over
 * phone lines, and abroad with long texts. The lists of walks are filtered first and become one
 * test for each walk, or for each pair of walk and line. A walk that fails throws Lost; the
 * watched ones also compare the client's knowledge with a fresh login answer and look at what is
 * stored on the device. Single tests at the end cover a failing check, midnight, and a tap during
 * a request.
 */
#include <fmt/ranges.h>

#include <filesystem>

#include "base/data/Json.h"
#include "base/util/ConfigKey.h"
#include "base/util/qyGameCore.h"
#include "gamecore/login/ownKeys.h"
#include "gamecore/player/role/qySetHandler.h"
#include "gamelogic/activity/Openers.h"
#include "localserver/login/LoginAnswer.h"
#include "platform/Files.h"
#include "protocol/friends/Messages.h"
#include "testbed/PhoneLines.h"
#include "testbed/Sightseer.h"
#include "testbed/Walk.h"
#include "testbed/longTexts.h"
#include "testbed/ownFields.h"
#include "tests/gamelogic/Bookkeeper.h"
#include "tests/gamelogic/Critic.h"
#include "tests/gamelogic/Doubter.h"
#include "tests/gamelogic/InGame.h"
#include "tests/gamelogic/Latecomer.h"
#include "tests/gamelogic/StrengthWatcher.h"
#include "tests/gamelogic/Ticker.h"

// Stays outside the unnamed namespace, since googletest finds it by the namespace of its argument.
// The tests get their names from it, so a walk's name may hold only letters, digits and
// underscores.
void PrintTo(const Walk& walk, std::ostream* out) { *out << walk.name; }

namespace {

/// The same whatever the order of its lists and the last digits of its numbers.
std::string inOrder(const Value& told) {
    // Nine digits make 0.1 + 0.2 and 0.3 the same. The quotes make the number 5 equal to the text
    // "5".
    if (told.isNumber()) return fmt::format("\"{:.9g}\"", told.number());
    std::vector<std::string> parts;
    // A member that is nothing is skipped, so it equals one that is not there. {b: 2, a: [3, 1]}
    // becomes [a: ["1", "3"], b: "2"].
    for (const auto& [name, member] : told.members())
        if (!member.isNothing()) parts.push_back(name + ": " + inOrder(member));
    for (const Value& item : told.items()) parts.push_back(inOrder(item));
    if (parts.empty()) return writeJson(told);
    // Sorted as text, "10" before "9"; it only has to be the same order on both sides. The parts
    // are in order within themselves by now.
    std::ranges::sort(parts);
    return fmt::format("[{}]", fmt::join(parts, ", "));
}

/// Whatever was done, the client knows what a new login would tell. Left out is what goes with the clock, and
/// the progress for which the windows ask as they open.
void expectTheClientToKnowWhatIsSo(LocalGame& game) {
    static const std::set<std::string_view> kAskedFor = {
        "GameEnvInfo", "CDInfo",     "ActivityGm",        "ActivityZhanLing",
        "ActivityOp",  "SeasonInfo", "LegionWarBaseInfo", "LegionDisputeBaseInfo"};
    // What the client holds against what the server would answer at this moment. Both are copies,
    // so the removals below leave the game alone.
    Value known = g_GameData.written(), login = loginAnswer(game.role());
    for (Value* told : {&known, &login}) {
        told->member("BaseInfo").remove("Exp");       // a victory's counts once it has been shown
        told->member("LegionInfo").remove("LeftTm");  // the client counts the seconds by itself
    }
    // Goes by the login's states: what the client knows beyond them is not compared.
    for (const auto& [state, told] : login.members()) {
        if (!kAskedFor.contains(state)) EXPECT_EQ(inOrder(known[state]), inOrder(told)) << state;
    }
}

/// Several players may share the device: what one has chosen or seen is nobody else's.
void expectTheDeviceToKnowWhoseItIs() {
    static const std::set<std::string_view> kEverybodys = {
        CONFIG_KEY_UUID, CONFIG_KEY_FIRST_START_GAME, CONFIG_KEY_FIRST_LOGIN_ACK, "agreeloginrule",
        CONFIG_KEY_SETTING_MUSICMUTE, CONFIG_KEY_SETTING_SOUNDMUTE,
        // who signs in by themselves
        CONFIG_KEY_USERNAME, CONFIG_KEY_ACCOUNT, CONFIG_KEY_ACCOUNTID, CONFIG_KEY_SIGNIN_NAME, CONFIG_KEY_PWD,
        CONFIG_KEY_USERID, CONFIG_KEY_TOKEN, CONFIG_KEY_CHANNEL, CONFIG_KEY_TICKET, CONFIG_KEY_GUID,
        // the day's counts
        "currTime", "DiamondSingleTime", "DiamondTenTime"};
    // The file has to be there by now, as the result is used without a look.
    const auto settings = readJson(*platform::readFile(qyGameCore::Instance().writablePath("settings.json")));
    for (const auto& [key, value] : settings->members())
        EXPECT_TRUE(kEverybodys.contains(key) || key.starts_with(ofAccount(""))) << key << " names nobody";

    static const std::set<std::string> kFiles = {"settings.json", "device.key", "xxxac.txt"};
    // Looks at the top level only, not into subdirectories, whose names are checked like those of
    // files.
    for (const auto& file : std::filesystem::directory_iterator(qyGameCore::Instance().writablePath(""))) {
        const std::string name = file.path().filename();
        // Needs a player in g_Self; a file may carry either the account's prefix or the player's
        // id.
        const bool isOwn = name.starts_with(ofAccount("")) || name.starts_with(g_Self->getPlayerId().text());
        EXPECT_TRUE(kFiles.contains(name) || isOwn) << name << " names nobody";
    }
}

/// As earlier versions have stored it: nobody knows of which price the player was thinking. The walks through
/// the tavern want its question more than once.
void wantNoReminders() {
    // Without a player there are no settings to write.
    if (!g_Self) return;
    qySetHandler& settings = *g_Self->kSetHandler;
    settings.setXilianNotifyState(false);
    settings.setDecomposeNotifyState(false);
    settings.setKingRoadNotifyState(false);
}

/// Looks at the windows and at the purse, and doubts what it reads.
class Companion : public Critic {
    // The reminders are set before anyone follows. The ticker keeps a tap hook that it finds and
    // calls it first, so it does not push out those before it.
    void onEntered(LocalGame& game) override {
        wantNoReminders();
        books_.follow(game);
        latecomer_.follow(game);
        ticker_.follow(game);
        strength_.follow(game);
        doubter_.follow(game);
    }
    // Held here because hooks point back at their followers, as the ticker's does; the companion
    // must outlive the walk.
    Bookkeeper books_;
    Latecomer latecomer_;
    Ticker ticker_;
    StrengthWatcher strength_;
    Doubter doubter_;
};

using Walks = testing::TestWithParam<Walk>;

TEST_P(Walks, Arrives) {
    Companion companion;
    GetParam().take(companion, {}, [](LocalGame& game) {
        // Both checks need a player who is logged in.
        if (!g_Self) return;
        expectTheClientToKnowWhatIsSo(game);
        expectTheDeviceToKnowWhoseItIs();
    });
}

INSTANTIATE_TEST_SUITE_P(Every, Walks, testing::ValuesIn(walks()), testing::PrintToStringParamName());

/// Sockets are as they are.
std::vector<Walk> walksOverLines() {
    std::vector<Walk> chosen = walks();
    // Walks that start from the icon are left out of the runs over lines and abroad.
    std::erase_if(chosen, [](const Walk& walk) { return walk.from == Walk::From::Icon; });
    return chosen;
}

/// PHONES=1 takes all walks.
std::vector<Walk> walksOnPhones() {
    constexpr std::string_view kAlways[] = {"guide_story", "bag_sell", "legion_leave", "campaign_treasure",
                                            "tavern_recruit"};
    std::vector<Walk> chosen = walksOverLines();
    // Only whether PHONES is set counts, so PHONES=0 takes all walks too.
    if (!std::getenv("PHONES"))
        std::erase_if(chosen, [&](const Walk& walk) { return !std::ranges::count(kAlways, walk.name); });
    return chosen;
}

using WalksOnPhones = testing::TestWithParam<std::tuple<Walk, PhoneLine>>;

// No expectation of its own: a walk that does not get through on the line ends in Lost.
TEST_P(WalksOnPhones, ComeToTheSameEnd) {
    const auto& [walk, line] = GetParam();
    Sightseer sightseer;
    walk.take(sightseer, line.quality);
}

// Every chosen walk with every line: five walks make five tests for each line.
INSTANTIATE_TEST_SUITE_P(Every, WalksOnPhones,
                         testing::Combine(testing::ValuesIn(walksOnPhones()), testing::ValuesIn(kPhoneLines)),
                         [](const auto& each) {
                             // The parameter is a pair, so its name is put together by hand, such
                             // as bag_sell_ and then the line's name.
                             return fmt::format("{}_{}", std::get<0>(each.param).name,
                                                std::get<1>(each.param).name);
                         });

/// Those that are about what only the local server tells.
constexpr std::string_view kOnlyAtHome[] = {
    "battlepass_tracks", "campaign_treasure", "expedition_sweep", "hero_temple_buff", "season_surprise",
    "tower_buffs",       "world_boss",        "world_caravan",    "world_conquer",    "world_tomb_clue"};

std::vector<Walk> walksAbroad() {
    std::vector<Walk> chosen = walksOverLines();
    std::erase_if(chosen, [](const Walk& walk) { return std::ranges::count(kOnlyAtHome, walk.name) > 0; });
    return chosen;
}

using WalksAbroad = testing::TestWithParam<Walk>;

TEST_P(WalksAbroad, ArriveWhereverTextsEnd) {
    // Both need a name: as temporaries they would be gone before the walk begins.
    const Abroad abroad;
    const LongTexts longTexts;
    Critic critic;
    GetParam().take(critic);
}

INSTANTIATE_TEST_SUITE_P(Every, WalksAbroad, testing::ValuesIn(walksAbroad()),
                         testing::PrintToStringParamName());

TEST(AWalk, EndsAtACheckThatDoesNotComeTrueAndTellsWhatItSaw) {
    // Hides the included class of the same name within this test.
    struct Doubter : Walker {
        void steps() { CHECK_EQ(player.countRows(), 99); }
    };
    const Walk walk{[](LocalGame& game, Sightseer& by) { Doubter{{game, by}}.steps(); }, "doubt",
                    Walk::From::Newcomer};
    Sightseer sightseer;
    // The message must hold the expression as written and the value it had, not just that the
    // check failed.
    EXPECT_THAT([&] { walk.take(sightseer); },
                testing::ThrowsMessage<Lost>(testing::HasSubstr("countRows() is 0, not 99")));
}

TEST_F(AsVeteran, WhoStaysOverMidnightKnowsTheNewDay) {
    ManualServerClock clock;
    // A whole day's step crosses exactly one midnight, whatever the hour at the start. Three in a
    // row show that the renewal itself is renewed.
    for (int day = 0; day < 3; ++day) {
        clock.now += kSecondsADay;
        player.rest(15);
        expectTheClientToKnowWhatIsSo(game);
    }
}

TEST_F(AsVeteran, WhoIsCutOffAtMidnightComesBackToTheNewDay) {
    ManualServerClock clock;
    showGmSevenDaysWnd();
    player.rest(1);
    // The lock must be seen first, or its absence at the end would prove nothing.
    ASSERT_TRUE(player.find("day.2/spLock"));
    // Down before the cut, or the client could be back before midnight has passed.
    game.lines().isDown = true;
    game.lines().cut();
    clock.now += kSecondsADay;
    // The client spends this time offline and learns of the new day only after the line is up
    // again.
    player.rest(15);
    game.lines().isDown = false;
    player.rest(15);
    EXPECT_FALSE(player.find("day.2/spLock"));
    expectTheClientToKnowWhatIsSo(game);
}

TEST_F(AsVeteran, ATapCountsThoughTheClientAsksTheServerForSomethingMeanwhile) {
    // Sends one request, in the first frame with the finger down, so it falls between press and
    // release. The exchange is reached only while touching, and mutable lets the flag last from
    // frame to frame.
    player.afterEachFrame = [this, asked = false]() mutable {
        if (player.isTouching() && !std::exchange(asked, true)) ask::WS_Friends_Recommend_Req();
    };
    player.tap("menuBag");
    player.waitForWindow("qyBagWnd", 5);
}

}  // namespace
