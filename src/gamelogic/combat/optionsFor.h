#pragma once
#include "base/data/Value.h"
#include "battle/BattleOptions.h"

class qyCombatData;

/// What the rules must know of a battle beside its record.
BattleOptions optionsFor(const qyCombatData& data);

/// A big boss goes on from where the server last saw it: whole where the server
/// hasn't told.
double percentLeft(const Value& told);
