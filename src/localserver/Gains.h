#pragma once
#include "localserver/Role.h"
#include "tables/common/Award.h"

/// Gives the player awards, whatever they are.
void giveAwards(Role& role, const std::vector<Award>& awards);
/// As awards travel in answers.
Value awardList(const std::vector<Award>& awards);

/// Experience that may raise the player's level; each new level brings stamina.
void addRoleExp(Role& role, int exp);
