#pragma once
#include "gamebase/data/CsvTable.h"
#include "gamecore/table/HeroEnums.h"

/// Team attributes, formations, world yields and the formation's support slots. A bonus at a level is its
/// base plus growth times level.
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
    /// An EAttrType for team techs and formations, an EParterAttrType for support slots, 0 for none.
    std::array<int, 2> attrType{};
    std::array<double, 2> attrBase{};
    std::array<double, 2> attrGrowth{};
    int upgradeId = 0;

    bool isFormation() const { return type == ETechType::Formation; }
    double bonusAt(std::size_t bonus, int level) const { return attrBase[bonus] + attrGrowth[bonus] * level; }
};

class qyTechTable final : public KeyedTable<qyTechRecord, &qyTechRecord::id> {
public:
    int getUnlockLevel(int id) const;
    /// A formation's bonuses in words.
    std::string getFormationPropertyDesc(int id, int level) const;
    const qyTechRecord* getParterTechRecord(EParterAttrType slot) const;

private:
    Columns<qyTechRecord> columns() const override;
};
inline qyTechTable g_TechTable;
