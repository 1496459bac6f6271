#pragma once
#include "base/data/CsvTable.h"

/// The highest player level.
constexpr int MAX_ROLE_LEVEL = 110;

/// What a player level takes, and the stamina that reaching the next one gives.
struct qyPlayerUpgradeRecord {
    int lvl = 0;
    int exp = 0;
    int tili = 0;
};

class qyPlayerUpgradeTable final : public KeyedTable<&qyPlayerUpgradeRecord::lvl> {
public:
    /// The number of rows.
    int maxLevel() const { return static_cast<int>(records().size()); }
    int getExpNeed(int level) const { return getOrEmpty(level).exp; }
    int getLevelAward(int level) const { return getOrEmpty(level).tili; }
};
extern qyPlayerUpgradeTable g_PlayerUpgradeTable;
