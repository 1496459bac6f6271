#pragma once
#include "battle/BattleOptions.h"

class qyCombatData;

/// What the rules must know of a battle beside its record.
BattleOptions optionsFor(const qyCombatData& data);
