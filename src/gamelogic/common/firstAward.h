#pragma once
#include "tables/common/Award.h"

/// An empty one where there is none.
inline Award firstAward(const std::vector<Award>& awards) {
    return awards.empty() ? Award{} : awards.front();
}
