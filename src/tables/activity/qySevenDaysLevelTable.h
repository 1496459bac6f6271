#pragma once
#include "base/data/CsvTable.h"
#include "tables/common/Award.h"

/// A level of the seven days' event.
struct qySevenDaysLevelRecord {
    int level = 0;
    /// For everybody, and for those who bought the event.
    std::vector<Award> awardLow;
    std::vector<Award> awardHigh;
    /// Fragments of the event's hero, on top of the high award.
    int actAward = 0;

    /// All that buyers get, with the fragments of that hero.
    std::vector<Award> highWith(int heroId) const {
        std::vector<Award> awards = awardHigh;
        if (actAward > 0 && heroId > 0) awards.push_back({ECommonAwardType::HeroFrag, heroId, actAward});
        return awards;
    }
};

/// Its records stand in the order of their levels.
class qySevenDaysLevelTable final : public KeyedTable<&qySevenDaysLevelRecord::level> {
public:
    int maxLevel() const { return highest(&Record::level); }
    /// All awards of all levels; without a hero none of the fragments.
    std::vector<Award> getAwardList(int heroId = 0) const {
        std::vector<Award> all;
        for (const Record& level : records()) {
            all.insert(all.end(), level.awardLow.begin(), level.awardLow.end());
            const std::vector<Award> high = level.highWith(heroId);
            all.insert(all.end(), high.begin(), high.end());
        }
        return all;
    }

private:
    void afterLoad() override { sortRecords(&Record::level); }
};
extern qySevenDaysLevelTable g_SevenDaysLevelTable;
