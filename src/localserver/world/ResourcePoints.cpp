/*
 * Handles resource points from the first sight to the harvest. A point waits in ViewNodeList with
 * defenders whose level can be drawn again after a cool-down; a won battle moves it to
 * HoldNodeList, where it fills up over time. The amount in store isn't saved: it follows from
 * Output, the point's limit and FullTm, the moment at which it will be full. Code that changes the
 * output or takes something out must therefore set FullTm anew.
 */
#include "base/util/Durations.h"
#include "localserver/Cast.h"
#include "localserver/Costs.h"
#include "localserver/Deeds.h"
#include "localserver/Dice.h"
#include "localserver/Gains.h"
#include "localserver/ServerTime.h"
#include "localserver/SetBack.h"
#include "localserver/combat/Enemies.h"
#include "localserver/combat/Form.h"
#include "localserver/combat/Opponents.h"
#include "localserver/combat/SignedBattle.h"
#include "localserver/hero/Heroes.h"
#include "localserver/world/WorldMap.h"
#include "protocol/world/Messages.h"
#include "protocol/world/WorldRules.h"
#include "tables/world/WorldSettings.h"

// Resource points: fought for, held, and gathered from.
namespace {

constexpr std::string_view kWayToPlay = "resource points";

// What the point yields in an hour, given the player's technologies and open places.
double outputOf(const Role& role, int nodeId) {
    return yieldOf(g_WorldNodeTable.getOrEmpty(nodeId), role.game.TechList, kWorld.of(role).NodeList);
}

// The time from empty to full: a limit of 100 at 20 an hour takes 5 hours, or 18000 seconds.
// Output divides here, so it must not be zero.
double secondsToFill(const WorldInfo::HoldNode& held) {
    return g_WorldNodeTable.getOrEmpty(held.NodeId).maxOut / held.Output * kHour;
}

// Works back from the time that is left. With 18000 seconds to fill, 7200 left and 20 an hour,
// 10800 seconds have passed and 60 are in store. Once FullTm is over, left stays at 0 and the
// store at its limit.
double storeOf(const WorldInfo::HoldNode& held) {
    const double left = std::max<double>(static_cast<double>(held.FullTm - serverTime()), 0);
    return (secondsToFill(held) - left) / kHour * held.Output;
}

// The inverse of storeOf: 60 in store at 20 an hour stand for 10800 of the 18000 seconds, so the
// point is full in 7200. Output must already be the one that is to apply from now on.
void setStore(WorldInfo::HoldNode& held, double stored) {
    held.FullTm = serverTime() + std::llround(secondsToFill(held) - stored / held.Output * kHour);
}

// Passes the longest time that either wait can take when it starts now: the whole filling for a
// held point, the cool-down for one in view.
const OnSetBack filled{[](Role& role) {
    for (auto& held : kWorld.of(role).HoldNodeList) endPause(held.FullTm, std::llround(secondsToFill(held)));
    for (auto& seen : kWorld.of(role).ViewNodeList) endPause(seen.RefreshTm, m_kWorldBaseCfg.res.refreshCD);
}};

/// Empties the store down to what isn't a whole piece yet. Nothing when there is none.
std::optional<Award> gather(WorldInfo::HoldNode& held) {
    const double stored = storeOf(held);
    Award award = g_WorldNodeTable.getOrEmpty(held.NodeId).resOut;
    // The small addition makes up for rounding in the division: 2.9999999 counts as 3 whole
    // pieces.
    award.awardCount = static_cast<int>(stored + 1e-6);
    if (award.awardCount < 1) return std::nullopt;
    // Leaves the fraction in place: of 7.6 in store, 7 are taken and 0.6 goes on growing. When
    // there is no whole piece the function has returned before this, with FullTm untouched.
    setStore(held, stored - award.awardCount);
    return award;
}

Value lists(const WorldInfo& world) {
    return Value::record(
        {{"ViewNodeList", toValue(world.ViewNodeList)}, {"HoldNodeList", toValue(world.HoldNodeList)}});
}

Reply tellNodes(const Request& request) { return lists(kWorld.of(request.role)); }

Reply gain(const Request& request) {
    WorldInfo::HoldNode* held =
        entryAt(kWorld.of(request.role).HoldNodeList, request.body["NodeId"].integer());
    if (!held) return EErrorCode::WorldPlaceChanged;
    const auto award = gather(*held);
    if (!award) return EErrorCode::NothingToGather;
    giveAwards(request.role, {*award});
    reportDeed(request.role, Deed::UseWorldResource);
    return Value::record({{"WorldHoldNode", toValue(*held)}});
}

Reply gainAll(const Request& request) {
    WorldInfo& world = kWorld.of(request.role);
    std::vector<Award> awards;
    for (auto& held : world.HoldNodeList)
        if (const auto award = gather(held)) awards.push_back(*award);
    giveAwards(request.role, awards);
    // Counts one deed for each point that gave something, as gathering them one by one would.
    if (!awards.empty()) reportDeed(request.role, Deed::UseWorldResource, static_cast<int>(awards.size()));
    // Built after gathering, so that the client gets the new FullTm values.
    Value answer = lists(world);
    answer.set("AwardList", awardList(awards));
    return answer;
}

Value toldView(const WorldInfo::ViewNode& node) { return Value::record({{"WorldViewNode", toValue(node)}}); }

/// Others come to defend it, stronger or weaker ones.
Reply refresh(const Request& request) {
    constexpr int kWeaker = 6, kStronger = 2;
    auto* seen = entryAt(kWorld.of(request.role).ViewNodeList, request.body["NodeId"].integer());
    if (!seen) return EErrorCode::WorldPlaceChanged;
    if (seen->RefreshTm > serverTime()) return EErrorCode::CoolingDown;
    Dice dice = diceFor(request);
    const int like = levelOfDefenders(request.role);
    // Both bounds can be drawn. For a level of 4 the range is -2 to 6, and the next line raises
    // whatever is below 1 to 1.
    std::uniform_int_distribution level(like - kWeaker, like + kStronger);
    seen->NpcLevel = std::max(level(dice), 1);
    seen->RefreshTm = serverTime() + m_kWorldBaseCfg.res.refreshCD;
    return toldView(*seen);
}

Reply clearCoolDown(const Request& request) {
    auto* seen = entryAt(kWorld.of(request.role).ViewNodeList, request.body["NodeId"].integer());
    // Refuses when no cool-down is running, so that nobody pays for nothing.
    if (!seen || seen->RefreshTm <= serverTime()) return EErrorCode::WorldPlaceChanged;
    const int price = m_kWorldBaseCfg.res.clearCDCost;
    if (const auto lack = payCosts(request.role, {{ECommonAwardType::Diamond, 0, price}})) return *lack;
    // Zero lies in the past for refresh, which can then be asked for at once. The defenders
    // themselves stay the same here.
    seen->RefreshTm = 0;
    return toldView(*seen);
}

// --- the battle --------------------------------------------------------------------------------------------

/// Of the level and the qualities that the point's window shows: nothing else tells how strong they are.
BattleInfo::Wave defenders(const WorldInfo::ViewNode& node) {
    BattleInfo::Wave wave;
    // The rate is turned round: 0.8 becomes 1.25.
    wave.Factor = 1 / opponentsOf(kWayToPlay, node.NpcLevel);
    for (const auto& hero : g_WorldNodeTable.getWorldNpcList(node.NodeId))
        wave.HeroList.push_back(fighter(grownHero(hero.templateId, node.NpcLevel, hero.quality - 1, 0),
                                        hero.formationIndex, hero.boss != 0));
    constexpr double kLife = 0.55;
    for (BattleInfo::Hero& hero : wave.HeroList) sharpen(hero.HeroAttr, 1, kLife);
    return wave;
}

Reply startFight(const Request& request) {
    const int nodeId = request.body["NodeId"].integer();
    const auto* seen = entryAt(kWorld.of(request.role).ViewNodeList, nodeId);
    if (!seen) return EErrorCode::WorldPlaceChanged;
    // The food is spent when the fight starts, and a defeat doesn't bring it back.
    const int food = g_WorldNodeTable.getOrEmpty(nodeId).fightneedFood;
    if (const auto lack = payCosts(request.role, {{ECommonAwardType::Food, 0, food}})) return *lack;
    return startBattle(request, battleAgainst(request.role, defenders(*seen)),
                       MSG_ID::WS_WorldRes_FightResult_Req, Value::record({{"NodeId", nodeId}}));
}

Reply finishFight(const Request& request) {
    Role& role = request.role;
    const auto fight = endBattle(request);
    if (!fight) return EErrorCode::WrongBattleResult;
    // Begins with the terms from startFight, so the node is the one that was fought for and is
    // already part of the answer.
    Value answer = fight->Terms;
    const int nodeId = answer["NodeId"].integer(), stars = request.body["Result"].integer();
    reportDeed(role, Deed::UseWorldResource);
    // Comes before levelOfDefenders is called below, which reads the form that this result
    // changes.
    noteForm(role, kWayToPlay, stars > 0);
    if (stars > 0) {
        WorldInfo& world = kWorld.of(role);
        // A point is either in view or held, so winning it takes it out of the one list and puts
        // it into the other.
        eraseAt(world.ViewNodeList, nodeId);
        world.HoldNodeList.push_back(heldNode(role, nodeId));
        answer.set("WorldHoldNode", toValue(world.HoldNodeList.back()));
    } else if (auto* seen = entryAt(kWorld.of(role).ViewNodeList, nodeId)) {
        // After a defeat the defenders are matched to the player again, without a random draw and
        // without touching the cool-down.
        seen->NpcLevel = levelOfDefenders(role);
    }
    answer.set("Result", stars);
    answer.set("AwardList", Value::list());
    answer.set("GodInfo", toValue(role.game.GodInfo));
    return answer;
}

const RegisterServices<EFuncType::World> services{
    {MSG_ID::WS_WorldRes_GetInfo_Req, tellNodes},       {MSG_ID::WS_WorldRes_Gain_Req, gain},
    {MSG_ID::WS_WorldRes_GainAll_Req, gainAll},         {MSG_ID::WS_WorldRes_Refresh_Req, refresh},
    {MSG_ID::WS_WorldRes_ClearCD_Req, clearCoolDown},   {MSG_ID::WS_WorldRes_FightStart_Req, startFight},
    {MSG_ID::WS_WorldRes_FightResult_Req, finishFight}, {MSG_ID::WS_WorldRes_Taunt_Req, acknowledge},
};

}  // namespace

