/*
 * Spends a player's day in the tower, in the trials, on the expedition and on the world map, and
 * returns how far each went. The parts run one after another on the same player and end when tries
 * run out, fights are lost or the server refuses. Requests change the player's state, so it is
 * read anew through worldOf, towerOf and expeditionOf and not held across them. Below their level
 * the tower, the expedition and the world return zero without asking for anything.
 */
#include "programs/balance/Outings.h"

#include "localserver/expedition/Expedition.h"
#include "localserver/tower/Climb.h"
#include "localserver/trial/Trials.h"
#include "localserver/world/WorldMap.h"
#include "tables/expedition/qyBgzScoreAwardTable.h"
#include "tables/tower/qyPataLayerBaseTable.h"
#include "tables/tower/qyPataScoreAwardTable.h"
#include "tables/trial/qyHeroTrialBaseTable.h"

namespace {

/// From these player levels on the client offers them.
constexpr int kWorldLevel = 10, kExpeditionLevel = 21, kTowerLevel = 26;
// Fights for one layer of the tower, and defeats on a whole day's expedition.
constexpr int kTries = 2;

// Each answer may have put another state in the place of the last one.
const WorldInfo& worldOf(ModelPlayer& player) { return kWorld.of(player.role()); }
const PataInfo& towerOf(ModelPlayer& player) { return kTower.of(player.role()); }
const BgzInfo& expeditionOf(ModelPlayer& player) { return kExpedition.of(player.role()); }

Value one(std::string_view member, const Value& value) {
    return Value::record({{std::string(member), value}});
}

// Asks for each step within the total, whether or not it was claimed on an earlier day: 30 points
// with steps at 10, 20 and 40 make two requests. The answers aren't looked at, so a refusal
// doesn't stop the rest.
template <class Steps>
void claimScores(ModelPlayer& player, MSG_ID request, std::string_view member, const Steps& steps,
                 int total) {
    for (const auto& step : steps)
        if (step.score <= total) player.ask(request, one(member, step.score));
}

// --- the world's resources
// ----------------------------------------------------------------------------------

int holdPoints(ModelPlayer& player) {
    if (player.role().level() < kWorldLevel) return 0;
    player.ask(MSG_ID::WS_WorldRes_GainAll_Req);
    for (const auto& place : g_WorldNodeTable.records())
        if (place.nodeType == EWorldNodeType::ResNode && !isOpen(worldOf(player), place.id))
            player.ask(MSG_ID::WS_World_Unlock_Req, one("NodeId", place.id));
    // Walks a copy, since a fight may put another list in the place of this one while the loop
    // runs.
    for (const WorldInfo::ViewNode& seen : std::vector(worldOf(player).ViewNodeList))
        player.fight(MSG_ID::WS_WorldRes_FightStart_Req, MSG_ID::WS_WorldRes_FightResult_Req,
                     one("NodeId", seen.NodeId), {.combatType = COMBAT_TYPE_OCCUPY_PLAYER});
    return static_cast<int>(worldOf(player).HoldNodeList.size());
}

// --- the trials
// ---------------------------------------------------------------------------------------------

int hardestWon(Role& role, int trial) {
    // Counts up to the first degree without stars: stars of 3, 2 and 0 give 2.
    int degree = 0;
    while (trialStars(trialOf(role, trial), degree + 1) > 0) ++degree;
    return degree;
}

/// The next degree first, and what was won before with what is left of the day.
int passTrials(ModelPlayer& player) {
    int degrees = 0;
    for (const auto& trial : g_HeroTrialBaseTable.records()) {
        const auto fight = [&](int degree) {
            return player.fight(
                MSG_ID::WS_Trial_FightStart_Req, MSG_ID::WS_Trial_FightResult_Req,
                Value::record({{"TrialType", trial.trialId}, {"Level", degree}}),
                {.combatType = COMBAT_TYPE_TRIAL, .trialType = static_cast<ETrialType>(trial.trialId)});
        };
        bool goesOn = true;
        // With three times a day and degree 4 won, a victory at 5 and a defeat at 6 leave the last
        // time for 5 again.
        for (int times = 0; times < trial.openTimesEveryDay; ++times) {
            const int won = hardestWon(player.role(), trial.trialId);
            const auto course = goesOn ? fight(won + 1) : std::nullopt;
            goesOn = course && course->isWon();
            // Also reached in the same round when the next degree is refused, but not when it is
            // lost, since a defeat has a course too.
            if (!course && won > 0) fight(won);
        }
        degrees += hardestWon(player.role(), trial.trialId);
    }
    return degrees;
}

// --- the tower
// ----------------------------------------------------------------------------------------------

void sweepTower(ModelPlayer& player) {
    if (!player.ask(MSG_ID::WS_Pata_StartSaoDang_Req)) return;
    while (towerOf(player).BaseInfo.Mode == EPataStateType::SaoDang) {
        // Turns the first brand again and again until the server grants no further one. The layer
        // is read anew for each request.
        do
            player.ask(MSG_ID::WS_Pata_SaoDangTurnBrand_Req,
                       Value::record({{"Layer", towerOf(player).SaoDangInfo.SaoDangInfo.TurnBrandInfo.Layer},
                                      {"Index", 1}}));
        while (player.ask(MSG_ID::WS_Pata_SaoDangTurnBrandNext_Req));
        // A refusal must leave the function, or the outer loop could go on for ever with the mode
        // unchanged.
        if (!player.ask(MSG_ID::WS_Pata_SaoDangNext_Req)) return;
    }
}

/// Whether the layer is done.
bool passLayer(ModelPlayer& player, int layer) {
    if (g_PataLayerBaseTable.typeOf(layer) == EPataLayerType::Award)
        player.ask(MSG_ID::WS_Pata_GetAward_Req, one("BrandIndex", 1));
    if (g_PataLayerBaseTable.typeOf(layer) != EPataLayerType::Fight) return true;
    for (int tries = 0; tries < kTries; ++tries) {
        const auto course = player.fight(MSG_ID::WS_Pata_FightStart_Req, MSG_ID::WS_Pata_FightResult_Req,
                                         one("Layer", layer), {.combatType = COMBAT_TYPE_PATA});
        // A refused fight counts as done, so climbTower asks for the next layer and that answer
        // decides whether the climb goes on.
        if (!course || course->isWon()) return true;
    }
    return false;
}

int climbTower(ModelPlayer& player) {
    if (player.role().level() < kTowerLevel) return 0;
    sweepTower(player);
    const auto layer = [&] { return towerOf(player).BaseInfo.Layer; };
    while (passLayer(player, layer()) && player.ask(MSG_ID::WS_Pata_NextLayer_Req, one("Layer", layer())))
        continue;
    // Comes after the climb, so that today's points count towards the steps.
    claimScores(player, MSG_ID::WS_Pata_GetScoreAward_Req, "AwardScore", g_PataScoreAwardTable.records(),
                towerOf(player).BaseInfo.TotalScore);
    // Whoever has got to layer 15 has beaten the opponents up to 14.
    return towerOf(player).BaseInfo.BestLayer - 1;
}

// --- the expedition
// -----------------------------------------------------------------------------------------

int goOnExpedition(ModelPlayer& player) {
    if (player.role().level() < kExpeditionLevel) return 0;
    // Victories don't use up tries: the loop runs until the second defeat, the end of the
    // expedition or a refused fight.
    for (int lost = 0; lost < kTries && !expeditionOf(player).isDone();) {
        const auto course =
            player.fight(MSG_ID::WS_Bgz_FightStart_Req, MSG_ID::WS_Bgz_FightResult_Req,
                         one("Index", expeditionOf(player).CurLevel), {.combatType = COMBAT_TYPE_YUANZHENG});
        if (!course) break;
        lost += !course->isWon();
        // Asked after a defeat too, and the answer isn't looked at.
        player.ask(MSG_ID::WS_Bgz_GetAward_Req);
    }
    claimScores(player, MSG_ID::WS_Bgz_GetScoreAward_Req, "Score", g_BgzScoreAwardTable.records(),
                expeditionOf(player).TotalScore);
    return expeditionOf(player).CurLevel - 1;
}

}  // namespace

Reach goOut(ModelPlayer& player) {
    // A braced list is evaluated in the order written, so what the tower brings is already there
    // for the trials, and so on down to the world map.
    return {.layer = climbTower(player),
            .degrees = passTrials(player),
            .expedition = goOnExpedition(player),
            .points = holdPoints(player)};
}
