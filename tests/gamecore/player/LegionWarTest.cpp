/*
 * Drives the war handler with server answers at a fixed server time and checks its countdowns, its
 * notices and the events it sends, then checks rules of the war's design tables. The handler tests
 * share one pattern: setWar() supplies the calendar and state, other update methods add details,
 * and the queries combine both. Where events matter, listen() has to come before the update, since
 * only later events are noted.
 */
#include "gamecore/player/legion/qyLegionHandler.h"
#include "gamecore/player/legionwar/Events.h"
#include "gamecore/player/legionwar/qyLegionWarHandler.h"
#include "gamecore/player/qyTimeHandler.h"
#include "tables/legionwar/WarBalanceTables.h"
#include "tables/legionwar/qyWarBuffTable.h"
#include "tables/legionwar/qyWarMapPointPositionTable.h"
#include "tables/legionwar/qyWarMapPointTable.h"
#include "tests/gamecore/player/PlayerFixture.h"

namespace {

using enum ELegionWarState;
using namespace qyGameEvent;
using testing::ElementsAre;
using testing::IsEmpty;

constexpr int kNow = 1000;

class LegionWarHandler : public PlayerTest {
protected:
    // The base constructor has already created the role, so its clock can be set here. A later
    // enter() would create a new role with a clock of its own, and this time would have to be set
    // again.
    LegionWarHandler() { g_Self->kTimeHandler->setServerTime(kNow); }

    // The times lie around kNow: applying starts in 10 seconds and ends in 30, the fight began 10
    // seconds ago and ends in 50. The state is given apart from them, so it needn't agree with the
    // calendar.
    void setWar(ELegionWarState state, int forceId = 0) {
        Value info =
            json(R"({"ApplyStartTm": 1010, "ApplyEndTm": 1030, "FightStartTm": 990, "FightEndTm": 1050})");
        war.updateLegionWarBaseInfo(info.set("State", state).set("ApplyForceId", forceId));
    }
    int timeLeft(ELegionWarState state) {
        return static_cast<int>(std::lround(war.getTimeLeftByState(state)));
    }

    // Bound once, to the handler of the role that exists when the test starts. It doesn't follow a
    // role made by a later enter().
    qyLegionWarHandler& war = *g_Self->kLegionWarHandler;
};

TEST_F(LegionWarHandler, CountsDownToTheEndOfEachState) {
    EXPECT_EQ(timeLeft(Apply), 0) << "nothing is known";
    setWar(Apply);
    // An empty answer must not wipe the calendar, or the countdowns below would all be 0.
    war.updateLegionWarBaseInfo({});
    // A moment already past gives 0 and not a negative number: for BeforeWar the fight's start is
    // 990 - 1000 = -10. A state outside the enum gives 0 too.
    for (const auto& [state, left] : {std::pair{Unopen, 10},
                                      {Normal, 10},
                                      {Apply, 30},
                                      {BeforeWar, 0},
                                      {Fighting, 50},
                                      {EndWar, 50},
                                      {ELegionWarState{9}, 0}})
        EXPECT_EQ(timeLeft(state), left) << static_cast<int>(state);
}

TEST_F(LegionWarHandler, MarksWhatWaitsForThePlayer) {
    // The next gain is due at 1000, which is exactly now, so it already counts as ready.
    war.updateLegionWarDetail(json(R"({"LegionWarSelfInfo": {"ResGainNum": 1, "ResGainNextTm": 1000}})"));
    EXPECT_TRUE(war.hasResGainNotify()) << "without a calendar the detail counts";
    setWar(BeforeWar);
    EXPECT_FALSE(war.hasResGainNotify());

    setWar(Apply);
    EXPECT_FALSE(war.hasApplyGift()) << "a plain member";
    g_GameData.BaseInfo.PlayerId = 7;
    // Applying takes both the leader's id, here the player's own, and a legion of at least level
    // 1. The next update lowers only the level to show the second condition.
    g_Self->kLegionHandler->updateLegionDetail(
        json(R"({"ManagerInfo": {"LeaderId": 7}, "LegionBaseInfo": {"Level": 1}})"));
    EXPECT_TRUE(war.hasApplyGift());
    g_Self->kLegionHandler->updateLegionBaseInfo(json(R"({"Level": 0})"));
    EXPECT_FALSE(war.hasApplyGift()) << "too young a legion";

    setWar(Fighting, war.redForceId);
    EXPECT_TRUE(war.hasFightFirstNotify());
    // The flag means that the first fight has been seen to, so setting it puts the notice out.
    war.firstFight = true;
    EXPECT_FALSE(war.hasFightFirstNotify());
    EXPECT_TRUE(war.hasNotifyLegionWar()) << "resources";
    // An empty record, unlike an empty value, is a valid detail and replaces the old one, which
    // takes the waiting resources away.
    war.updateLegionWarDetail(Value::record());
    EXPECT_FALSE(war.hasNotifyLegionWar());
    war.updateResultInfoData(json(R"({"AchieveList": [{"State": 1}]})"));
    EXPECT_TRUE(war.hasNotifyLegionWar());
}

TEST_F(LegionWarHandler, ABuffWorksUntilItExpires) {
    EXPECT_EQ(war.getBuffLeftTimeById(1), 0);
    // Buff 1 comes twice, and the expired entry stands first, so the search must not stop there:
    // 1060 - 1000 leaves 60. Buff 2 ends exactly now and has nothing left.
    war.updateLegionWarDetail(json(R"({"BuffList": [{"BuffId": 1, "ExpireTm": 900},
        {"BuffId": 1, "ExpireTm": 1060}, {"BuffId": 2, "ExpireTm": 1000}]})"));
    EXPECT_NEAR(war.getBuffLeftTimeById(1), 60, 1);
    EXPECT_EQ(war.getBuffLeftTimeById(2), 0);
}

