/*
 * Groups the measured sequence times by avatar and looks them up with a fallback to the shared
 * rows of avatar 0.
 */
#include "tables/combat/qyAnimationTable.h"

void qyAnimationTable::afterLoad() {
    for (const auto& row : records()) durations_[row.avatarId].emplace_back(row.sequence, row.duration);
}

double qyAnimationTable::getAnimDuration(int avatarId, std::string_view sequence) const {
    // The fallback works for each sequence: an avatar with rows of its own still gets the time of
    // avatar 0 for a sequence that they lack.
    for (const int avatar : {avatarId, 0}) {
        const auto sequences = durations_.find(avatar);
        if (sequences == durations_.end()) continue;
        for (const auto& [name, duration] : sequences->second) {
            // If a sequence is listed twice for an avatar, the earlier row counts.
            if (name == sequence) return duration;
        }
    }
    return 0;
}
