#pragma once
#include "gamebase/data/CsvTable.h"
#include "gamecore/table/Award.h"

/// A star box of a chapter: the star total that opens it and its awards, by difficulty.
struct qyForceStarAwardRecord {
    int forceId = 0;
    std::array<int, 3> stars{};
    std::array<std::vector<Award>, 3> awards;
};

class qyForceStarAwardTable final : public ListTable<qyForceStarAwardRecord> {
public:
    /// The awards of the box that opens at that star total; none for any other total.
    std::vector<Award> getRecord(ELevelType levelType, int forceId, int starCount) const;

private:
    Columns<qyForceStarAwardRecord> columns() const override;
};
inline qyForceStarAwardTable g_ForceStarAwardTable;
