#pragma once
#include "base/data/Described.h"
#include "tables/common/Award.h"

/// The claw machine.
struct DollsInfo {
    std::vector<Award> ItemList;
    /// The grabs that are paid for.
    int DollsCount = 0;
};
BOOST_DESCRIBE_STRUCT(DollsInfo, (), (ItemList, DollsCount))
