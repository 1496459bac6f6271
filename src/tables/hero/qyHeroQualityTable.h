#pragma once
#include "base/data/CsvTable.h"

/// A quality level shows as a colour and the count of levels above the colour's first.
struct qyHeroQualityRecord {
    int qualityLevel = 0;
    int quality = 0;
};

class qyHeroQualityTable final : public KeyedTable<&qyHeroQualityRecord::qualityLevel> {
public:
    struct Shown {
        int colour = 0;
        int plus = 0;

        bool operator==(const Shown&) const = default;
    };
    /// Colour 3 without a plus for a level without a row.
    Shown exchangeHeroQuality(int qualityLevel) const;
};
extern qyHeroQualityTable g_HeroQualityTable;
