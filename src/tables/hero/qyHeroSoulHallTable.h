#pragma once
#include "base/data/CsvTable.h"
#include "tables/hero/HeroEnums.h"

/// A hall of up to five heroes, one for each position.
struct qyHeroSoulHallRecord {
    int id = 0;
    LocText name;
    ECountryType country{};
    int openLevel = 0;
    /// 0 for a position without a hero.
    Columns<int, 5> heroId;

    int num() const {
        return static_cast<int>(std::ranges::count_if(heroId, [](int hero) { return hero > 0; }));
    }
};

class qyHeroSoulHallTable final : public KeyedTable<&qyHeroSoulHallRecord::id> {
public:
    /// The hero at a position 1 to 5, 0 for none.
    int getHeroID(int hallId, int position) const { return getOrEmpty(hallId).heroId.number(position); }
    /// A country's halls in the order in which they open.
    List getHeroSoulHallList(ECountryType country) const { return having(&Record::country, country); }
    int getMinForceId() const {
        return records_.empty() ? 0 : std::ranges::min_element(records_, {}, &Record::id)->id;
    }
    int getMaxForceId() const { return highest(&Record::id); }

private:
    void afterLoad() override;
};
extern qyHeroSoulHallTable g_HeroSoulHallTable;
