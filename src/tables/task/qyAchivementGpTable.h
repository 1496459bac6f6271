#pragma once
#include "base/data/CsvTable.h"

/// An achievement at the store that sells the game.
struct qyAchivementGpRecord {
    int id = 0;
    /// As the store numbers it in the game's listing.
    std::string achiveid;
    /// The count that earns it.
    int value = 0;
    /// Whether the store counts the steps.
    bool bstep = false;
    /// What is counted: days of play, chapters won, draws in the tavern, the player's level, heroes.
    int type = 0;
};
extern KeyedTable<&qyAchivementGpRecord::id> g_AchivementGpTable;
