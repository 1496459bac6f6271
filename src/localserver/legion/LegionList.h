#pragma once
#include "localserver/Role.h"
#include "protocol/records/LegionPeople.h"

/// All legions of the server, the strongest first, the player's own as it is now.
std::vector<ListedLegion> listLegions(const Role& role);
bool isLegionNameFree(const Role& role, std::string_view name);
