/*
 * Plays the modes in which a boss keeps its wounds from one fight to the next. Each function finds
 * out how much life is left, hands that percentage to the fight, and fights again until the boss
 * is down, no attempts are left or a fight brings nothing more. The state of the world boss and of
 * the friends' bosses comes out of answers to requests, while that of the legion's and the
 * operators' bosses is read from the player's role. bossesOfMany lists the four for the caller.
 */
#include "battle/ECombatType.h"
#include "localserver/friends/Friendships.h"
#include "localserver/legion/Legion.h"
#include "localserver/legion/LegionBosses.h"
#include "programs/balance/Modes.h"
#include "protocol/activity/Messages.h"
#include "protocol/friends/Messages.h"
#include "protocol/legion/Messages.h"
#include "protocol/records/FriendBoss.h"
#include "protocol/records/WorldBoss.h"
#include "protocol/world/Messages.h"

// Bosses that are beaten together with others. Of each `reach` tells how much of its life is gone.
namespace {

/// From noon on, with the rests that the fights ask for.
void huntWorldBoss(Outing& outing) {
    // Asks the server each time it is called. A refused request is read as an empty record.
    const auto boss = [&] {
        return readAs<WorldBoss>(outing.player.ask(MSG_ID::WS_WorldBoss_GetInfo_Req).value_or(Value()));
    };
    for (WorldBoss now = boss(); now.SelfInfo.FightCount > 0 && now.BossInfo.DeadTm == 0; now = boss()) {
        // Moves the clock forward to when the next fight is allowed, and never back: at 1000 a
        // FightTm of 1060 gives 1060, while 900 leaves it at 1000.
        outing.clock.now = std::max(outing.clock.now, now.SelfInfo.FightTm);
        if (!outing.fight(MSG_ID::WS_WorldBoss_StartFight_Req, MSG_ID::WS_WorldBoss_FightResult_Req,
                          one("FightCount", now.SelfInfo.FightCount),
                          {.combatType = COMBAT_TYPE_WORLDBOSS, .bossHpPercent = now.BossInfo.HpPercent}))
            break;
        // Asked for once more, as `now` still holds the life from before the fight. With 37
        // percent left it tells 63.
        outing.reach(100 - boss().BossInfo.HpPercent);
    }
    outing.player.ask(MSG_ID::WS_WorldBoss_GetAward_Req);
}

void huntWithFriends(Outing& outing) {
    for (const Applicant& stranger : std::vector(kFriends.of(outing.player.role()).Applicants))
        outing.player.ask(MSG_ID::WS_Friends_ApplyPass_Req, one("PlayerId", stranger.PlayerId));
    const Value told = outing.player.ask(MSG_ID::WS_FriendsBoss_GetInfo_Req).value_or(Value());
    // Each boss is a copy of its own, because its life is counted down here and not asked for
    // again.
    for (FriendBoss boss : readAs<std::vector<FriendBoss>>(told["BossInfo"]["BossList"])) {
        for (; boss.HpPercent > 0 && !boss.Killed;) {
            const auto course = outing.fight(
                MSG_ID::WS_FriendsBoss_FightStart_Req, MSG_ID::WS_FriendsBoss_FightResult_Req,
                Value::record({{"BossRoleId", boss.BossRoleId}, {"LevelIndex", boss.BossDegree}}),
                {.combatType = COMBAT_TYPE_FRIENDBOSS,
                 .bossHpPercent = boss.HpPercent,
                 .bossDegree = boss.BossDegree});
            // A fight that did no harm ends the hunt for this boss; otherwise the loop could
            // repeat it without end.
            if (!course || course->hurt <= 0) break;
            boss.HpPercent -= course->hurt;
            // The last blow may do more harm than there was life: 5 left and 8 taken give -3,
            // which counts as 0 and tells 100.
            outing.reach(100 - std::max(boss.HpPercent, 0.0));
        }
    }
}

void huntForLegion(Outing& outing) {
    Role& role = outing.player.role();
    // A LegionId of 0 stands for no legion. Joining comes before the gifts and the bosses, which
    // belong to one.
    if (kLegion.of(role).LegionId == 0) outing.player.ask(MSG_ID::WS_Legion_JoinQuick_Req);
    for (int gift = 0; gift < 3; ++gift)
        outing.player.ask(MSG_ID::WS_Legion_Donate_Req,
                          Value::record({{"LegionTechId", ELegionTechType::Legion}, {"Type", 1}}));
    int beaten = 0;
    for (const LegionBosses::Boss& known : std::vector(kBosses.of(role).Chain)) {
        // The boss is looked up by its id on each use, since a fight may change or replace the
        // list. Its id must still be found there, as the result is dereferenced unchecked.
        const auto left = [&] { return findBoss(role, known.BossId)->LeftHp; };
        while (stateOf(role, *findBoss(role, known.BossId)) == ELegionBossState::Fighting &&
               outing.fight(MSG_ID::WS_LegionBoss_StartFight_Req, MSG_ID::WS_LegionBoss_FightResult_Req,
                            one("BossId", known.BossId),
                            {.combatType = COMBAT_TYPE_LEGIONBOSS, .bossHpPercent = left()}))
            continue;
        // Adds 1 for a beaten boss and 0 for any other, so `reach` gets a number of bosses here
        // and not a percentage.
        beaten += findBoss(role, known.BossId)->isBeaten();
        outing.player.ask(MSG_ID::WS_LegionBoss_GetAward_Req, one("BossId", known.BossId));
    }
    outing.reach(beaten);
}

void huntForOperators(Outing& outing) {
    const auto forces = [&] { return outing.player.role().game["ActivityGm"]["LimitTimeForce"]; };
    // The list of bosses is fixed here at the start, while the life of each is read anew before
    // every fight.
    const Value running = forces();
    for (const Value& force : running.items()) {
        const Value act = one("ActId", force["ActId"]);
        for (;;) {
            // With 40 left the fight starts at 40. With nothing left the award is asked for first
            // and the next fight starts at 100. The loop ends only when a fight is refused.
            const double left = forces().entryWith("ActId", force["ActId"])["LeftHpPercent"].number();
            if (left <= 0) outing.player.ask(MSG_ID::WS_ActivityGm_ForceGetAward_Req, act);
            if (!outing.fight(
                    MSG_ID::WS_ActivityGm_ForceFightStart_Req, MSG_ID::WS_ActivityGm_ForceFightResult_Req,
                    Value(act).set("TeamList", Value::list()),
                    {.combatType = COMBAT_TYPE_GMTIMEFORCE, .bossHpPercent = left > 0 ? left : 100}))
                break;
        }
    }
}

}  // namespace

const std::vector<Mode>& bossesOfMany() {
    static const std::vector<Mode> modes = {
        {"legion bosses", 18, huntForLegion},
        {"operators' boss", 22, huntForOperators},
        {"friends' bosses", 30, huntWithFriends},
        {.name = "world boss", .opens = 33, .play = huntWorldBoss, .visit = 1},
    };
    return modes;
}
