#pragma once
#include "localserver/Role.h"
#include "protocol/records/BattleInfo.h"

/// Brings the fight values of a set and its artifacts in line with their levels and stars.
void recount(ArtifactSet& set);
/// Gives a wave the skills of its player's artifacts and sets.
void addArtifactBuffs(BattleInfo::Wave& wave, const GameData& game);
