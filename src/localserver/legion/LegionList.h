#pragma once
#include "localserver/Role.h"

/// All legions of the server, the strongest first, the player's own as it is now: `Rank`, name, level,
/// members, who may join, and the leader.
Value listLegions(const Role& role);
bool isLegionNameFree(const Role& role, std::string_view name);
