#pragma once
#include "localserver/Role.h"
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

/// How the player has fared in a ranking, and against which other people.
struct RankStanding {
    struct Rival {
        std::int64_t PlayerId = 0;
        double Reached = 0;
        std::int64_t Since = 0;
    };
    ERankType Type{};
    double Reached = 0;
    std::int64_t Since = 0;
    double ThisMorning = 0;
    /// The other people.
    std::vector<Rival> Rivals;
};
BOOST_DESCRIBE_STRUCT(RankStanding::Rival, (), (PlayerId, Reached, Since))
BOOST_DESCRIBE_STRUCT(RankStanding, (), (Type, Reached, Since, ThisMorning, Rivals))

RankStanding standingIn(Role& role, ERankType type);
/// How all stood at the end of that day.
RankStanding standingAtEndOf(std::int64_t day, Role& role, ERankType type);

/// A whole ranking as the client is told: `RankList`, and `SelfRankInfo` for a player who is in it. Nothing
/// for a type that nobody counts.
Value tellRanking(Role& role, ERankType type);
/// The same with the player as they stood at some time.
Value tellRanking(const Role& role, const RankStanding& standing);
