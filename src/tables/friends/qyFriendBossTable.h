#pragma once
#include "base/data/CsvTable.h"
#include "tables/common/Award.h"

/// The bosses that players meet on campaigns and fight with their friends. Each level has an ordinary one and
/// a strong one.
struct qyFriendBossRecord {
    int level = 0;
    struct Boss {
        int templateId = 0;
        /// Its cell on the grid.
        int index = 0;
        /// How often it has the attributes of a hero of its level.
        double difficult = 1;
        /// For every fight, for finding it, for taking part, and for all who took part when it is beaten.
        std::vector<Award> victoryAward, discoveryAward, participationAward, killAward;
        /// Seconds until it goes away.
        int time = 0;
        std::string desc;
    };
    /// By degree, which counts from 1.
    Columns<Boss, 2> bossInfo;
};

extern KeyedTable<&qyFriendBossRecord::level> g_FriendBossTable;
