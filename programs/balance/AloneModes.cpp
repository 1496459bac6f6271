/*
 * Plays the modes that a player enters alone, by sending requests to the local server and fighting
 * where one asks for a fight. Each mode is a function that takes an Outing: it reads the player's
 * present state through worldOf, towerOf, expeditionOf or trialOf, asks or fights, reads again,
 * and in most cases tells `reach` how far it came. As an answer can replace that state, lists are
 * copied before a loop that sends requests, and single values are fetched anew. modesAlone gathers
 * the functions in one table for the caller to run.
 */
#include "battle/ECombatType.h"
#include "localserver/expedition/Expedition.h"
#include "localserver/tower/Climb.h"
#include "localserver/trial/Trials.h"
#include "localserver/world/WorldMap.h"
#include "programs/balance/Modes.h"
#include "protocol/expedition/Messages.h"
#include "protocol/tower/Messages.h"
#include "protocol/trial/Messages.h"
#include "protocol/world/Messages.h"
#include "protocol/world/WorldRules.h"
#include "tables/expedition/qyBgzScoreAwardTable.h"
#include "tables/tower/qyPataLayerBaseTable.h"
#include "tables/tower/qyPataScoreAwardTable.h"
#include "tables/trial/qyHeroTrialBaseTable.h"

namespace {

// The fights for one layer of the tower before the climb ends, and the lost fights after which the
// expedition ends.
constexpr int kTries = 2;
constexpr int kFullStars = 3;

// Each answer may have put another state in the place of the last one.
const WorldInfo& worldOf(Outing& outing) { return kWorld.of(outing.player.role()); }
const PataInfo& towerOf(Outing& outing) { return kTower.of(outing.player.role()); }
const BgzInfo& expeditionOf(Outing& outing) { return kExpedition.of(outing.player.role()); }

// Asks for every step that the total has reached, without looking whether it was claimed before; a
// refusal changes nothing. With steps at 20, 40 and 60 and a total of 50, it asks for 20 and 40.
template <class Steps>
void claimScores(Outing& outing, MessageId request, std::string_view member, const Steps& steps, int total) {
    for (const auto& step : steps)
        if (step.score <= total) outing.player.ask(request, one(member, step.score));
}

// --- the world --------------------------------------------------------------------------------------------

void holdPoints(Outing& outing) {
    outing.player.ask(MSG_ID::WS_WorldRes_GainAll_Req);
    for (const auto& place : g_WorldNodeTable.records())
        if (!isOpen(worldOf(outing), place.id))
            outing.player.ask(MSG_ID::WS_World_Unlock_Req, one("NodeId", place.id));
    // The loop walks a copy, since a fight or a refresh may replace the state that owns the list
    // and leave the iterators dangling.
    for (const WorldInfo::ViewNode& seen : std::vector(worldOf(outing).ViewNodeList)) {
        const Value place = one("NodeId", seen.NodeId);
        const auto course =
            outing.fight(MSG_ID::WS_WorldRes_FightStart_Req, MSG_ID::WS_WorldRes_FightResult_Req, place,
                         {.combatType = COMBAT_TYPE_OCCUPY_PLAYER});
        // Tomorrow somebody else defends it.
        if (course && !course->isWon()) outing.player.ask(MSG_ID::WS_WorldRes_Refresh_Req, place);
    }
    // Read again after all the fights, so that places won just now are counted.
    outing.reach(static_cast<double>(worldOf(outing).HoldNodeList.size()));
}

/// Clears the blank places, so that others can come there.
void robCaravans(Outing& outing) {
    ModelPlayer& player = outing.player;
    for (const int place : std::vector(worldOf(outing).SpecialList))
        player.ask(MSG_ID::WS_WorldSpe_Open_Req, one("NodeId", place));
    // Copied as a whole, and only after the places were opened, so that it holds what the opening
    // has shown. Everything below works from this snapshot and doesn't see what its own requests
    // change.
    const WorldInfo found = worldOf(outing);
    for (const WorldInfo::HorseCar& caravan : found.HorseCarList) {
        const Value place = one("NodeId", caravan.NodeId);
        // The outcome is not looked at: the place is given up after a win, a loss and a refused
        // fight alike.
        outing.fight(MSG_ID::WS_WorldSpe_HCFightStart_Req, MSG_ID::WS_WorldSpe_HCFightResult_Req, place,
                     {.combatType = COMBAT_TYPE_RANDROB});
        player.ask(MSG_ID::WS_WorldSpe_HCGiveUp_Req, place);
    }
    for (const auto& game : found.FaceList) {
        const Value place = one("NodeId", game.NodeId);
        for (const int hand : {1, 2})
            player.ask(MSG_ID::WS_WorldSpe_FaceStart_Req, Value(place).set("Face", hand));
        player.ask(MSG_ID::WS_WorldSpe_FaceEnd_Req, place);
    }
    // The bribes after this loop go on until one is refused, so only the server's refusal ends
    // them.
    for (const auto& box : found.AwardBoxList)
        player.ask(MSG_ID::WS_WorldSpe_AwardBox_Req, one("NodeId", box.NodeId));
    while (player.ask(MSG_ID::WS_WorldSpe_BgzBribe_Req, one("NodeId", found.BgzInfo.NodeId))) continue;
}

/// Teams of five, the strongest first. Where one is refused, the weaker ones would be, too.
void sendTeams(Outing& outing) {
    // Finished teams are claimed before new ones are sent. Index counts from 1 and runs from the
    // last team down, so that a team that leaves the list can't shift those still to be asked for.
    for (const WorldInfo::TaskNode& task : std::vector(worldOf(outing).TaskList))
        for (int team = static_cast<int>(task.TeamList.size()); team > 0; --team)
            outing.player.ask(MSG_ID::WS_WorldTask_Gain_Req,
                              Value::record({{"NodeId", task.NodeId}, {"Index", team}}));
    std::vector<std::pair<double, int>> heroes;
    for (const HeroEntry& hero : outing.player.role().game.HeroList)
        heroes.emplace_back(hero.HeroBaseInfo.FV, hero.id());
    // Ascending, so the strongest stand at the back, where a team that was sent can be cut off by
    // shrinking the vector.
    std::ranges::sort(heroes);
    int teams = 0;
    for (const WorldInfo::TaskNode& task : std::vector(worldOf(outing).TaskList)) {
        // With 12 heroes and five to a team, two teams can go and the two weakest heroes stay at
        // home.
        while (heroes.size() >= kMostTaskHeroes) {
            std::vector<int> team;
            for (const auto& [strength, hero] :
                 heroes | std::views::reverse | std::views::take(kMostTaskHeroes))
                team.push_back(hero);
            const Value terms =
                Value::record({{"NodeId", task.NodeId}, {"HeroList", toValue(team)}, {"Count", 0}});
            // Leaves only the inner loop: the same team is offered to the next task, as its heroes
            // are removed only once a request was accepted.
            if (!outing.player.ask(MSG_ID::WS_WorldTask_Start_Req, terms)) break;
            heroes.resize(heroes.size() - kMostTaskHeroes);
            ++teams;
        }
    }
    outing.reach(teams);
}

// --- the trials -------------------------------------------------------------------------------------------

int hardestWon(Role& role, int trial) {
    // Counts up from degree 1 to the first one without stars. Stars of 3, 3, 0 give 2, and no
    // stars at the first degree give 0.
    int degree = 0;
    while (trialStars(trialOf(role, trial), degree + 1) > 0) ++degree;
    return degree;
}

/// The next degree first, and what was won before with what is left of the day.
template <int trial>
void passTrial(Outing& outing) {
    // Gives back the course of the fight, or nothing if it was refused. The caller needs the
    // difference, because a refused fight leaves the round open for another one.
    const auto fight = [&](int degree) {
        // Looked up before the fight, which may change the stars. It decides only how the fight is
        // noted.
        const bool isKnown = trialStars(trialOf(outing.player.role(), trial), degree) == kFullStars;
        outing.note(isKnown ? fmt::format("trial {} again", trial)
                            : fmt::format("trial {}, degree {}", trial, degree));
        const auto course =
            outing.fight(MSG_ID::WS_Trial_FightStart_Req, MSG_ID::WS_Trial_FightResult_Req,
                         Value::record({{"TrialType", trial}, {"Level", degree}}),
                         {.combatType = COMBAT_TYPE_TRIAL, .trialType = static_cast<ETrialType>(trial)});
        if (course) outing.reach(trialStars(trialOf(outing.player.role(), trial), degree));
        return course;
    };
    // Stays true only while each new degree is won. After a loss or a refusal no harder degree is
    // tried that day.
    bool goesOn = true;
    for (int times = 0; times < g_HeroTrialBaseTable.getOrEmpty(trial).openTimesEveryDay; ++times) {
        // With four degrees won, the fifth is tried. If it is refused, the fourth is fought in the
        // same round; if it is lost, this round is spent and the later ones go to the fourth.
        const int won = hardestWon(outing.player.role(), trial);
        const auto course = goesOn ? fight(won + 1) : std::nullopt;
        goesOn = course && course->isWon();
        // Three stars open the next one.
        if (!course && won > 0) fight(won);
    }
}

// --- the tower --------------------------------------------------------------------------------------------

void sweepTower(Outing& outing) {
    if (!outing.player.ask(MSG_ID::WS_Pata_StartSaoDang_Req)) return;
    // Each round turns cards until no further one is granted, then asks for the next layer. If
    // that is refused while the mode is still SaoDang, the function returns, as the loop would
    // otherwise never end.
    while (towerOf(outing).BaseInfo.Mode == EPataStateType::SaoDang) {
        do
            outing.player.ask(
                MSG_ID::WS_Pata_SaoDangTurnBrand_Req,
                Value::record(
                    {{"Layer", towerOf(outing).SaoDangInfo.SaoDangInfo.TurnBrandInfo.Layer}, {"Index", 1}}));
        while (outing.player.ask(MSG_ID::WS_Pata_SaoDangTurnBrandNext_Req));
        if (!outing.player.ask(MSG_ID::WS_Pata_SaoDangNext_Req)) return;
    }
}

/// Whether the layer is done.
bool passLayer(Outing& outing, int layer) {
    // An award layer takes the first card and then counts as done in the next check, whether or
    // not the request was accepted.
    if (g_PataLayerBaseTable.typeOf(layer) == EPataLayerType::Award)
        outing.player.ask(MSG_ID::WS_Pata_GetAward_Req, one("BrandIndex", 1));
    if (g_PataLayerBaseTable.typeOf(layer) != EPataLayerType::Fight) return true;
    for (int tries = 0; tries < kTries; ++tries) {
        const auto course = outing.fight(MSG_ID::WS_Pata_FightStart_Req, MSG_ID::WS_Pata_FightResult_Req,
                                         one("Layer", layer), {.combatType = COMBAT_TYPE_PATA});
        // A refused fight counts as done, too. The climb then asks for the next layer, and a
        // refusal there ends it.
        if (!course || course->isWon()) return true;
    }
    return false;
}

void climbTower(Outing& outing) {
    sweepTower(outing);
    // A function and not a value, because the layer has to be read after passLayer and again after
    // each step up.
    const auto layer = [&] { return towerOf(outing).BaseInfo.Layer; };
    while (passLayer(outing, layer()) &&
           outing.player.ask(MSG_ID::WS_Pata_NextLayer_Req, one("Layer", layer())))
        continue;
    // Claimed after the climb, so that the total includes what it has just earned.
    claimScores(outing, MSG_ID::WS_Pata_GetScoreAward_Req, "AwardScore", g_PataScoreAwardTable.records(),
                towerOf(outing).BaseInfo.TotalScore);
    // One less than the stored layer: with BestLayer at 8, it tells 7.
    outing.reach(towerOf(outing).BaseInfo.BestLayer - 1);
}

// --- the expedition ---------------------------------------------------------------------------------------

void goOnExpedition(Outing& outing) {
    // Only losses count towards the limit. Wins go on until the expedition is done or a fight is
    // refused.
    for (int lost = 0; lost < kTries && !expeditionOf(outing).isDone();) {
        const auto course =
            outing.fight(MSG_ID::WS_Bgz_FightStart_Req, MSG_ID::WS_Bgz_FightResult_Req,
                         one("Index", expeditionOf(outing).CurLevel), {.combatType = COMBAT_TYPE_YUANZHENG});
        if (!course) break;
        lost += !course->isWon();
        // Asked for after each fight, a lost one included; the answer isn't needed.
        outing.player.ask(MSG_ID::WS_Bgz_GetAward_Req);
    }
    claimScores(outing, MSG_ID::WS_Bgz_GetScoreAward_Req, "Score", g_BgzScoreAwardTable.records(),
                expeditionOf(outing).TotalScore);
    outing.reach(expeditionOf(outing).CurLevel - 1);
}

}  // namespace

const std::vector<Mode>& modesAlone() {
    // Built on the first call and kept until the program ends, so the reference may be held. The
    // trial's number is a template argument because an entry takes a function of the Outing alone.
    static const std::vector<Mode> modes = {
        {"resource points", 10, holdPoints}, {"caravans", 10, robCaravans},
        {"world tasks", 10, sendTeams},      {"trial 1", 10, passTrial<1>, true},
        {"trial 2", 10, passTrial<2>, true}, {"trial 3", 10, passTrial<3>},
        {"trial 4", 10, passTrial<4>, true}, {"trial 5", 10, passTrial<5>, true},
        {"expedition", 21, goOnExpedition},  {"tower", 26, climbTower, true},
    };
    return modes;
}
