#pragma once
#include "localserver/legionwar/LegionWar.h"

/// Somebody who takes part in the war: one of the cast or the player.
struct WarFighter {
    const GameData* game = nullptr;
    std::string LegionName;
    int ForceId = 0;
    /// Merit.
    int DKP = 0;
};

/// Everybody, the player too if their legion has a side.
std::vector<WarFighter> warFighters(const Role& role);
/// Those of a force, the highest merit first.
std::vector<WarFighter> rankedFighters(const Role& role, int forceId);
/// The point where somebody is; 0 on the way.
int whereIs(const Role& role, const LegionWar& war, const WarFighter& fighter);
std::vector<WarFighter> fightersAt(const Role& role, int pointId);

/// The side that a legion takes when nobody tells it another.
int usualSide(int legionId);
/// The legions of a force with their merit, `LegionDKP`, the highest first.
std::vector<WarLegion> rankedLegions(const Role& role, int forceId);
