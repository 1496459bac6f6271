/*
 * Plays the whole client, by taps and typed text, against OtherServers under several ways of
 * writing ids, names and codes. The fixture steps one manual clock and the stage together, and
 * keeps the servers while a client is replaced, so that a restart finds the same accounts. Tests
 * change the servers' behaviour through next, tell() and breakLine(), then read the screen, the
 * game data and what the servers heard. Three suites share the fixture, each with its own set of
 * ways.
 */
#include <boost/json.hpp>
#include <filesystem>
#include <ranges>
#include <sstream>

#include "base/text/qyLanguage.h"
#include "base/util/ClientSettings.h"
#include "gamecore/GameData.h"
#include "gamecore/login/SavedAccounts.h"
#include "gamecore/login/qyLogin.h"
#include "gamecore/net/qyWsMsgHandler.h"
#include "gamecore/player/friends/qyFriendHandler.h"
#include "gamecore/player/legion/qyLegionHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/channel/qyChannelUtil_Pay.h"
#include "gamelogic/scene/qyMainScene.h"
#include "gamelogic/state/qyGameStateMachine.h"
#include "platform/Clock.h"
#include "platform/Files.h"
#include "protocol/WireIds.h"
#include "protocol/login/Messages.h"
#include "tables/common/qyDataConfig.h"
#include "testbed/Road.h"
#include "testbed/Traveller.h"
#include "testbed/guide/Pupil.h"
#include "tests/Warnings.h"
#include "tests/gamelogic/peer/OtherServers.h"

namespace {

using boost::json::array;
using boost::json::object;
using testing::IsEmpty;

/// What operators have numbers of their own for.
std::map<std::string, int> numbers() {
    std::map<std::string, int> numbers = {{"qy", 1001}, {"UserKicked", 77}, {"LoginTicketWrong", 78}};
    int next = 29999;
    // Counts down from 29998, so that no two messages share a number.
    for (const MessageId id : allMessages()) numbers.emplace(messageName(id), --next);
    return numbers;
}

// One table serves for messages, channels and error codes alike, as their names don't clash.
Value settingsFor(const OtherServers::Ways& ways) {
    Value ids = Value::record();
    for (const auto& [name, number] : ways.numbers) ids.set(name, number);
    // A name that isn't in the table has the usual number.
    return Value::record({{"messageIds", ids}, {"channels", ids}, {"errorCodes", ids}});
}

/// The real client on a new device, before servers that others wrote.
class OtherServersTest : public testing::TestWithParam<OtherServers::Ways> {
protected:
    OtherServersTest() {
        if (!g_DataConfig) g_DataConfig = std::make_unique<qyDataConfig>();
        // Removes what an earlier test saved, as a new device knows no account. The tables above
        // are loaded once and shared by the tests.
        std::filesystem::remove_all(folder);
        startClient();
    }
    void startClient() {
        // The old client must go first. Its line signs off from the servers when it is destroyed,
        // and would otherwise sign off the new one.
        client.reset();
        client = std::make_unique<Client>(servers.connect(), folder);
    }
    void frame() {
        // The clock goes first, so that the step already sees the new time.
        clock.advance(Traveller::kFrame);
        engine::Stage::instance().step(Traveller::kFrame);
    }
    void enterGame() {
        travel(player, {"registration"});
        player.type("edPwd", "taoyuan");
        player.tap("btnReg");
        player.waitFor("a server", [] { return g_Login->getCurServer().has_value(); });
        travel(player, {"loading", "city"});
    }
    /// On the line that stands since the last game login.
    void expectAnAnswer(const std::string& after) {
        // Also sets logins() back to 0, since that counts in the same list.
        servers.heard.clear();
        g_WsMsgHandler->ask({MSG_ID::WS_Common_GetGameEnv_Req});
        // Being heard isn't enough: the waiting circle must be gone as well, which shows that the
        // answer came through.
        const auto isAnswered = [&] {
            return std::ranges::count(servers.heard, "WS_Common_GetGameEnv_Req") &&
                   g_WsMsgHandler->isSignedIn() && !g_WsMsgHandler->circle.isShown();
        };
        EXPECT_TRUE(player.comesTrue(isAnswered, 0.3)) << "after " << after;
        // A login here would mean that the client had given up the line because of what came
        // before.
        EXPECT_FALSE(std::ranges::count(servers.heard, "WS_Login_Game_Req")) << "a new line after " << after;
    }

