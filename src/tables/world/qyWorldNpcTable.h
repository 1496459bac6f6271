#pragma once
#include "base/data/CsvTable.h"

/// The defenders of a resource point on the world map.
struct qyWorldNpcRecord {
    struct Hero {
        /// 0 for an empty place.
        int templateId = 0;
        int formationIndex = 0;
    };
    int npcID = 0;
    Columns<Hero, 5> heroList;
};

extern KeyedTable<&qyWorldNpcRecord::npcID> g_WorldNpcTable;
