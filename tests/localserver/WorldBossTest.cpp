/*
 * Plays the world boss over three days, each time at a later hour, and expects a boss that still
 * has health, loses some of it and pays an award in the evening. The fight is run here from the
 * record the server sends, and its outcome is signed and reported back.
 */
#include "base/util/Durations.h"
#include "battle/Battle.h"
#include "battle/ECombatType.h"
#include "protocol/records/WorldBoss.h"
#include "tests/gamelogic/GrownPlayer.h"
#include "tests/localserver/ServerFixture.h"

namespace {

class WorldBossOnTheServer : public LocalServerTest {
protected:
    WorldBossOnTheServer() {
        enter();
        growUp(role(), 14);
    }
    WorldBoss state() { return readAs<WorldBoss>(ask("WS_WorldBoss_GetInfo_Req")["RetData"]); }

    /// Answers how much of the boss it took, in per cent.
    double fight() {
        const Value started = ask("WS_WorldBoss_StartFight_Req")["RetData"];
        // The battle must come from the server's own record, whose seed goes back with the result.
        const auto record = readAs<BattleInfo>(started["BattleInfo"]);
        BattleView nobody;
        Battle battle(record, {.combatType = COMBAT_TYPE_WORLDBOSS, .autoCombat = true}, nobody);
        battle.run();
        const double taken = battle.rightPlayer.getBigBossCurrHpPercent();
        Value result = Value::record({{"HpPercent", taken},
                                      {"HurtHp", battle.leftPlayer.getBigBossHitHpStat()},
                                      {"RandomSeed", record.RandomSeed},
                                      {"FightCount", started["FightCount"]}});
        // Signing comes last, when all the fields are in place.
        sign(result);
        EXPECT_EQ(refusal(ask("WS_WorldBoss_FightResult_Req", result)), kServed);
        return taken;
    }
};

TEST_F(WorldBossOnTheServer, IsWorthAFightWheneverAPlayerComes) {
    for (const double hour : {12.0, 17.0, 19.5}) {
        SCOPED_TRACE(hour);
        const std::int64_t noon = serverClock.now;
        // Hours count from noon: 19.5 moves the clock on by 7.5 hours, still before the jump to
        // noon plus 8.
        serverClock.now += std::llround((hour - 12) * kHour);
        const double before = state().BossInfo.HpPercent;
        EXPECT_GT(before, 1);
        EXPECT_GT(fight(), 0.1) << "a part that can be seen";
        EXPECT_LT(state().BossInfo.HpPercent, before);
        serverClock.now = noon + 8 * kHour;
        ask("WS_Common_HeartBeat_Req");
        EXPECT_FALSE(state().SelfInfo.AwardList.empty()) << "its place in the ranking is paid";
        ask("WS_WorldBoss_GetAward_Req");
        // Set from the saved noon, so that the hours of one round don't add up in the next.
        serverClock.now = noon + kSecondsADay;
    }
}

}  // namespace
