/*
 * Checks that the server's made-up players are as strong as real ones would be, mostly by letting
 * them fight. Formation values are compared with a veteran's, the tower is simulated layer by
 * layer until a player loses, and the damage ranking of the world boss is followed through one
 * afternoon. Battles run here directly with fixed seeds, so their results don't change from run to
 * run. The world boss test depends on the order of its clock steps, each of which starts from the
 * one before.
 */
#include "base/util/Durations.h"
#include "battle/Battle.h"
#include "battle/ECombatType.h"
#include "localserver/Cast.h"
#include "localserver/combat/Enemies.h"
#include "localserver/combat/SignedBattle.h"
#include "localserver/tower/Climb.h"
#include "tables/tower/qyPataMatchBossTable.h"
#include "tests/localserver/ServerFixture.h"

namespace {

class CastTest : public LocalServerTest {};

TEST_F(CastTest, HoldsPlayersOfAVeteransStrengthAndLevel) {
    server->game().start = Start::Veteran;
    enter();
    const double own = role().game.Formation.FV;
    for (const GameData* other : castLike(role().game, 8)) {
        EXPECT_GT(other->Formation.FV, own * 0.7);
        EXPECT_LT(other->Formation.FV, own * 1.4);
    }
    for (const GameData* other : castNear(role().level(), 3)) {
        EXPECT_GT(other->Formation.FV, own * 0.6) << other->BaseInfo.RoleName;
        EXPECT_LT(other->Formation.FV, own * 2) << other->BaseInfo.RoleName;
    }
}

/// The layer of the tower that stops this player.
int reachOf(const GameData& player) {
    // Climbs in the order of the table and stops at the first battle that isn't won. The enemy is
    // built from a cast member near the level that the table gives for the layer.
    for (const auto& match : g_PataMatchBossTable.records()) {
        BattleInfo record;
        record.SelfFormation = {waveOf(player)};
        record.EnemyFormation = {towerWave(*castNear(match.level, 1).front(), match.layer)};
        // Seeding by layer makes each battle repeatable and still different from its neighbours.
        record.RandomSeed = match.layer;
        if (!Battle::fight(record, {.combatType = COMBAT_TYPE_PATA, .autoCombat = true}).isWon())
            return match.layer;
    }
    // Whoever beats the whole table gets the greatest int, so the limit of 120 below fails instead
    // of passing unnoticed.
    return std::numeric_limits<int>::max();
}

TEST_F(CastTest, TheTowerStopsEverybodyAndTheStrongerHigherUp) {
    const int best = reachOf(cast().front()), middling = reachOf(cast()[25]), worst = reachOf(cast().back());
    EXPECT_LT(best, 120);
    EXPECT_LT(middling, best);
    EXPECT_LT(worst, middling);
    EXPECT_GT(worst, 1) << "everybody gets past the first layer";
}

/// What the player deals to the world boss in a fight, on average.
double dealtIn(const Value& started) {
    constexpr int kFights = 8;
    auto record = readAs<BattleInfo>(started["RetData"]["BattleInfo"]);
    double dealt = 0;
    // The record's own seed is the loop's counter, so the eight battles run with seeds 1 to 8 and
    // each Battle is built from the record as it stands.
    for (record.RandomSeed = 1; record.RandomSeed <= kFights; ++record.RandomSeed) {
        BattleView nobody;
        Battle battle(record, {.combatType = COMBAT_TYPE_WORLDBOSS, .autoCombat = true}, nobody);
        battle.run();
        dealt += battle.leftPlayer.getBigBossHitHpStat();
    }
    return dealt / kFights;
}

TEST_F(CastTest, DealsToTheWorldBossWhatSuchPlayersDo) {
    server->game().start = Start::Veteran;
    enter();
    constexpr int kFightsADay = 5;
    const Value fight = ask("WS_WorldBoss_StartFight_Req");
    const double own = dealtIn(fight) * kFightsADay;
    // Both helpers ask the server anew at each call, so they show the state at the clock's present
    // time.
    const auto ranking = [this] { return ask("WS_WorldBoss_DamageRank_Req")["RetData"]["RankList"]; };
    const auto life = [this] {
        return ask("WS_WorldBoss_GetInfo_Req")["RetData"]["BossInfo"]["HpPercent"].number();
    };
    EXPECT_EQ(ranking().size(), 0U) << "they all begin at noon";
    EXPECT_EQ(life(), 100);
    // With kHour in seconds this is 28800 - 900 = 27900, or 7 hours and 45 minutes after the
    // start.
    constexpr std::int64_t kUntilTheLastBlow = 8 * kHour - 900;
    serverClock.now += kUntilTheLastBlow / 2;
    const double half = ranking()[0]["HurtHp"].number();
    EXPECT_EQ(life(), 50);
    // Takes off the 13950 seconds already passed, which leads to 7 hours and 30 minutes. At an
    // even pace 900 of 27900 seconds remain then, about 3.2 percent of the life, just above the 3
    // that is asked for.
    serverClock.now += 7 * kHour + kHour / 2 - kUntilTheLastBlow / 2;
    EXPECT_GT(life(), 3) << "whoever comes home in the evening has something to fight";
    // The last quarter of an hour leads exactly to kUntilTheLastBlow, so the damage must be twice
    // that of half the time.
    serverClock.now += kHour / 4;
    const Value ranked = ranking();
    EXPECT_NEAR(ranked[0]["HurtHp"].number(), 2 * half, 2);
    EXPECT_LT(life(), 1) << "the last blow is left to people";
    ASSERT_EQ(ranked.size(), 50U);
    EXPECT_GT(ranked[0]["HurtHp"].number(), own);
    EXPECT_LT(ranked[0]["HurtHp"].number(), own * 20);
    EXPECT_LT(ranked[49]["HurtHp"].number(), own);

    double dealt = 0;
    for (const Value& hunter : ranked.items()) dealt += hunter["HurtHp"].number();
    const auto record = readAs<BattleInfo>(fight["RetData"]["BattleInfo"]);
    // The life is computed as the battle would have it, and the fifty hunters' damage together
    // must come to it within a thousandth.
    const double whole = lifeInFight(record.EnemyFormation.front(), COMBAT_TYPE_WORLDBOSS);
    EXPECT_NEAR(dealt, whole, whole / 1000);
}

}  // namespace
