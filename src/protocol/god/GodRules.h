#pragma once
#include "tables/common/Award.h"

// How battle treasures grow and what it costs. The screens promise by these rules, and the server keeps to
// them.

/// What makes the next attempt at a skill a sure one.
constexpr int kFullBlessing = 100;

/// The highest level that a player of that level may raise them to.
int godLevelCap(int playerLevel);
/// The experience that fills a level, and that of all levels below it.
double godExpOf(int level);
double godExpBelow(int level);
/// The level that so much experience reaches, counted from the first level on. What just fills a level
/// doesn't leave it.
int godLevelAt(double allExp, int cap);

double godPower(int level, int star);

/// Of the next star, and of an attempt at a skill's next level: materials, then gold.
std::vector<Award> godStarCosts(int star);
std::vector<Award> godSkillCosts(int skillLevel);
