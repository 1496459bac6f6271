#pragma once
#include "base/data/Described.h"

/// The player's saved line-up.
struct FormationInfo {
    /// The shape that the fighters stand in, 0 for none.
    int TechId = 0;
    /// Hero template ids: nine cells of the grid, then three partners.
    std::vector<int> Layout;
    double FV = 0;
    double BestFV = 0;
};
BOOST_DESCRIBE_STRUCT(FormationInfo, (), (TechId, Layout, FV, BestFV))
