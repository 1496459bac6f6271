/*
 * Carries a fight from start to result and keeps the counters around it. The start only checks and
 * builds the battle; its terms travel with the fight to the result, which takes life and a fight
 * from the record, notes the helpers and gives the awards. Life, fights left, fights bought and
 * the day's helpers all live in the TimeForce record. The hooks further down adjust that record
 * when the operators offer or end the activity, and on a new day.
 */
#include "protocol/records/TimeForce.h"

#include "localserver/Costs.h"
#include "localserver/NewDay.h"
#include "localserver/activity/GmActivities.h"
#include "localserver/combat/Enemies.h"
#include "localserver/combat/Opponents.h"
#include "localserver/combat/SignedBattle.h"
#include "localserver/combat/lifeLeft.h"
#include "localserver/formation/LineUp.h"
#include "localserver/friends/Friendships.h"
#include "localserver/legion/Legion.h"
#include "protocol/OnceMore.h"
#include "protocol/activity/Messages.h"

// The operators' boss, which the player beats in several fights, with friends and members of the legion. Its
// chest holds the award; who opens it finds the boss back on its feet.
namespace {

constexpr std::string_view kKind = TimeForce::kToldAs;

/// What a fight keeps until its result.
struct ForceFight {
    ToldId ActId;
    std::vector<ToldId> TeamList;
};
// A new field must be listed here too, or Boost.Describe doesn't see it.
BOOST_DESCRIBE_STRUCT(ForceFight, (), (ActId, TeamList))

/// Nobody helps twice a day.
bool mayHelp(const Role& role, const TimeForce& force, const ToldId& id) {
    const auto& members = kLegion.of(role).Members;
    const bool isMember = std::ranges::count(members, id, &LegionMember::PlayerId) > 0;
    return (isMember || isFriend(role, id)) && id != role.game.BaseInfo.PlayerId && !force.hasHelped(id);
}

// Takes nothing from the record: the fight is counted in finish. The battle is filled inside the
// check and used after it, so it is declared outside.
Reply start(const Request& request) {
    const Role& role = request.role;
    Value allies = Value::list();
    for (const Value& ally : request.body["TeamList"].items()) allies.push(ally.whole());
    BattleInfo battle;
    const Reply allowed = changeActivity(request, [&](const TimeForce& force) -> std::optional<EErrorCode> {
        // Who has beaten the boss must open the chest before the next fight.
        if (force.isBeaten()) return EErrorCode::IllegalRequest;
        if (force.LeftCount <= 0) return EErrorCode::NoFightsLeft;
        const auto strength = opponentsOf("operators' boss", role.level());
        battle = battleAgainst(role, bossWave(force.BossId, role.level(), strength));
        const auto isFree = [&](const ToldId& id) { return mayHelp(role, force, id); };
        if (!addHelpers(battle, request.players, allies, isFree)) return EErrorCode::IllegalRequest;
        return std::nullopt;
    });
    if (allowed.refusal) return allowed;
    return startBattle(request, std::move(battle), MSG_ID::WS_ActivityGm_ForceFightResult_Req,
                       toValue(ForceFight{request.body["ActId"], readAs<std::vector<ToldId>>(allies)}));
}

/// Counts even when the activity has ended meanwhile. One that the operators took away brings nothing.
Reply finish(const Request& request) {
    const auto fight = endBattle(request);
    if (!fight) return EErrorCode::WrongBattleResult;
    const auto terms = readAs<ForceFight>(fight->Terms);
    std::vector<Award> awards;
    bool isKilled = false;
    // Without a record of this ActId the awards stay empty and isKilled stays false, so the answer
    // has Result 0.
    changeAll(request.role, [&](TimeForce& force) {
        if (force.ActId != terms.ActId) return;
        // The client reports the share, so it is held to 0 to 100: 130 counts as 100, and -5 as 0
        // instead of giving life back.
        const double taken = std::clamp(request.body["HpPercent"].number(), 0.0, 100.0);
        force.LeftHpPercent = lifeLeft(force.LeftHpPercent, taken);
        isKilled = force.isBeaten();
        force.LeftCount = std::max(force.LeftCount - countsToday(*fight), 0);
        // From here on mayHelp turns these helpers down, until the new day clears the list.
        std::ranges::copy(terms.TeamList, std::back_inserter(force.FriendHire));
        // Given for each fight, whether the boss falls or not; the chest's AwardList is separate.
        awards = force.FightAward;
    });
    giveAwards(request.role, awards);
    return Value::record({{"ActId", terms.ActId},
                          {"Result", int{isKilled}},
                          {"HurtHp", request.body["HurtHp"]},
                          {"AwardList", awardList(awards)},
                          {std::string(kKind), request.role.game["ActivityGm"][kKind]}});
}

// Both counters rise together, since boughtOf needs the two to tell bought fights from the day's
// own.
Reply buyFight(const Request& request) {
    return changeActivity(request, [&](TimeForce& force) -> std::optional<EErrorCode> {
        const OnceMore more = moreTimeForceFights(force);
        if (!more.isLeft()) return EErrorCode::IllegalRequest;
        ++force.BuyCount;
        ++force.LeftCount;
        return payCosts(request.role, more.price());
    });
}

Reply openChest(const Request& request) {
    return changeShownActivity(request, [&](TimeForce& force) -> std::optional<EErrorCode> {
        if (!force.isBeaten()) return EErrorCode::TaskNotDone;
        // Full life closes the chest again, so a second request gets TaskNotDone. LeftCount stays,
        // and the fights left go on against the new boss.
        force.LeftHpPercent = 100;
        giveAwards(request.role, force.AwardList);
        return std::nullopt;
    });
}

int boughtOf(const TimeForce& force) {
    return boughtFightsLeft(force.LeftCount, force.FightLimit, force.BuyCount);
}

/// The chest of a boss that is beaten, and the price of fights that nobody can fight any more.
const auto mailed = whenOver<TimeForce>([](Role&, TimeForce& force, std::vector<Award>& left) {
    if (force.isBeaten()) std::ranges::copy(force.AwardList, std::back_inserter(left));
    // Must be read before the counters are cleared below. With 2 bought fights left at a
    // BuyDiamond of 50, the player gets 100 diamonds back.
    const int bought = boughtOf(force);
    if (bought > 0) left.push_back({ECommonAwardType::Diamond, 0, bought * force.BuyDiamond});
    force.LeftHpPercent = 100;
    force.LeftCount = force.BuyCount = 0;
});
const auto offered = whenOffered<TimeForce>([](const Role&, TimeForce& force, const Value& before) {
    // Only the change of the limit is added, so fights already used stay used: 1 left under a
    // limit of 3 becomes 3 under a limit of 5. A limit cut from 5 to 3 would give -1, which
    // becomes 0.
    force.LeftCount = std::max(force.LeftCount + force.FightLimit - readAs<TimeForce>(before).FightLimit, 0);
});
const OnNewDay freshFights{[](Role& role) {
    changeRunning(role, [](TimeForce& force) {
        // Bought fights outlast the night on top of the new limit. This comes before BuyCount is
        // cleared, because boughtOf reads it. The boss's life isn't touched, so the damage done
        // stays.
        force.LeftCount = force.FightLimit + boughtOf(force);
        force.BuyCount = 0;
        force.FriendHire.clear();
        return false;
    });
}};
const RegisterActivity<TimeForce> services{
    {MSG_ID::WS_ActivityGm_ForceFightStart_Req, start},
    {MSG_ID::WS_ActivityGm_ForceFightResult_Req, finish},
    {MSG_ID::WS_ActivityGm_ForceBuyFight_Req, buyFight},
    {MSG_ID::WS_ActivityGm_ForceGetAward_Req, openChest},
};

}  // namespace
