#pragma once
#include "localserver/Role.h"
#include "localserver/combat/Rival.h"
#include "tables/combat/CombatEnums.h"

/// Keeps a battle against another player, as it was reported, so that the player can look at it again.
/// Answers its UUID. Of every kind the latest are kept.
std::string recordBattle(Role& role, EBattleType kind, const Rival& other, const Value& report);
/// So many of each kind.
constexpr std::size_t kBattlesKept = 20;