    const std::string folder = testing::TempDir() + "other_servers";
    const OtherSettings settings{settingsFor(GetParam())};
    platform::ManualClock clock{1.8e9};
    // Declared before the client and so destroyed after it: the client's line still reaches for
    // the servers when it goes.
    OtherServers servers{GetParam()};
    std::unique_ptr<Client> client;
    Traveller player{[this] { frame(); }};
};

TEST_P(OtherServersTest, LeadFromTheSignInToTheFirstVictoryAndOut) {
    allowWarnings("invalid rankList");
    enterGame();
    EXPECT_EQ(getLocalAccount().at(0).account, "guanyu") << "who may sign in, not what the game calls them";
    travel(player, {"campaign", "chapter", "level", "formation"});
    player.tap("btnStart");
    travel(player, {"battle-end", "result", "city-again"});
    EXPECT_EQ(g_GameData.Wealth[ECommonAwardType::Gold], 50300);

    qyChannelUtil_Pay::onPayWithMoney(20001);
    player.rest(0.1);
    EXPECT_EQ(player.toast(), getStringTable(27210)) << "no store here";
    // The notice names a request and brings no diamonds itself; the client has to ask for them.
    servers.tell("WS_SyncData_Ntf", {{"SyncId", servers.idOf("WS_Vip_SuccessOrder_Req")}});
    player.rest(0.2);
    EXPECT_EQ(g_GameData.Wealth[ECommonAwardType::Diamond], 160) << "paid elsewhere";

    servers.breakLine();
    // The first login was on entering the game, the second is the client's own after the break.
    player.waitFor("the line", [this] { return servers.logins() == 2 && g_WsMsgHandler->isSignedIn(); }, 5);
    expectAnAnswer("a new login");

    constexpr Vec2 kBeside{20, 20};
    player.tapAt(kBeside);  // what the client asks by itself is refused in silence
    // The inner braces are the answer's whole body. Its name is left out, so the usual one is
    // used. It serves for one request, after which the stored answers apply again.
    servers.next["WS_Common_GetGameEnv_Req"] = {{{"RetCode", 4001}}};
    g_WsMsgHandler->ask({MSG_ID::WS_Common_GetGameEnv_Req});
    player.rest(0.1);
    EXPECT_EQ(player.toast(), getErrorCodeMap(4001) + "[4001]");
    expectAnAnswer("a refusal");

    // 77 where the operator has numbers of its own, otherwise 4031; the client must take both for
    // the same thing.
    servers.next["WS_Common_GetGameEnv_Req"] = {{{"RetCode", servers.numberOf("UserKicked", 4031)}}};
    g_WsMsgHandler->ask({MSG_ID::WS_Common_GetGameEnv_Req});
    player.rest(1.5);
    EXPECT_FALSE(isInGameScene());
    EXPECT_EQ(player.toast(), getStringTable(13139)) << "somebody else plays";
    // Looked at last, so that it covers the signatures and tickets of the whole journey.
    EXPECT_THAT(servers.refused, IsEmpty());
}

TEST_P(OtherServersTest, HearOfAMailWhatTheyHaveToldOfIt) {
    allowWarnings("invalid rankList");
    enterGame();
    const object mails = servers.told("WS_Mail_GetList_Ack").as_object();
    // Reads the id from the servers' own list, in the form that this run gives to ids.
    const auto idOf = [&](std::size_t place) { return mails.at("MailList").at(place).at("MailId"); };
    servers.tell("WS_SyncData_Ntf", {{"SyncId", servers.idOf("WS_Mail_GetList_Req")}});
    player.tap("btnMail");
    player.tapRow(1, "lbTitle");
    // Compares the type, too. An id like 980000000000001001 is beyond what a double holds exactly;
    // there doubles are 128 apart, so neighbouring mails would become one.
    EXPECT_EQ(servers.asked("WS_Mail_Read_Req").at("MailId"), idOf(1));
    EXPECT_FALSE(player.find("lbDateLimit")) << "it is kept for ever";

    player.tap("btnDelete");
    EXPECT_EQ(servers.asked("WS_Mail_Delete_Req").at("DelList"), array{idOf(1)});
    player.rest(1);
    // An id that was rounded on its way would have taken other mails along.
    EXPECT_EQ(player.countRows(), 2) << "not its neighbours";
}

TEST_P(OtherServersTest, AreAnsweredThatOneApplicantIsRefusedAndNotTheNext) {
    allowWarnings("invalid rankList");
    enterGame();
    const object applicants = servers.told("applicants").as_object();
    servers.tell("WS_Friends_GetData_Ack", {{"RetData", {{"FriendsApplyList", applicants.at("List")}}}});
    servers.tell("WS_Legion_GetApply_Ack", {{"RetData", {{"LegionApply", applicants.at("Members")}}}});
    // Sent after both lists and delivered in that order, so the refused applicant is there to be
    // removed.
    for (const char* refused : {"WS_Friends_ApplyRefuse_Ack", "WS_LegionManage_ApplyRefuse_Ack"})
        servers.tell(refused, {{"RetData", applicants.at("First")}});
    player.rest(0.5);
    // Ends the test here, since the next line reaches into the data.
    ASSERT_TRUE(g_Self->kFriendHandler->frienddata);
    EXPECT_EQ(g_Self->kFriendHandler->frienddata->FriendsApplyList.size(), 1U);
    EXPECT_EQ(g_Self->kLegionHandler->LegionGetApplyAckData.size(), 1U);
}

TEST_P(OtherServersTest, KnowThePlayerAtTheNextStart) {
    allowWarnings("invalid rankList");
    enterGame();
    // Same folder and same servers, so the account is kept and the servers' list of what they
    // heard runs on.
    startClient();
    g_GameStateMachine->setStateImmediate(GameState_Login);
    player.waitFor("a ticket", [] { return !g_Login->ticket.empty(); });
    ASSERT_EQ(getLocalAccount().size(), 1U);
    EXPECT_EQ(getLocalAccount()[0].account, "guanyu") << "not the login server's name, which lets nobody in";

    servers.next["WS_Login_Game_Req"] = {{{"RetCode", servers.numberOf("LoginTicketWrong", 4027)}}};
    player.tap("btnLogin");
    player.rest(1);
    // One at the registration, one at this start and one after the refused ticket.
    EXPECT_EQ(std::ranges::count(servers.heard, "LS_Login"), 3) << "which gives a new one";
    travel(player, {"loading", "city"});
}

TEST_P(OtherServersTest, WhoIsNotLetInAgainComesBackToTheSignIn) {
    allowWarnings("invalid rankList");
    enterGame();
    // Planned before the break, so that it meets the login which the client sends by itself.
    servers.next["WS_Login_Game_Req"] = {{{"RetCode", 4001}}};
    servers.breakLine();
    player.waitFor("the sign-in", [] { return !isInGameScene(); }, 5);
    EXPECT_EQ(player.toast(), getErrorCodeMap(4001) + "[4001]");
    // The refusal was used up, so the same player gets in now.
    travel(player, {"loading", "city"});
}

TEST_P(OtherServersTest, TellLittleOfANewDayWhichLeavesNothingStale) {
    allowWarnings("invalid rankList");
    enterGame();
    const auto tellNewDay = [this] {
        servers.tell("WS_SyncData_Ntf", {{"SyncId", servers.idOf("WS_SyncData_GameInfo_Req")}});
        player.rest(3);
    };
    // A value that the servers' usual answers don't have: while it stays 5, nothing has been
    // loaded anew.
    servers.tell("WS_Common_DiamondExchange_Ack", {{"RetData", {{"ExchangeInfo", {{"GoldCount", 5}}}}}});
    tellNewDay();
    EXPECT_EQ(g_GameData["ExchangeInfo"]["GoldCount"].integer(), 5);
    EXPECT_EQ(servers.logins(), 1) << "it is the same day";

    // Moves the clock a whole day without a single frame; the client finds out with the next one.
    clock.advance(24 * 60 * 60);
    tellNewDay();
    // Told twice, yet the logins below rise from 1 to 2 and not to 3.
    tellNewDay();
    EXPECT_EQ(g_GameData["ExchangeInfo"]["GoldCount"].integer(), 0);
    EXPECT_EQ(servers.logins(), 2);
    expectAnAnswer("a new day");
}

/// The fields that the game server's answers are documented to have.
std::map<std::string, std::vector<std::string>> documentedFields() {
    std::map<std::string, std::vector<std::string>> answers;
    std::istringstream lines(platform::readFile("tests/gamelogic/peer/answers.txt").value());
    // A row "WS_Some A B" gives WS_Some_Ack the fields A and B. A row without fields still makes
    // an entry, which counts as documented.
    for (std::string line; std::getline(lines, line);) {
        std::istringstream words(line);
        std::string answer;
        words >> answer;
        std::vector<std::string>& fields = answers[answer + "_Ack"];
        for (std::string field; words >> field;) fields.push_back(field);
    }
    return answers;
}

/// Also those that come under another name than the request's.
std::vector<std::pair<MessageId, MessageId>> requestsAndAnswers() {
    // Tries each request against all messages, so a request with two possible answers stands here
    // twice.
    std::vector<std::pair<MessageId, MessageId>> all;
    for (const MessageId request : allMessages()) {
        if (answerOf(request) == MessageId::None) continue;
        for (const MessageId answer : allMessages())
            if (answers(answer, request)) all.emplace_back(request, answer);
    }
    return all;
}

using EveryAnswerTest = OtherServersTest;

// Sends each answer in seven shapes, and after each one asks something ordinary on the same line.
// The suite's name is an alias of the fixture, which lets it have parameters of its own.
TEST_P(EveryAnswerTest, MayHoldWhateverItLikesAndTheLineStands) {
    allowWarnings();
    enterGame();
    const auto documented = documentedFields();
    for (const auto& [request, answer] : requestsAndAnswers()) {
        const std::string name(messageName(answer));
        // Names without WS_ don't travel on the game line, and after a logout there would be none
        // to test.
        if (!name.starts_with("WS_") || answer == MSG_ID::WS_Login_Out_Ack) continue;
        const auto fields = documented.find(name);
        ASSERT_TRUE(fields != documented.end()) << name << " has no row in answers.txt";
        object lists, nulls, ids, entries;
        for (const std::string& field : fields->second) {
            lists[field] = array();
            nulls[field] = nullptr;
            // Too long for a double to hold exactly, and a number even where the client expects a
            // record or a list.
            ids[field] = 980000000000000123;
            entries[field] = array{nullptr, 5, "text", array(), object()};
        }
        const std::pair<const char*, object> shapes[] = {{" without data", {{"Ret", 0}}},
                                                         {" with empty data", {{"RetData", object()}}},
                                                         {" with lists for records", {{"RetData", lists}}},
                                                         {" with nulls", {{"RetData", nulls}}},
                                                         {" with ids", {{"RetData", ids}}},
                                                         {" with any entries", {{"RetData", entries}}},
                                                         {" with a list for all", {{"RetData", array()}}}};
        for (const auto& [shape, body] : shapes) {
            // Planned under the request's name, but sent under the answer's, as the two needn't
            // match.
            servers.next[std::string(messageName(request))] = {body, name};
            g_WsMsgHandler->wsPackMsg(Value::record(), request);
            player.rest(0.1);
            expectAnAnswer(name + shape);
            // Stops at the first failure: later shapes would meet a client that is already out of
            // order, and their messages would mislead.
            if (HasFailure()) return;
        }
    }
}

using NewcomerTest = OtherServersTest;

TEST_P(NewcomerTest, PlaysFromTheRegistrationToTheThirdVictory) {
    allowWarnings("invalid rankList");
    travel(player, {"registration"});
    player.type("edPwd", "taoyuan");
    player.tap("btnReg");
    player.waitFor("a server", [] { return g_Login->getCurServer().has_value(); });
    travel(player, {"loading"});
    constexpr double kLongest = 600;
    // Waits for both: the servers count a victory when the request arrives, before the client can
    // show the window.
    Pupil(player).playUntil(
        "the third victory",
        [this] { return servers.levelsWon() == 3 && player.seesWindow("qyBalanceWinWnd"); }, kLongest);
    EXPECT_THAT(servers.refused, IsEmpty());
}

// Builds the name from what differs, in the order of Ids. Long number ids with two files give
// "WithLongIdsAndAHeroWithTheName". Names must be unique within a suite, and tellsSuccess doesn't
// show in them, so two ways that differ in that alone would clash.
std::string nameOf(const testing::TestParamInfo<OtherServers::Ways>& ways) {
    constexpr const char* kIds[] = {"", "WithLongIds", "WithLongTextsForIds", "WithWordsForIds"};
    const auto& [ids, numbers, tells, tellsSuccess] = ways.param;
    const std::string name = std::string(kIds[static_cast<int>(ids)]) +
                             (numbers.empty() ? "" : "WithNumbersForNames") +
                             (tells.size() > 1 ? "AndAHeroWithTheName" : "");
    return name.empty() ? "AsDocumented" : name;
}

// One way for each kind of id, the one with words also sending a success code, and one with
// numbers in place of names.
INSTANTIATE_TEST_SUITE_P(
    , OtherServersTest,
    testing::Values(OtherServers::Ways{}, OtherServers::Ways{.ids = OtherServers::Ids::LongNumbers},
                    OtherServers::Ways{.ids = OtherServers::Ids::LongTexts},
                    OtherServers::Ways{.ids = OtherServers::Ids::Words, .tellsSuccess = true},
                    OtherServers::Ways{.numbers = numbers()}),
    nameOf);
// Of several files the first one that knows an answer wins, so the hero's file stands before the
// newcomer's, and told.json fills the rest.
INSTANTIATE_TEST_SUITE_P(, NewcomerTest,
                         testing::Values(OtherServers::Ways{.ids = OtherServers::Ids::LongTexts,
                                                            .tells = {"newcomer.json"}},
                                         OtherServers::Ways{.ids = OtherServers::Ids::LongNumbers,
                                                            .tells = {"heroWithName.json", "newcomer.json"}}),
                         nameOf);
// Just the two ways of naming messages, by text and by number; ids are plain numbers in both.
INSTANTIATE_TEST_SUITE_P(, EveryAnswerTest,
                         testing::Values(OtherServers::Ways{}, OtherServers::Ways{.numbers = numbers()}),
                         nameOf);

}  // namespace
