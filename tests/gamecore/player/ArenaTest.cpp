/*
 * Checks how the arena and rank handlers keep what the server tells them, and what the arena
 * tables pay and charge. The handler tests feed answers in sequence, because the results depend on
 * what came before: an old rank, an earlier combat record, a last refresh time. Answers that can't
 * be used must warn and leave the earlier state alone. The table tests need no player and ask the
 * tables directly at the edges of their bands.
 */
#include "gamecore/player/arena/qyArenaHandler.h"
#include "gamecore/player/qyRedPointHandler.h"
#include "gamecore/player/qyTimeHandler.h"
#include "gamecore/player/rank/qyRankHandler.h"
#include "tables/arena/ArenaSettings.h"
#include "tables/arena/qyArenaBestRankAwardTable.h"
#include "tables/arena/qyArenaDailyAwardTable.h"
#include "tests/Warnings.h"
#include "tests/gamecore/player/PlayerFixture.h"

namespace {

class ArenaHandler : public PlayerTest {
protected:
    // The reference is bound once, after PlayerTest has been constructed. A test that replaced
    // g_Self later would still be talking to the old handler.
    qyArenaHandler& arena = *g_Self->kArenaHandler;
};

TEST_F(ArenaHandler, RemembersTheRankBeforeThisOne) {
    arena.updateArenaBaseInfoData(*readJson(R"({"Rank": 40})"));
    EXPECT_EQ(arena.oldRank, 0);
    arena.updateArenaBaseInfoData(*readJson(R"({"Rank": 12})"));
    EXPECT_EQ(arena.oldRank, 40);
    // A repeated rank must not move the current one into oldRank, or 40 would become 12 and the
    // climb would be lost.
    arena.updateArenaBaseInfoData(*readJson(R"({"Rank": 12})"));
    EXPECT_EQ(arena.oldRank, 40) << "told the same again";
    expectWarning("invalid arenaBaseInfo");
    arena.updateArenaBaseInfoData({});
    EXPECT_EQ(arena.ArenaBaseInfo->Rank, 12);
    EXPECT_EQ(arena.oldRank, 40);
}

TEST_F(ArenaHandler, FightsAreLeftWhileEitherRecordSaysSo) {
    // The fights left are the maximum less those fought: 5 - 5 = 0 here and 5 - 3 = 2 in the next
    // record.
    const Value used = *readJson(R"({"CombatCount": 5, "MaxCombatCount": 5})");
    const Value left = *readJson(R"({"CombatCount": 3, "MaxCombatCount": 5})");
    g_GameData.BaseInfo.Level = 90;
    EXPECT_FALSE(arena.hasArenaCanFight());
    arena.updateArenaCombatInfoData(left);
    EXPECT_TRUE(arena.hasArenaCanFight());
    EXPECT_EQ(arena.GetArenaCanSweepCount(), 0) << "the game login has told nothing";

    // The record of the login is used up, so the two sweeps come from the later update. The login
    // record still has to be there, or the count stays 0 as above.
    g_GameData.store("SelfArenaInfo", Value::record({{"ArenaCombatInfo", used}}));
    arena.updateArenaCombatInfoData(left);
    EXPECT_EQ(arena.GetArenaCanSweepCount(), 2);
    EXPECT_TRUE(g_Self->kRedPointHandler->hasRedPoint(ERedPointType::Arena));
    arena.updateArenaCombatInfoData(used);
    EXPECT_FALSE(arena.hasArenaCanFight());
    EXPECT_FALSE(g_Self->kRedPointHandler->hasRedPoint(ERedPointType::Arena));
}

using RankHandler = PlayerTest;

TEST_F(RankHandler, FilesEachListUnderItsTypeWithTheTimeOfItsArrival) {
    qyRankHandler& ranks = *g_Self->kRankHandler;
    const Value list = *readJson(R"({"RankList": [{"Rank": 1}]})");
    for (const auto& [tab, time] : ranks.lastRefreshTime) EXPECT_EQ(time, -1);
    g_Self->kTimeHandler->setServerTime(5000);
    ranks.updateCommRankData(list, ERankType::PataLevel);
    EXPECT_EQ(ranks.PataRankData, list);
    // The server's clock runs on after it is set, so the time is compared with some slack.
    EXPECT_NEAR(ranks.lastRefreshTime[ERankTab::Pata], 5000, 5);
    ranks.updateCommRankData(list, ERankType::HeroSoul);
    EXPECT_EQ(ranks.HeroSoulRankData, list);
    // The HeroSoul list is kept, but its arrival must not mark the FV tab as refreshed.
    EXPECT_EQ(ranks.lastRefreshTime[ERankTab::FV], -1);

    ranks.updateArenaRankData(*readJson(R"([{"Rank": 2, "PlayerId": 7}])"));
    // The argument is the Rank in the entry, not its place: the only entry is found under 2, and 1
    // gives nothing.
    EXPECT_EQ(ranks.getArenaRankData(2)["PlayerId"].integer(), 7);
    EXPECT_TRUE(ranks.getArenaRankData(1).isNothing());
    expectWarning("invalid rankList");
    ranks.updateArenaRankData({});
    EXPECT_EQ(ranks.ArenaRankList.size(), 1U);
}

using ArenaTables = DesignData;

TEST_F(ArenaTables, EveryRankBelongsToTheBandThatEndsWithIt) {
    using enum ECommonAwardType;
    using Awards = std::vector<Award>;
    EXPECT_EQ(g_ArenaDailyAwardTable.getRankAwards(1), (Awards{{PurpleDiamond, 0, 388}, {Arena, 0, 500}}));
    EXPECT_EQ(g_ArenaDailyAwardTable.getRankAwards(15), (Awards{{Item, 2053901, 20}, {Arena, 0, 200}}));
    // The last band ends at 5000. A rank beyond it gets an empty list, not the last band's awards.
    EXPECT_EQ(g_ArenaDailyAwardTable.getRankAwards(5000), (Awards{{Item, 2053901, 1}, {Arena, 0, 1}}));
    EXPECT_TRUE(g_ArenaDailyAwardTable.getRankAwards(5001).empty());
}

TEST_F(ArenaTables, ANewBestRankPaysForEveryPlaceOfTheClimb) {
    struct Climb {
        int from, to;
        double diamonds;
    };
    // From 10 to 8 pays 200, and going on to 5 adds 400. Places beyond 5000 pay nothing, so 6000
    // to 4000 counts the 1001 places from 5000 to 4000, which fits 0.04 each. Staying or falling
    // pays 0. The first entry names its type, from which the list's type is deduced.
    for (const Climb& climb : {Climb{10, 5, 600},
                               {10, 8, 200},
                               {25, 5, 1740},
                               {6000, 4000, 40.04},
                               {6000, 5500, 0},
                               {5, 5, 0},
                               {5, 9, 0}})
        EXPECT_NEAR(g_ArenaBestRankAwardTable.getBestRankAward(climb.from, climb.to), climb.diamonds, 1e-9)
            << climb.from << " to " << climb.to;
}

TEST_F(ArenaTables, ResetsGrowDearerUntilTheLastPrice) {
    std::vector<int> prices;
    // The argument counts the resets already bought, so 0 gives the first price. Beyond the fifth
    // price the last one is repeated.
    for (int bought = 0; bought < 7; ++bought) prices.push_back(kArenaBaseTable.resetPrice(bought));
    EXPECT_EQ(prices, (std::vector{20, 50, 50, 100, 200, 200, 200}));
}

}  // namespace
