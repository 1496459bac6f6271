/*
 * Checks the windows for rankings, their awards and the player's office. Lists reach them in two
 * ways: the test server answers a request, or a case hands entries straight to the rank handler
 * and, if the window is already open, sends the event that makes it redraw. The handler also keeps
 * the time of each list's last refresh, which decides whether a tab asks again. Such requests are
 * counted through game.sent.
 */
#include "gamecore/player/rank/Events.h"
#include "gamecore/player/rank/qyRankHandler.h"
#include "gamelogic/rank/Openers.h"
#include "protocol/common/Messages.h"
#include "protocol/rank/Messages.h"
#include "tables/rank/RankEnums.h"
#include "tests/gamelogic/InGame.h"

namespace {

using testing::SizeIs;

class RankWnd : public AsVeteran {
protected:
    static qyRankHandler& ranks() { return *g_Self->kRankHandler; }
    // The player's id follows from the rank, 901 for the first and 904 for the fourth, so the
    // entries don't pass for the same player.
    static Value arenaEntry(int rank, std::string_view name) {
        return Value::record(
            {{"Rank", rank}, {"RoleName", name}, {"PlayerId", 900 + rank}, {"HeadId", 2001}});
    }
};

TEST_F(RankWnd, AsksForAListAgainWhenItIsOld) {
    // Counts the requests for all common rankings together, so the cases below look at the growth
    // of one number.
    const auto asked = [&] { return game.sent(MSG_ID::WS_Rank_Comm_Req).size(); };
    showRankListWnd(ERankTab::Pata);
    player.rest(1);
    EXPECT_EQ(asked(), 1u);
    player.tapEach({"tab7", "tab5"});
    EXPECT_EQ(asked(), 2u) << "the tower's is still young";
    // Makes only the level list eleven seconds older. Of the two taps that follow, tab7 therefore
    // asks again and tab5 doesn't, which takes the count from 2 to 3.
    ranks().lastRefreshTime[ERankTab::Level] -= 11;
    player.tapEach({"tab7", "tab5"});
    EXPECT_EQ(asked(), 3u);
}

TEST_F(RankWnd, EveryRankingBeginsAtItsTop) {
    showRankListWnd(ERankTab::Pata);
    player.rest(1);
    // The list has a control for row 0 only while that row is near enough to be seen, so a null
    // pointer means it has been scrolled away.
    const auto seesBest = [&] {
        return dynamic_cast<RowList&>(*player.find("listCommon")).rowOf(0) != nullptr;
    };
    // Fetching row 15 scrolls down to it. The assertion after it guards the rest: if the top were
    // still visible, the later checks would prove nothing.
    player.row(15, "listCommon");
    ASSERT_FALSE(seesBest());
    g_GameEventMgr->sendEvent(qyGameEvent::Event_UpdateCommonRankAck);
    EXPECT_FALSE(seesBest()) << "news leave the list where it is";
    player.tap("tab7");
    EXPECT_TRUE(seesBest());
}

TEST_F(RankWnd, ShowsTheFirstThreeOnThePodiumAndTheRestBelowThePlayer) {
    ranks().updateArenaRankData(Value::list({arenaEntry(1, "甲"), arenaEntry(2, "乙")}));
    showRankListWnd(ERankTab::Arena);
    player.rest(1);
    EXPECT_EQ(player.read("winner.1/lbName"), "甲");
    EXPECT_FALSE(player.find("winner.3"));
    EXPECT_EQ(player.countRows("listPlayers"), 1) << "the player's own row";

    // A single entry of rank 4 leaves the podium empty, so places go by the told rank and not by
    // the position in the list. It stands in row 1, since row 0 is the player's own.
    ranks().updateArenaRankData(Value::list({arenaEntry(4, "丁")}));
    g_GameEventMgr->sendEvent(qyGameEvent::Event_UpdateArenaRankAck);
    EXPECT_FALSE(player.find("winner.1"));
    EXPECT_EQ(player.readRow(1, "lbName", "listPlayers"), "丁");

    // With an empty list the player's own row remains, beside the note that nobody is ranked.
    ranks().updateArenaRankData(Value::list());
    g_GameEventMgr->sendEvent(qyGameEvent::Event_UpdateArenaRankAck);
    EXPECT_TRUE(player.find("lbNoRank"));
    EXPECT_EQ(player.countRows("listPlayers"), 1);
}

TEST_F(RankWnd, SaysOnceThatNobodyIsRankedWhenItWasTold) {
    // Adds up two kinds of notes over the three pages: a label that is there at all and a text
    // that isn't empty. A page with both would count as two, which is what the case is to catch.
    const auto timesSaid = [&] {
        int times = 0;
        for (const char* page : {"players", "common", "legions"})
            times += (player.find(fmt::format("{}/lbNoRank", page)) != nullptr) +
                     !player.read(fmt::format("{}/empty", page)).empty();
        return times;
    };
    // Requests get no lines in return, so the lists stay untold and the windows must not claim
    // that they are empty.
    game.lines().insteadOfAnswer = [](const std::string&) { return std::vector<std::string>(); };
    for (const ERankTab tab : {ERankTab::FV, ERankTab::Pata, ERankTab::Legion}) {
        showRankListWnd(tab);
        // The condition never holds, so this lets half a second go by. Its result doesn't matter.
        player.comesTrue([] { return false; }, 0.5);
        EXPECT_EQ(timesSaid(), 0);
    }
    // Now the two lists are told and empty, which is something else than untold. The note must
    // appear, and just once on either tab.
    const Value nobody = Value::record({{"RankList", Value::list()}});
    ranks().updateCommRankData(nobody, ERankType::PataLevel);
    ranks().updateLegionRankData(nobody);
    for (const ERankTab tab : {ERankTab::Pata, ERankTab::Legion}) {
        showRankListWnd(tab);
        player.comesTrue([] { return false; }, 0.5);
        EXPECT_EQ(timesSaid(), 1);
    }
}

TEST_F(RankWnd, ATapTellsMoreOfOthersOnly) {
    showRankListWnd(ERankTab::FV);
    player.rest(1);
    // Row 0 is the player's own: it gives a toast and sends nothing. Row 5 is somebody else, and
    // the one request counted below is theirs.
    player.tapRow(0, "", "listPlayers");
    EXPECT_EQ(player.toast(), "不能查看自己");
    EXPECT_THAT(game.sent(MSG_ID::WS_Player_Formation_Req), SizeIs(0));
    player.tapRow(5, "", "listPlayers");
    player.rest(1);
    EXPECT_THAT(game.sent(MSG_ID::WS_Player_Formation_Req), SizeIs(1));
}

TEST_F(RankWnd, ChangesOfPlaceShowAsArrowsAndADash) {
    // An empty change leaves the member out altogether, so that a change of 0 and an untold one
    // can be told apart.
    const auto entry = [](int rank, const Value& change) {
        Value place = Value::record({{"Rank", rank}, {"RankValue", 20005}, {"ExtraValue", 0}});
        if (!change.isNothing()) place.set("RankChange", change);
        return Value::record(
            {{"RankInfo", place}, {"PlayerBaseInfo", Value::record({{"RoleName", "甲"}, {"HeadId", 2001}})}});
    };
    ranks().updateCommRankData(
        Value::record({{"RankList", Value::list({entry(1, 3), entry(2, -2), entry(3, 0), entry(4, {})})}}),
        ERankType::GameLevel);
    showRankListWnd(ERankTab::GameLevel);
    player.rest(0.5);
    // Finding a control isn't enough here, as it may exist but be hidden, itself or through a
    // parent.
    const auto isShown = [&](int row, std::string_view name) {
        const Node* control = player.row(row, "listCommon").find(name);
        return control && control->isVisibleInTree();
    };
    // 20005 is split at the ten thousands: 2 before the dash and 5 after it. Rows count from 0, so
    // rank 1 is row 0.
    EXPECT_EQ(player.readRow(0, "lbValue1", "listCommon"), "2-5");
    EXPECT_EQ(player.readRow(0, "lbChange", "listCommon"), "3");
    EXPECT_EQ(player.readRow(1, "lbChange", "listCommon"), "-2");
    EXPECT_FALSE(isShown(2, "lbChange")) << "as before";
    EXPECT_TRUE(isShown(1, "spChange"));
    EXPECT_FALSE(isShown(2, "spChange"));
    EXPECT_FALSE(isShown(3, "lbChange"));
}

TEST_F(RankWnd, TellsWhatThePlacesOfEachRankingGive) {
    showRankAwardWnd(ERankAwardType::Crossserver);
    player.rest(0.5);
    EXPECT_EQ(player.countRows(), 18);
    EXPECT_EQ(player.readRow(12, "lbOffice"), "将军一阶");
    EXPECT_EQ(player.readRow(13, "lbOffice"), "将军十阶-将军二阶");
    EXPECT_EQ(player.readRow(17, "lbOffice"), "兵卒十阶-兵卒一阶");
    EXPECT_FALSE(player.read("lbRank").empty()) << "the player's own office";
    // Opened without closing the one before, so whatever this ranking doesn't fill must be
    // cleared, such as the player's office in lbRank.
    showRankAwardWnd(ERankAwardType::ArtifactWheel);
    player.rest(0.5);
    EXPECT_EQ(player.read("lbRank"), "") << "nothing is left of the other ranking";
    EXPECT_EQ(player.readRow(3, "lbBracket"), "4");
    showRankAwardWnd(ERankAwardType::Arena);
    player.rest(0.5);
    EXPECT_GT(player.countRows(), 5);
}

TEST_F(RankWnd, NoSalaryIsOfferedBeforeTheOfficeIsKnown) {
    // Replaces what is known of the office with nothing. It has to happen before the window opens,
    // as the button is looked for without any further event.
    g_GameData.store("OfficeBaseInfo", {});
    showOfficeWnd();
    player.rest(0.5);
    EXPECT_FALSE(player.find("btnGet"));
}

TEST_F(RankWnd, ASalaryIsPaidOnceHoweverOftenThePlayerAsks) {
    showOfficeWnd();
    // The connection breaks around the first tap. After ten seconds the second tap must find the
    // salary taken: it gives a toast, and over both taps a single request is counted.
    game.switches().hangUpNext = true;
    player.tap("btnGet");
    player.rest(10);
    player.tap("btnGet");
    EXPECT_EQ(player.toast(), "今日俸禄已领取");
    EXPECT_THAT(game.sent(MSG_ID::WS_Office_GetAward_Req), SizeIs(1));
}

TEST_F(RankWnd, TheArenasListIsOfNowHoweverTheWindowWasOpened) {
    showRankListWnd(ERankTab::Arena);
    player.pressBack();
    // Eleven seconds make the arena's list old, as in the case about old lists. The window then
    // opens on another tab, and the count is taken only after that, so the one new request belongs
    // to the tap on tab1.
    player.rest(11);
    showRankListWnd(ERankTab::Pata);
    player.rest(0.5);
    const std::size_t asked = game.sent(MSG_ID::WS_Rank_Arena_Req).size();
    player.tap("tab1");
    player.rest(0.5);
    EXPECT_THAT(game.sent(MSG_ID::WS_Rank_Arena_Req), testing::SizeIs(asked + 1));
}

}  // namespace
