#pragma once
#include "base/data/CsvTable.h"

/// How long a look plays a sequence, in seconds. Battles go by these times, never by a loaded skeleton, so
/// that they end alike wherever they run.
struct qyAnimationRecord {
    /// 0 for every look without a row of its own.
    int avatarId = 0;
    std::string sequence;
    double duration = 0;
};

class qyAnimationTable final : public ListTable<qyAnimationRecord> {
public:
    /// 0 for a sequence that isn't measured.
    double getAnimDuration(int avatarId, std::string_view sequence) const;

private:
    void afterLoad() override;

    boost::unordered_flat_map<int, std::vector<std::pair<std::string, double>>> durations_;
};
extern qyAnimationTable g_AnimationTable;
