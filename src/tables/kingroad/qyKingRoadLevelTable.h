#pragma once
#include "base/data/CsvTable.h"
#include "tables/common/Award.h"

/// What a level of the king road brings everybody, and on top of it whoever walks the king's track.
struct qyKingRoadLevelRecord {
    int level = 0;
    std::vector<Award> awardLow, awardHigh;
};

/// Its records stand in the order of their levels.
class qyKingRoadLevelTable final : public KeyedTable<&qyKingRoadLevelRecord::level> {
public:
    int maxLevel() const { return highest(&Record::level); }
    /// All awards of all levels.
    std::vector<Award> getAwardList() const {
        std::vector<Award> all;
        for (const Record& level : records()) {
            all.insert(all.end(), level.awardLow.begin(), level.awardLow.end());
            all.insert(all.end(), level.awardHigh.begin(), level.awardHigh.end());
        }
        return all;
    }

private:
    void afterLoad() override { sortRecords(&Record::level); }
};
extern qyKingRoadLevelTable g_KingRoadLevelTable;
