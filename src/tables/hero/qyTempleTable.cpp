#include "tables/hero/qyTempleTable.h"

#include "tables/common/qyDataConfig.h"

double qyTempleTable::expOf(int fragments) {
    return g_DataConfig->m_kTempleBasetable["heroFragExp"].number() * fragments;
}

double qyTempleTable::costOf(int fragments) {
    return g_DataConfig->m_kTempleBasetable["templeCost"].number() * fragments;
}

qyTempleTable::Progress qyTempleTable::rise(Progress room, int playerLevel) const {
    for (const int last = maxLevel(); room.level < last; ++room.level) {
        const Record* level = getRecord(room.level);
        if (!level || playerLevel < level->requireLvl || room.exp < level->exp) return room;
        room.exp -= level->exp;
    }
    return {room.level, 0};
}
