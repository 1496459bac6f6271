#pragma once
#include "base/data/CsvTable.h"
#include "tables/common/Award.h"
#include "tables/legionwar/LegionWarEnums.h"

/// A point of the war's map.
struct qyWarNodeRecord {
    int pointId = 0;
    LocText pointName;
    EWarPointType pointType{};
    std::vector<int> nearIdList;
    /// What a move to it takes.
    int actionPowerCost = 0;
    std::vector<Award> resAwardList;
    /// The share of it that is taken in a second, and the score that it gives in one.
    double occupySpeed = 0, scoreSpeed = 0;
    int icon = 0;
    int sceneId = 0;
    /// The force that holds it as the war begins, with its members spread at random; 0 for none.
    int randPlayer = 0;
    LocText desc;

    /// A road leads from one to the other.
    bool isNextTo(int otherId) const { return std::ranges::count(nearIdList, otherId) > 0; }
};

using qyWarMapPointTable = KeyedTable<&qyWarNodeRecord::pointId>;
extern qyWarMapPointTable g_WarMapPointTable;
