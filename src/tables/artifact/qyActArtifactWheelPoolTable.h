#pragma once
#include "base/data/CsvTable.h"
#include "tables/common/Award.h"

/// A thing that a slot of the artifact wheel may hold.
struct qyActArtifactWheelPoolRecord {
    /// The slot, from 1.
    int index = 0;
    Award award;
    int weight = 0;
};

class qyActArtifactWheelPoolTable final : public ListTable<qyActArtifactWheelPoolRecord> {
public:
    /// 0 for what the slot never holds.
    int getWeight(int index, const Award& award) const {
        const auto found = std::ranges::find_if(
            records(), [&](const Record& row) { return row.index == index && row.award == award; });
        return found == records().end() ? 0 : found->weight;
    }
};
extern qyActArtifactWheelPoolTable g_ActArtifactWheelPoolTable;
