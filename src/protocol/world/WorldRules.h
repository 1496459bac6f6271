#pragma once
#include "protocol/records/WorldInfo.h"
#include "tables/common/Award.h"

struct TechEntry;
struct qyWorldNodeRecord;
struct qyWorldTaskRecord;

// What things cost on the world map, and what they bring. The screens promise by these rules, and the server
// keeps to them.

/// What the god domains among a player's open places do for the places near them.
struct Blessing {
    /// Shares: what resource points yield on top, and what tasks ask for less.
    double yield = 0;
    double ease = 0;
};
Blessing blessingOf(const qyWorldNodeRecord& node, const std::vector<int>& openPlaces);

/// What a resource point yields in an hour for a player of these techs, who has opened these places.
double yieldOf(const qyWorldNodeRecord& node, const std::vector<TechEntry>& techs,
               const std::vector<int>& openPlaces);

/// The fight value that the heroes need together who go on the task of a place.
double strengthNeededAt(const qyWorldNodeRecord& node, const std::vector<int>& openPlaces);

/// The most heroes that go on a task together.
constexpr std::size_t kMostTaskHeroes = 5;

// A team's award may be doubled: for diamonds, the chance of that is raised step by step.
int mostTaskRaises();
/// Food for the way, and the diamonds of so many raises together.
std::vector<Award> priceOfTaskTeam(const qyWorldTaskRecord& task, int raises);
/// In percent.
constexpr int chanceOfDoubleAward(int raises) { return raises * 10; }

/// What the next one costs who may know the way to the tombs, and how likely he talks.
struct Bribe {
    int food = 0;
    int hitRate = 0;
};
Bribe nextBribe(const WorldInfo::BgzClue& clue);
