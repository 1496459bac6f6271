#pragma once
#include "localserver/Role.h"
#include "tables/activity/ActivityEnums.h"
#include "tables/common/Award.h"

/// Doubles what a victory brings while the operators have it so in that part of the game.
std::vector<Award> withDoubleDrops(const Role& role, EActDoubleDropType type, std::vector<Award> awards);
