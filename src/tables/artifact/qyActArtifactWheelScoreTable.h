#pragma once
#include "base/data/CsvTable.h"
#include "tables/common/Award.h"

/// A box beside the artifact wheel.
struct qyActArtifactWheelScoreRecord {
    /// The spins that open it.
    int score = 0;
    std::vector<Award> awardList;
};

/// The lowest box first.
class qyActArtifactWheelScoreTable final : public ListTable<qyActArtifactWheelScoreRecord> {
    void afterLoad() override { std::ranges::stable_sort(records_, {}, &Record::score); }
};
extern qyActArtifactWheelScoreTable g_ActArtifactWheelScoreTable;
