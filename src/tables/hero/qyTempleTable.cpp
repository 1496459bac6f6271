#include "tables/hero/qyTempleTable.h"

#include "tables/hero/HeroSettings.h"

double qyTempleTable::expOf(int fragments) { return m_kTempleBasetable.heroFragExp * fragments; }

double qyTempleTable::costOf(int fragments) { return m_kTempleBasetable.templeCost * fragments; }

qyTempleTable::Progress qyTempleTable::rise(Progress room, int playerLevel) const {
    for (const int last = maxLevel(); room.level < last; ++room.level) {
        const Record* level = getRecord(room.level);
        if (!level || playerLevel < level->requireLvl || room.exp < level->exp) return room;
        room.exp -= level->exp;
    }
    return {room.level, 0};
}
