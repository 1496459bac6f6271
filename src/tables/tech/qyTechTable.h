#pragma once
#include "base/data/CsvTable.h"
#include "tables/formation/FormationEnums.h"
#include "tables/hero/HeroEnums.h"
#include "tables/tech/TechEnums.h"

/// Team attributes, formations, world yields and the formation's support slots.
struct qyTechRecord {
    int id = 0;
    ETechType type{};
    LocText name;
    LocText history;
    LocText description;
    std::string iconPath;
    int unlockLvl = 0;
    int maxLvl = 0;
    /// Player levels between two levels of the tech.
    int upInterval = 0;
    struct Bonus {
        /// An EAttrType for team techs and formations, an EParterAttrType for support slots, 0 for none.
        int attrType = 0;
        double attrBase = 0;
        double attrGrowth = 0;

        double at(int level) const { return attrBase + attrGrowth * level; }
    };
    Columns<Bonus, 2> bonuses;
    int upgradeId = 0;

    bool isFormation() const { return type == ETechType::Formation; }
};

class qyTechTable final : public KeyedTable<&qyTechRecord::id> {
public:
    int getUnlockLevel(int id) const { return getOrEmpty(id).unlockLvl; }
    /// A formation's bonuses in words.
    std::string getFormationPropertyDesc(int id, int level) const;
    const qyTechRecord* getParterTechRecord(EParterAttrType slot) const;
};
extern qyTechTable g_TechTable;
