/*
 * Begins a fight of each of seven kinds on a local server, lets a whole day go by before the
 * victory is reported, and checks that the new day's count of fights is still zero. The fixture
 * holds the clock, so time moves only where a test adds to it. Starting a fight leaves a note in
 * the role, and the report is built from that note, so a start request has to succeed before
 * reportVictory is called.
 */
#include "localserver/Deeds.h"
#include "localserver/ServerTime.h"
#include "localserver/arena/ArenaLadder.h"
#include "localserver/campaign/CampaignProgress.h"
#include "localserver/crossserver/Contest.h"
#include "localserver/expedition/Expedition.h"
#include "localserver/legion/LegionBosses.h"
#include "localserver/trial/Trials.h"
#include "tests/localserver/ServerFixture.h"

namespace {

/// A battle that outlasts its day belongs to the day on which it began, and takes none of the new day's.
class BattlesOverMidnight : public LocalServerTest {
protected:
    BattlesOverMidnight() {
        server->game().start = Start::Veteran;
        enter();
    }
    /// As the client would: with the terms on which it began.
    Value reportVictory() {
        // The note supplies the terms, the seed and the message that this kind of fight is
        // reported by, so one helper serves all the rows below.
        const Fight fight = role().notes.Fight;
        Value all = fight.Terms, report = Value::record();
        all.set("RandomSeed", fight.RandomSeed).set("Result", 3).set("HpPercent", 10).set("HurtHp", 1000);
        all.set("Energy", 0).set("TeamList", Value::list()).set("ResultInfo", Value::list());
        // Terms and results are pooled in one record, then only the fields that this kind of
        // report sends are copied. What another kind needs is dropped here.
        for (const auto& [field, value] : all.members())
            if (requestInfo(messageId(fight.ReportedBy)).sends(field)) report.set(field, value);
        // Signed last, when no field will be added any more.
        sign(report);
        return ask(fight.ReportedBy, report);
    }
    Value elite() {
        for (const qyForceSetRecord& level : g_ForceSetTable.records()) {
            // The first member is the level's id without its last four digits: 30012 / 10000 gives
            // 3.
            const LevelChoice choice{level.id / 10000, level.id, ELevelType::Elite};
            if (isLevelOpen(role(), choice)) return toValue(choice);
        }
        // With no elite level open the answer is no record, which the test checks before it uses
        // it.
        return {};
    }

    ManualServerClock clock;
};

TEST_F(BattlesOverMidnight, TakeNoneOfTheNewDaysFights) {
    // Asked before the table is built, as the arena's row takes the front of the ladder's offers.
    ask("WS_Arena_GetData_Req");
    const Value level = elite();
    ASSERT_TRUE(level.isRecord());
    const auto boss = std::ranges::find_if(kBosses.of(role()).Chain, [&](const LegionBosses::Boss& each) {
        return stateOf(role(), each) == ELegionBossState::Fighting;
    });
    const struct {
        std::string start;
        Value body;
        std::function<int()> foughtToday;
    } fights[] = {
        {"WS_Arena_FightStart_Req",
         Value::record({{"PlayerId", kArenaLadder.of(role()).Offers.front().PlayerId}}),
         [&] { return kArena.of(role()).ArenaCombatInfo.CombatCount; }},
        {"WS_Trial_FightStart_Req", Value::record({{"TrialType", 5}, {"Level", 1}}),
         [&] { return trialOf(role(), 5).FightCount; }},
        {"WS_GameLevel_FightStart_Req", level,
         [&] { return levelProgress(role(), readAs<LevelChoice>(level)).FightCount; }},
        {"WS_Bgz_FightStart_Req", Value::record({{"Index", 1}}),
         [&] { return kExpedition.of(role()).FightCount; }},
        {"WS_LegionBoss_StartFight_Req", Value::record({{"BossId", boss->BossId}}),
         [&] { return kBosses.of(role()).FightCount; }},
        {"WS_ActivityGm_ForceFightStart_Req", Value::record({{"ActId", 311}, {"TeamList", Value::list()}}),
         [&] {
             // This feature notes what is left, not what was fought: a limit of 5 with 4 left
             // gives 1.
             const Value& force = role().game["ActivityGm"]["LimitTimeForce"][0];
             return force["FightLimit"].integer() - force["LeftCount"].integer();
         }},
        {"WS_CrossServer_MatchFightStart_Req", Value::record(),
         [&] {
             const auto& own = kContest.of(role()).Detail.SelfBaseInfo;
             return own.MatchMaxNum - own.MatchNum;
         }},
    };
    for (const auto& [start, body, foughtToday] : fights) {
        ASSERT_TRUE(ask(start, body).has("RetData")) << start;
        // The day ends between start and report, which is the case under test.
        clock.now += kSecondsADay;
        EXPECT_TRUE(reportVictory().has("RetData")) << start;
        EXPECT_EQ(foughtToday(), 0) << start;
        if (start.find("Arena") != std::string::npos) continue;  // others stand near by now
        // The same fight, begun and reported within the new day, must count there; a counter that
        // never moved would pass the check above.
        ASSERT_TRUE(ask(start, body).has("RetData")) << start;
        reportVictory();
        EXPECT_EQ(foughtToday(), 1) << start;
    }
}

TEST_F(BattlesOverMidnight, AVictoryOnTheExpeditionStillOpensItsChest) {
    ASSERT_TRUE(ask("WS_Bgz_FightStart_Req", Value::record({{"Index", 1}})).has("RetData"));
    clock.now += kSecondsADay;
    // Counted after the change of day, so that only the report can add the one that is expected.
    const std::int64_t opened = deedsEver(role(), Deed::OpenExpeditionChest);
    reportVictory();
    EXPECT_EQ(deedsEver(role(), Deed::OpenExpeditionChest), opened + 1);
    EXPECT_FALSE(kExpedition.of(role()).hasChest());
}

}  // namespace
