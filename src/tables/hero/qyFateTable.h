#pragma once
#include "base/data/CsvTable.h"
#include "tables/hero/HeroEnums.h"

/// A bond that raises one of a hero's attributes, with other heroes or with a piece of equipment.
struct qyFateRecord {
    int id = 0;
    /// The hero that has the bond.
    int templateId = 0;
    EFateType fateType{};
    int unlockLvl = 0;
    int changeGold = 0;
    /// The heroes that the player must own, or the equipment of which the hero must wear one.
    std::vector<int> fateCondition;
    EAttrType fateAttr{};
    double growthPercent = 0;
    double growthValue = 0;
};

class qyFateTable final : public KeyedTable<&qyFateRecord::id> {
public:
    /// A hero's bonds in the order of loading.
    List getRecordTemplateId(int heroId) const { return having(&Record::templateId, heroId); }
    /// Its bonds of one type by the level that unlocks them, the highest id first.
    List getHeroFateRecord(int heroId, EFateType type) const;
    /// Up to thirteen heroes whose bonds name a hero or a piece of equipment.
    std::string getFateName(int templateId) const;
    bool isFateEquip(int templateId) const;
};
extern qyFateTable g_FateTable;
