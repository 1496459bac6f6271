#pragma once
#include "localserver/rank/DayResults.h"
#include "platform/Registered.h"
#include "tables/rank/RankEnums.h"

/// What a ranking counts of people and of the cast. Stands in the file of the feature that it is about:
///
///     const Rankings climbers{{ERankType::PataLevel, layerOf, layerOfOther}};
///
/// Who has 0 isn't ranked.
struct Ranking {
    ERankType type;
    double (*own)(const Role& role);
    double (*other)(const GameData& player);
    /// What else a row tells of a player. Without it that is when they got so far.
    double (*extraOfOwn)(const Role& role) = nullptr;
    double (*extraOfOther)(const GameData& player) = nullptr;
};
using Rankings = platform::Registered<Ranking>;

/// A whole ranking at the end of a day, or as it is today, as the client is told: `RankList`, and
/// `SelfRankInfo` for a player who is in it. Nothing for a type that nobody counts.
Value tellRanking(const Role& role, ERankType type, std::int64_t day);
/// For what counts from a day on that is over.
void raiseRanking(Role& role, ERankType type, std::int64_t day, Reached more);
