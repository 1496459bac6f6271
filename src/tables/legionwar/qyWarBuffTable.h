#pragma once
#include "base/data/CsvTable.h"

/// What a killed boss of the war's map brings to a whole force.
struct qyWarBuffRecord {
    int buffid = 0;
    LocText desc;
    /// The share by which its subject grows or shrinks.
    double addition = 0;
    /// Minutes.
    int expire = 0;
};

using qyWarBuffTable = KeyedTable<&qyWarBuffRecord::buffid>;
extern qyWarBuffTable g_WarBuffTable;
