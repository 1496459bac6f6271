#pragma once
#include "base/data/CsvTable.h"

/// A stage of the training of the main attributes. Its id is the hero's rarity plus its awakening.
struct qyHeroMainAttrUpgradeRecord {
    int id = 0;
    int lvl = 0;
    /// The cap of each attribute; the hero's own main attribute goes twice as far.
    int max = 0;
    /// The hero level that breaks through to the next stage, and the stones it takes.
    int unlockLvl = 0;
    int cost = 0;
    /// The gain of one basic training, and its stones.
    std::vector<int> itemRange;
    int itemCost = 0;
    /// The gain of one advanced training, and its diamonds.
    std::vector<int> diamondRange;
    int diamondCost = 0;
};

class qyHeroMainAttrUpgradeTable final
    : public KeyedTable<&qyHeroMainAttrUpgradeRecord::id, &qyHeroMainAttrUpgradeRecord::lvl> {
public:
    /// Stages below 1 read as 1.
    const qyHeroMainAttrUpgradeRecord* getRecord(int id, int stage) const;
    /// The highest stage that a hero of that level can reach, at most 100.
    int getMaxlvlCurrLevel(int id, int heroLevel) const;
};
extern qyHeroMainAttrUpgradeTable g_HeroMainAttrUpgradeTable;
