#pragma once
#include "protocol/records/GameData.h"

/// A legion that some of the cast have founded.
struct CastLegion {
    int id;
    int iconId;
    std::string_view name;
    std::string_view signature;
    /// Its leaders want to approve of who joins.
    bool asksFirst;
    /// Who may join.
    int lowestLevel;
};

const std::vector<CastLegion>& castLegions();
/// Null for who belongs to none.
const CastLegion* legionOf(const GameData& other);
/// Its members, the strongest first: the leader, two advisers and the others.
std::vector<const GameData*> membersOf(const CastLegion& legion);
int levelOf(const CastLegion& legion);