TEST_F(LegionWarHandler, FilesRanksAndLogsByTheirType) {
    listen(Event_Update_LegionWarRank);
    listen(Event_Update_LegionWarLog);
    listen(Event_Update_LegionWarBuffLog);
    war.updateSelfRankData(json(R"({"RankType": 3, "RankList": [{"Rank": 1}]})"));
    war.updateSelfRankData(json(R"({"RankType": 9, "RankList": [{"Rank": 1}, {"Rank": 2}]})"));
    war.updateLegionRankData(json(R"({"LegionRankList": [1, 2]})"));
    war.updateSelfRankData({});
    // Four answers but three events: one of them passes in silence. The two rows of the unknown
    // type 9 must not land in KillsRank, which keeps its single row.
    EXPECT_THAT(heard, ElementsAre(Event_Update_LegionWarRank, Event_Update_LegionWarRank,
                                   Event_Update_LegionWarRank));
    EXPECT_EQ(war.KillsRank.size(), 1u);
    EXPECT_EQ(war.LegionRank.size(), 2u);
    heard.clear();
    war.updateWarLogData(json(R"({"LogType": 1, "LogList": [1]})"));
    war.updateWarLogData(json(R"({"LogType": 2, "LogList": [1, 2]})"));
    war.updateWarLogData(json(R"({"LogType": 3, "LogList": [1, 2, 3]})"));
    // Each list has a different length, so the sizes show which answer filled which log. Type 3
    // sends nothing and leaves both logs alone.
    EXPECT_THAT(heard, ElementsAre(Event_Update_LegionWarBuffLog, Event_Update_LegionWarLog));
    EXPECT_EQ(war.BuffLog.size(), 1u);
    EXPECT_EQ(war.SelfLog.size(), 2u);
}

TEST_F(LegionWarHandler, TellsOnceWhenThePlayersPointIsTaken) {
    const auto map = [&](int holder) {
        return json(
            fmt::format(R"({{"PointBaseList": [{{"PointId": 1104, "OccupyForceId": {}}}]}})", holder));
    };
    const auto point = [&](int holder) {
        return json(fmt::format(
            R"({{"PointTipsInfo": {{"PointBaseInfo": {{"PointId": 1104, "OccupyForceId": {}}}}}}})", holder));
    };
    setWar(Fighting, war.redForceId);
    listen(Event_LegionWarOccupy_Ack);
    // The player is tied to point 1104 before any holder is known, so the first map only sets the
    // starting point for comparison.
    war.updateLegionWarDetail(json(R"({"LegionWarSelfInfo": {"ToPoint": 1104}})"));
    war.updateLegionWarMapInfo(map(war.redForceId));
    EXPECT_THAT(heard, IsEmpty()) << "it was taken before the player came";
    war.updateLegionWarMapInfo(map(war.blueForceId));
    // The point's detail reports the change from blue to red before the map does. The map then
    // repeats the same holder and must not announce it again.
    war.updateLegionWarPointDetail(point(war.redForceId));
    war.updateLegionWarMapInfo(map(war.redForceId));
    EXPECT_THAT(heard, ElementsAre(Event_LegionWarOccupy_Ack));
    EXPECT_EQ(war.occupyResult, 1104);
}

TEST_F(LegionWarHandler, TheMapsRoadsLeadBothWays) {
    for (const qyWarNodeRecord& point : g_WarMapPointTable.records()) {
        // A neighbour that lists no way back, or has no record at all, fails here.
        for (const int neighbour : point.nearIdList)
            EXPECT_THAT(g_WarMapPointTable.getOrEmpty(neighbour).nearIdList,
                        testing::Contains(point.pointId));
    }
    const auto* bend = g_WarMapPointPositionTable.getRecord(1302, 1101);
    ASSERT_TRUE(bend);
    EXPECT_THAT(bend->position, ElementsAre(136, 787));
    EXPECT_EQ(g_WarBuffTable.getOrEmpty(1).addition, -0.2);
}

TEST_F(LegionWarHandler, TheAwardsOfARankHoldUntilTheNextOne) {
    EXPECT_EQ(g_WarForceWinAwardTable.getRecord(2)->awardOf(ELegionOffice::Leader).back().awardCount, 4000);
    EXPECT_EQ(g_WarForceWinAwardTable.getRecord(3), nullptr);
    // Rows are keyed by the first rank they cover: 15 still belongs to row 11, 16 starts its own,
    // and the last row, 21, has no upper end. Rank 0 lies before the first row and finds none.
    for (const auto& [rank, row] : {std::pair{1, 1}, {11, 11}, {15, 11}, {16, 16}, {400, 21}})
        EXPECT_EQ(g_WarPlayerScoreAwardTable.forRank(rank)->rank, row) << rank;
    EXPECT_EQ(g_WarPlayerScoreAwardTable.forRank(0), nullptr);
}

}  // namespace
