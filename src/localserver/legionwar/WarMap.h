#pragma once
#include "localserver/legionwar/LegionWar.h"
#include "tables/legionwar/LegionWarSettings.h"

/// The points as the war begins.
std::vector<LegionWar::Point> firstPoints();
/// Lets the forces take points from each other, and score with them, until then or until one has won.
void advanceMap(Role& role, std::int64_t until);

/// The factor by which a crowd changes the pace of something.
double crowdFactor(const std::vector<LegionWarSettings::Pace>& paces, int crowd);

// As the client is told.
LegionWarMapInfo warMap(const Role& role);
/// Nothing for a point that doesn't exist.
std::optional<WarPointTips> warPointTips(const Role& role, int pointId);
/// Of the point where the player is.
LegionWarPointDetail warPointDetail(const Role& role);
/// Adds the player's state and their point to the answer of a fight.
Value withWarDetails(const Role& role, Value answer);
/// Adds to that what has a file of its own.
using OnWarPointDetail = Hook<struct WarPointDetailMoment, const Role&, LegionWarPointDetail&>;
/// The same for the map.
using OnWarMap = Hook<struct WarMapMoment, const Role&, LegionWarMapInfo&>;
