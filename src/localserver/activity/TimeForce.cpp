#include "localserver/Costs.h"
#include "localserver/Gains.h"
#include "localserver/NewDay.h"
#include "localserver/activity/GmActivities.h"
#include "localserver/combat/Enemies.h"
#include "localserver/combat/Opponents.h"
#include "localserver/combat/SignedBattle.h"
#include "localserver/combat/lifeLeft.h"
#include "localserver/formation/LineUp.h"
#include "localserver/friends/Friendships.h"
#include "localserver/legion/Legion.h"

// The operators' boss, which the player beats in several fights, with friends and members of the legion. Its
// chest holds the award; who opens it finds the boss back on its feet.
namespace {

constexpr std::string_view kKind = "LimitTimeForce";

bool isBeaten(const Value& force) { return force["LeftHpPercent"].number() <= 0; }

void add(Value& force, std::string_view count, int by) {
    force.set(count, std::max(force[count].integer() + by, 0));
}

/// Nobody helps twice a day.
bool mayHelp(const Role& role, const Value& force, std::int64_t id) {
    const auto& members = kLegion.of(role).Members;
    const bool isMember = std::ranges::count(members, id, &LegionMember::PlayerId) > 0;
    return (isMember || isFriend(role, id)) && id != role.game.BaseInfo.PlayerId &&
           !force["FriendHire"].contains(static_cast<double>(id));
}

Reply start(const Request& request) {
    const Role& role = request.role;
    Value allies = Value::list();
    for (const Value& ally : request.body["TeamList"].items()) allies.push(ally.whole());
    BattleInfo battle;
    const Reply allowed =
        changeActivity(request, kKind, [&](const Value& force) -> std::optional<EErrorCode> {
            if (isBeaten(force)) return EErrorCode::IllegalRequest;
            if (force["LeftCount"].integer() <= 0) return EErrorCode::NoFightsLeft;
            battle = battleAgainst(role, bossWave(force["BossId"].integer(), role.level(),
                                                  opponentsOf("operators' boss", role.level())));
            const auto isFree = [&](std::int64_t id) { return mayHelp(role, force, id); };
            if (!addHelpers(battle, request.players, allies, isFree)) return EErrorCode::IllegalRequest;
            return std::nullopt;
        });
    if (allowed.refusal) return allowed;
    return startBattle(request, std::move(battle), MSG_ID::WS_ActivityGm_ForceFightResult_Req,
                       Value::record({{"ActId", request.body["ActId"]}, {"TeamList", allies}}));
}

/// Counts even when the activity has ended meanwhile. One that the operators took away brings nothing.
Reply finish(const Request& request) {
    const auto fight = endBattle(request);
    if (!fight) return EErrorCode::WrongBattleResult;
    Value all = request.role.game["ActivityGm"][kKind];
    std::vector<Award> awards;
    bool isKilled = false;
    if (Value* force = rowWith(all, "ActId", fight->Terms["ActId"])) {
        const double taken = std::clamp(request.body["HpPercent"].number(), 0.0, 100.0);
        force->set("LeftHpPercent", lifeLeft((*force)["LeftHpPercent"].number(), taken));
        isKilled = isBeaten(*force);
        add(*force, "LeftCount", -countsToday(*fight));
        for (const Value& ally : fight->Terms["TeamList"].items()) force->member("FriendHire").push(ally);
        awards = readAwards(hiddenPartOf(kKind, *force)["FightAward"]);
        request.role.game.store(fmt::format("ActivityGm.{}", kKind), all);
    }
    giveAwards(request.role, awards);
    return Value::record({{"ActId", fight->Terms["ActId"]},
                          {"Result", int{isKilled}},
                          {"HurtHp", request.body["HurtHp"]},
                          {"AwardList", awardList(awards)},
                          {std::string(kKind), all}});
}

Reply buyFight(const Request& request) {
    return changeActivity(request, kKind, [&](Value& force) -> std::optional<EErrorCode> {
        if (force["BuyCount"].integer() >= force["BuyLimit"].integer()) return EErrorCode::IllegalRequest;
        add(force, "BuyCount", 1);
        add(force, "LeftCount", 1);
        return payCosts(request.role, {{ECommonAwardType::Diamond, 0, force["BuyDiamond"].integer()}});
    });
}

Reply openChest(const Request& request) {
    return changeActivity(request, kKind, [&](Value& force) -> std::optional<EErrorCode> {
        if (!isBeaten(force)) return EErrorCode::TaskNotDone;
        force.set("LeftHpPercent", 100);
        giveAwards(request.role, readAwards(force["AwardList"]));
        return std::nullopt;
    });
}

int boughtOf(const Value& force) {
    return boughtFightsLeft(force["LeftCount"].integer(), force["FightLimit"].integer(),
                            force["BuyCount"].integer());
}

/// The chest of a boss that is beaten, and the price of fights that nobody can fight any more.
const OnActivityOver mailed = whenOver(kKind, [](Role&, Value& force, std::vector<Award>& left) {
    if (isBeaten(force)) std::ranges::copy(readAwards(force["AwardList"]), std::back_inserter(left));
    const int bought = boughtOf(force);
    if (bought > 0) left.push_back({ECommonAwardType::Diamond, 0, bought * force["BuyDiamond"].integer()});
    force.set("LeftHpPercent", 100).set("LeftCount", 0).set("BuyCount", 0);
});
const OnNewDay freshFights{[](Role& role) {
    changeRunning(role, kKind, [](Value& force) {
        force.set("LeftCount", force["FightLimit"].integer() + boughtOf(force))
            .set("BuyCount", 0)
            .set("FriendHire", Value::list());
        return false;
    });
}};
const RegisterServices<"ActivityGm.LimitTimeForce"> services{
    {MSG_ID::WS_ActivityGm_ForceFightStart_Req, start},
    {MSG_ID::WS_ActivityGm_ForceFightResult_Req, finish},
    {MSG_ID::WS_ActivityGm_ForceBuyFight_Req, buyFight},
    {MSG_ID::WS_ActivityGm_ForceGetAward_Req, openChest},
};

}  // namespace
