#pragma once
#include "protocol/records/WorldInfo.h"

struct TechEntry;
struct qyWorldNodeRecord;

// What things cost on the world map, and what they bring. The screens promise by these rules, and the server
// keeps to them.

/// What a resource point yields in an hour for a player of these techs.
double yieldOf(const qyWorldNodeRecord& node, const std::vector<TechEntry>& techs);

/// The most heroes that go on a task together.
constexpr std::size_t kMostTaskHeroes = 5;

// A team's award may be doubled: for diamonds, the chance of that is raised step by step.
int mostTaskRaises();
/// The diamonds of so many raises together.
int priceOfTaskRaises(int raises);
/// In percent.
constexpr int chanceOfDoubleAward(int raises) { return raises * 10; }

/// What the next one costs who may know the way to the tombs, and how likely he talks.
struct Bribe {
    int food = 0;
    int hitRate = 0;
};
Bribe nextBribe(const WorldInfo::BgzClue& clue);
