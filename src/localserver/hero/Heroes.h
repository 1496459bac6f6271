#pragma once
#include "localserver/Role.h"

struct FormationShape;

/// The nine cells of the grid, then three partners.
constexpr std::size_t kLineUpSlots = 12;

/// A hero as a player gets it and as an enemy stands in the field; without an id when the tables lack it.
HeroEntry newHero(int templateId, int level);
/// One that has risen by so many qualities and stars, as far as it can; the skills of that quality are open.
HeroEntry grownHero(int templateId, int level, int qualities, int stars);
/// The highest quality that a player's hero can have at the level; troops and bosses have but one.
int qualityAt(int templateId, int level);
/// Opens the skills that the hero's quality allows.
void openSkills(HeroEntry& hero);
/// A hero of the player, to change in place; null for one that isn't owned. The server counts its attributes
/// anew by itself (Recount.h).
HeroEntry* ownedHero(Role& role, int templateId);

/// Experience for a hero of the player, whom it never outgrows. Answers by how many levels it rose.
int addHeroExp(Role& role, int templateId, double exp);

/// The heroes on the grid of the player's line-up, by slot from 1 to 9.
std::map<int, const HeroEntry*> fighters(const GameData& game);
/// Puts heroes of the game on the cells of a formation, and nobody else into the line-up.
void lineUp(GameData& game, const FormationShape& shape, const std::vector<int>& heroes);
/// A line-up is worth what its fighters are in battle. They stand in the formation whose cells they fill, which
/// counts from its first level on.
void recountLineUp(GameData& game);