// Multiplies the player's strength by the form and asks for the level that goes with it: 10000 at
// a form of 1.1 is treated as 11000.
int levelOfDefenders(const Role& role) {
    return levelLike(formIn(role, kWayToPlay) * role.game.Formation.FV);
}

// A point as if won secondsAgo, with what it has gathered since.
WorldInfo::HoldNode heldNode(const Role& role, int nodeId, double secondsAgo) {
    WorldInfo::HoldNode held{nodeId, 0, outputOf(role, nodeId)};
    // Set afterwards, because secondsToFill needs the output. With 18000 seconds to fill and 3600
    // gone, the point is full in 14400 and has an hour's output in store.
    held.FullTm = serverTime() + std::llround(secondsToFill(held) - secondsAgo);
    return held;
}

void recountYields(Role& role) {
    for (WorldInfo::HoldNode& held : kWorld.of(role).HoldNodeList) {
        const double output = outputOf(role, held.NodeId);
        // Leaves FullTm alone when nothing changed, so repeated calls don't shift it by rounding
        // to whole seconds.
        if (output == held.Output) continue;
        // Must be read while the old output still stands. With 60 of 100 in store and a change
        // from 20 to 25 an hour, the filling time becomes 14400 seconds, 8640 of them count as
        // passed, and FullTm is set 5760 ahead: the store is still 60.
        const double stored = storeOf(held);
        held.Output = output;
        setStore(held, stored);
    }
}
