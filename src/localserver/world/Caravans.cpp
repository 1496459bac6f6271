/*
 * Lets the player dismiss a caravan on the world map or fight its guards for a box of awards. A
 * robbery takes two requests: the first starts a battle that carries the node in its terms, the
 * second ends it and applies the outcome. A win removes the caravan and a defeat leaves it with
 * newly drawn guards. The handlers change the role's world record in place, so there is no
 * separate step that saves it.
 */
#include "localserver/Cast.h"
#include "localserver/Gains.h"
#include "localserver/bag/BoxSets.h"
#include "localserver/combat/Form.h"
#include "localserver/combat/Opponents.h"
#include "localserver/combat/SignedBattle.h"
#include "localserver/world/WorldMap.h"
#include "protocol/world/Messages.h"
#include "protocol/world/WorldRules.h"
#include "tables/world/WorldSettings.h"

// Other players' caravans on the world map: to rob, or to let go.
namespace {

constexpr std::string_view kWayToPlay = "caravans";

const WorldSettings::Caravan& settings() { return m_kWorldBaseCfg.special.horseCar; }

Reply letGo(const Request& request) {
    auto& caravans = kWorld.of(request.role).HorseCarList;
    const int nodeId = request.body["NodeId"].integer();
    if (!entryAt(caravans, nodeId)) return EErrorCode::WorldPlaceChanged;
    eraseAt(caravans, nodeId);
    return Value::record({{"HorseCarList", toValue(caravans)}});
}

Reply startRobbery(const Request& request) {
    const int nodeId = request.body["NodeId"].integer();
    const auto* caravan = entryAt(kWorld.of(request.role).HorseCarList, nodeId);
    // A missing caravan leaves the owner null as well, so a single check below covers both a
    // caravan that is gone and an owner that can't be found.
    const GameData* owner = caravan ? findInCast(caravan->PlayerId) : nullptr;
    if (!owner) return EErrorCode::WorldPlaceChanged;
    // A caravan without a strength of its own is guarded as strongly as its owner's formation.
    const double strength = caravan->FV > 0 ? caravan->FV : owner->Formation.FV;
    const Rival guards(*owner, strength, Rival::Effort::Even);
    return startBattle(request, battleAgainst(request.role, guards), MSG_ID::WS_WorldSpe_HCFightResult_Req,
                       Value::record({{"NodeId", nodeId}}));
}

Reply finishRobbery(const Request& request) {
    Role& role = request.role;
    const auto fight = endBattle(request);
    if (!fight) return EErrorCode::WrongBattleResult;
    auto& caravans = kWorld.of(role).HorseCarList;
    const int stars = request.body["Result"].integer();
    // Must come before guardsOf, which reads the form: after a defeat the new guards already take
    // this result into account.
    noteForm(role, kWayToPlay, stars > 0);
    std::vector<Award> awards;
    if (stars > 0) {
        // The node comes from the terms kept since the start of the battle, not from this request.
        eraseAt(caravans, fight->Terms["NodeId"].integer());
        // The battle's seed decides the draw, so the same battle gives the same awards.
        awards = drawFromBox(settings().itemBox, Dice(static_cast<unsigned>(fight->RandomSeed)));
        giveAwards(role, awards);
    } else if (auto* caravan = entryAt(caravans, fight->Terms["NodeId"].integer())) {
        // Other guards have come.
        Dice dice(static_cast<unsigned>(fight->RandomSeed));
        // An owner who can't be found leaves the strength as it was.
        if (const GameData* owner = findInCast(caravan->PlayerId)) caravan->FV = guardsOf(role, *owner, dice);
    }
    return Value::record({{"HorseCarList", toValue(caravans)},
                          {"Result", stars},
                          {"AwardList", awardList(awards)},
                          {"GodInfo", toValue(role.game.GodInfo)}});
}

const RegisterServices<EFuncType::World> services{
    {MSG_ID::WS_WorldSpe_HCGiveUp_Req, letGo},
    {MSG_ID::WS_WorldSpe_HCFightStart_Req, startRobbery},
    {MSG_ID::WS_WorldSpe_HCFightResult_Req, finishRobbery},
};

}  // namespace

// Scales the owner's strength by a random factor from the settings, by the rate for the player's
// level and by the player's form. For an owner of 10000, a draw of 0.9, a rate of 1 and a form of
// 1.1 give 9900. The settings must hold two bounds, the lower one first; at throws if one is
// missing.
double guardsOf(const Role& role, const GameData& owner, Dice& dice) {
    std::uniform_real_distribution strength(settings().difficult.at(0), settings().difficult.at(1));
    return std::round(owner.Formation.FV * strength(dice) * opponentsOf(kWayToPlay, levelLike(role.game)) *
                      formIn(role, kWayToPlay));
}
