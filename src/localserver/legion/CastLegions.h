#pragma once
#include "protocol/records/GameData.h"

/// A legion that some of the cast have founded.
struct CastLegion {
    int iconId;
    std::string_view name;
};

/// Null for who belongs to none.
const CastLegion* legionOf(const GameData& other);
/// All of them, the strongest first, as the ranking tells them.
Value legionRanking();
