#pragma once
#include "gamebase/data/CsvTable.h"
#include "gamecore/table/HeroEnums.h"

/// A hall of up to five heroes, one for each position.
struct qyHeroSoulHallRecord {
    int id = 0;
    LocText name;
    ECountryType country{};
    int openLevel = 0;
    /// 0 for a position without a hero.
    std::array<int, 5> heroId{};

    int num() const {
        return static_cast<int>(std::ranges::count_if(heroId, [](int hero) { return hero > 0; }));
    }
};

class qyHeroSoulHallTable final : public KeyedTable<qyHeroSoulHallRecord, &qyHeroSoulHallRecord::id> {
public:
    /// The hero at a position 1 to 5, 0 for none.
    int getHeroID(int hallId, int position) const;
    /// A country's halls in the order in which they open.
    std::vector<const qyHeroSoulHallRecord*> getHeroSoulHallList(ECountryType country) const;
    int getMinForceId() const;
    int getMaxForceId() const;

private:
    Columns<qyHeroSoulHallRecord> columns() const override;
    void afterLoad() override;
};
inline qyHeroSoulHallTable g_HeroSoulHallTable;
