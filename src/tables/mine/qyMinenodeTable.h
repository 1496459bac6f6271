#pragma once
#include "base/data/CsvTable.h"
#include "tables/common/Award.h"

/// A point of the mines' map.
struct qyMinenodeRecord {
    int id = 0;
    LocText name;
    /// Its row and column, each from -2 to 2.
    std::vector<int> pixel;
    /// What an hour gives.
    Award resOut;
    /// So much its store holds.
    int maxOut = 0;
    std::vector<Award> awardList;
    std::string icon;
    LocText desc;

    int row() const { return pixel.size() == 2 ? pixel[0] : 0; }
    int column() const { return pixel.size() == 2 ? pixel[1] : 0; }
    /// What gathers in so many seconds.
    double gatheredIn(double seconds) const {
        return std::clamp(seconds / 3600 * resOut.awardCount, 0.0, static_cast<double>(maxOut));
    }
};
using qyMinenodeTable = KeyedTable<&qyMinenodeRecord::id>;
extern qyMinenodeTable g_MinenodeTable;
