#pragma once
#include "base/data/CsvTable.h"
#include "tables/hero/HeroEnums.h"

/// The experience that a refine level takes, from green equipment to pink.
struct qyEquipCuilianUpgradeRecord {
    int lvl = 0;
    Columns<int, 7> exp;
};

class qyEquipCuilianUpgradeTable final : public KeyedTable<&qyEquipCuilianUpgradeRecord::lvl> {
public:
    /// Nothing for white equipment and for a level without a row.
    std::optional<int> getRecordbyQuality(int level, EItemQuality quality) const;

    struct Progress {
        int level = 0;
        int exp = 0;
        int levelExp = 0;

        bool operator==(const Progress&) const = default;
    };
    /// Where more experience brings a piece. Above the cap it stands at the cap with a full bar of the next
    /// level.
    Progress getCanUpgradeLevel(int level, int exp, int addExp, EItemQuality quality, int maxLevel) const;
};
extern qyEquipCuilianUpgradeTable g_EquipCuilianUpgradeTable;
