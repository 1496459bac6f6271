#pragma once
#include "base/data/CsvTable.h"
#include "tables/campaign/CampaignEnums.h"
#include "tables/common/Award.h"

/// A star box of a chapter.
struct qyForceStarAwardRecord {
    int forceId = 0;
    struct Mode {
        /// The star total that opens it.
        int stars = 0;
        std::vector<Award> awards;
    };
    /// By difficulty, normal first.
    Columns<Mode, 3> modes;
};

class qyForceStarAwardTable final : public ListTable<qyForceStarAwardRecord> {
public:
    /// The awards of the box that opens at that star total; none for any other total.
    std::vector<Award> getRecord(ELevelType levelType, int forceId, int starCount) const;
};
extern qyForceStarAwardTable g_ForceStarAwardTable;
