#pragma once
#include <vector>

/// How full a bar is on which boxes stand at equal distances, however far apart the counts that open them
/// are: each stretch fills as far as the way to its box has been gone.
inline double percentOfStretches(int count, const std::vector<int>& boxes) {
    if (boxes.empty()) return 0;
    const double stretch = 100.0 / static_cast<double>(boxes.size());
    double percent = 0;
    int reached = 0;
    for (const int box : boxes) {
        if (count < box) return percent + stretch * (count - reached) / (box - reached);
        percent += stretch;
        reached = box;
    }
    return 100;
}
