#pragma once
#include "base/data/CsvTable.h"

/// A place on the ladder and the office that comes with it.
struct qyLadderRecord {
    int rank = 0;
    int officeId = 0;
    std::string rem;
};

using qyLadderTable = KeyedTable<&qyLadderRecord::rank>;
extern qyLadderTable g_LadderTable;
