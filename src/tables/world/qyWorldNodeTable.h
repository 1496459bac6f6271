#pragma once
#include "tables/common/Award.h"
#include "tables/world/qyWorldNpcTable.h"

/// A place on the world map.
struct qyWorldNodeRecord {
    int id = 0;
    /// What a resource point yields in an hour.
    Award resOut;
    /// Its defenders, 0 for none.
    int npcId = 0;

    bool hasOutput() const { return resOut != Award{}; }
};

class qyWorldNodeTable final : public KeyedTable<&qyWorldNodeRecord::id> {
public:
    const auto& getWorldNpcList(int nodeId) const {
        return g_WorldNpcTable.getOrEmpty(getOrEmpty(nodeId).npcId).heroList;
    }
};
extern qyWorldNodeTable g_WorldNodeTable;
