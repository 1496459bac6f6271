/*
 * Converts hero fragments into a room's experience and their cost, and walks the level rows to see
 * how far a room rises or how much it still lacks.
 */
#include "tables/hero/qyTempleTable.h"

#include "tables/hero/HeroSettings.h"

double qyTempleTable::expOf(int fragments) { return m_kTempleBasetable.heroFragExp * fragments; }

double qyTempleTable::costOf(int fragments) { return m_kTempleBasetable.templeCost * fragments; }

qyTempleTable::Progress qyTempleTable::rise(Progress room, int playerLevel) const {
    for (const int last = maxLevel(); room.level < last; ++room.level) {
        const Record* level = getRecord(room.level);
        // The player level is asked for at every step, so experience can stay above what the level
        // takes until the player catches up.
        if (!level || playerLevel < level->requireLvl || room.exp < level->exp) return room;
        room.exp -= level->exp;
    }
    // At the last level, leftover experience is dropped.
    return {room.level, 0};
}

int qyTempleTable::taken(const Progress& room, int fragments) const {
    double missing = -room.exp;
    for (int level = room.level; level < maxLevel(); ++level) missing += getOrEmpty(level).exp;
    // Rounded up: 250 missing at 100 a fragment takes 3, or 2 if only 2 are offered.
    return static_cast<int>(std::min<double>(std::ceil(std::max(missing, 0.0) / expOf(1)), fragments));
}
