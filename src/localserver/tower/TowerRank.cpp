#include "localserver/rank/Ranking.h"
#include "localserver/tower/Climb.h"

namespace {

/// The others have come one layer higher with every level.
const Rankings climbers{
    {ERankType::PataLevel,
     [](const Role& role) { return static_cast<double>(kTower.of(role).BaseInfo.BestLayer); },
     [](const GameData& other) { return static_cast<double>(other.BaseInfo.Level); }}};

}  // namespace
