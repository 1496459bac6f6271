#pragma once
#include "base/data/CsvTable.h"

/// The defenders of a resource point on the world map.
struct qyWorldNpcRecord {
    struct Hero {
        /// 0 for an empty place.
        int templateId = 0;
        int formationIndex = 0;
        int boss = 0;
        int quality = 0;
    };
    int npcID = 0;
    Columns<Hero, 5> places;

    /// The defenders, without the empty places.
    std::vector<Hero> heroList() const {
        std::vector<Hero> heroes(places.begin(), places.end());
        std::erase_if(heroes, [](const Hero& hero) { return hero.templateId == 0; });
        return heroes;
    }
};

extern KeyedTable<&qyWorldNpcRecord::npcID> g_WorldNpcTable;
