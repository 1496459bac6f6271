/*
 * Holds the cross-server titles by officeId and answers questions about a single one. The getters
 * go through getOrEmpty, so callers need no null check for an office without a row.
 */
#pragma once
#include "base/data/CsvTable.h"
#include "tables/common/Award.h"
#include "tables/hero/HeroEnums.h"

/// A title earned in the cross-server seasons.
struct qyOfficeRecord {
    /// 1000 plus the rank, 1001 being the lowest.
    int officeId = 0;
    LocText name;
    EItemQuality quality = EItemQuality::White;
    std::vector<Award> dailyAward;
    std::vector<Award> bestAward;
    std::vector<Award> award;
    int initDanGrading = 0;
    int lvlRevise = 0;
    LocText desc;
    LocText conditionDesc;
    std::string ntf;
    /// The badge's short text.
    std::string displayNumber;
};

class qyOfficeTable final : public KeyedTable<&qyOfficeRecord::officeId> {
public:
    // Gives the highest officeId and not a rank: with ten ranks it is 1010, not 10.
    int getMaxLevel() const { return highest(&Record::officeId); }
    const std::string& getDisplayNumber(int officeId) const { return getOrEmpty(officeId).displayNumber; }
    // White for an office without a row, as the record's default says.
    EItemQuality getQuality(int officeId) const { return getOrEmpty(officeId).quality; }
    const std::string& getOfficeName(int officeId) const { return getOrEmpty(officeId).name; }
    const std::vector<Award>& getDailyAwardByOfficeId(int officeId) const {
        return getOrEmpty(officeId).dailyAward;
    }

private:
    // Puts the records in descending order of officeId, so code that walks them meets 1002 before
    // 1001.
    void afterLoad() override;
};
extern qyOfficeTable g_OfficeTable;
