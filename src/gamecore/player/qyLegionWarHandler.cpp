/*
 * Reads the war's state and times from the game data on every call, so newly stored ones count at
 * once.
 */
#include "gamecore/player/qyLegionWarHandler.h"

#include "gamecore/GameData.h"
#include "gamecore/player/ActivityRecords.h"

namespace {

using enum ELegionWarState;

const Value& war() { return g_GameData["LegionWarBaseInfo"]; }

// EndWar shares its end with Fighting, so its time left is 0 once the fighting is over.
const std::map<ELegionWarState, std::string_view> kEnds = {
    {Unopen, "ApplyStartTm"},    {Normal, "ApplyStartTm"}, {Apply, "ApplyEndTm"},
    {BeforeWar, "FightStartTm"}, {Fighting, "FightEndTm"}, {EndWar, "FightEndTm"},
};

}  // namespace

ELegionWarState qyLegionWarHandler::getState() const { return ELegionWarState{war()["State"].integer()}; }

bool qyLegionWarHandler::hasApplied() const { return war()["ApplyForceId"].truth(); }

double qyLegionWarHandler::getTimeLeftByState(ELegionWarState state) const {
    const auto end = kEnds.find(state);
    // A state without an entry gives 0. For an end of 1000, a time of 940 gives 60 and 1010 gives
    // 0.
    return end == kEnds.end() ? 0 : std::max(war()[end->second].number() - serverNow(), 0.0);
}

bool qyLegionWarHandler::hasNotifyLegionWar() const {
    return (getState() == Apply && !hasApplied()) || (getState() == Fighting && !firstFight);
}
