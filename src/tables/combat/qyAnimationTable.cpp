#include "tables/combat/qyAnimationTable.h"

void qyAnimationTable::afterLoad() {
    for (const auto& row : records()) durations_[row.avatarId][row.sequence] = row.duration;
}

double qyAnimationTable::getAnimDuration(int avatarId, std::string_view sequence) const {
    for (const int avatar : {avatarId, 0}) {
        const auto sequences = durations_.find(avatar);
        if (sequences == durations_.end()) continue;
        const auto duration = sequences->second.find(sequence);
        if (duration != sequences->second.end()) return duration->second;
    }
    return 0;
}
