#pragma once
#include "base/data/CsvTable.h"
#include "tables/hero/HeroEnums.h"

/// A frame around player portraits.
struct qyHeadBorderRecord {
    int borderId = 0;
    LocText name;
    int sortId = 0;
    EItemQuality quality{};
    /// Whether the player activates it; else it comes by itself.
    bool active = false;
    LocText desc;
};

class qyHeadBorderTable final : public KeyedTable<&qyHeadBorderRecord::borderId> {
public:
    /// How a border shows. Border 0, and any without a row, is the plain one.
    struct Shown {
        std::string path;
        std::string name;
        EItemQuality quality = EItemQuality::White;
        std::string desc;
        bool active = false;
    };
    Shown getHeadBorderPath(int borderId) const;

private:
    void afterLoad() override;
};
extern qyHeadBorderTable g_HeadBorderTable;
