/*
 * Describes an office row and the table that finds it by officeId, shared by the program as
 * g_OfficeTable. The getters return copies, so callers can keep or change what they receive.
 */
#pragma once
#include "gamebase/data/CsvTable.h"
#include "gamecore/table/Award.h"
#include "gamecore/table/HeroEnums.h"

/// A title earned in the cross-server seasons.
struct qyOfficeRecord {
    /// 1000 plus the rank, 1001 being the lowest.
    int officeId = 0;
    // Localized text; getOfficeName hands out its text member.
    LocText name;
    EItemQuality quality{};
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

// Being keyed by officeId, the getters expect the full id, such as 1001, and not the bare rank 1.
class qyOfficeTable final : public KeyedTable<qyOfficeRecord, &qyOfficeRecord::officeId> {
public:
    // 0 when no rows are loaded.
    int getMaxLevel() const;
    std::string getDisplayNumber(int officeId) const;
    EItemQuality getQuality(int officeId) const;
    std::string getOfficeName(int officeId) const;
    std::vector<Award> getDailyAwardByOfficeId(int officeId) const;

private:
    Columns<qyOfficeRecord> columns() const override;
    // getMaxLevel depends on the order made here, so a change to the sort changes its answer.
    void afterLoad() override;
};
inline qyOfficeTable g_OfficeTable;
