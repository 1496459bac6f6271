#pragma once
#include "gamebase/data/CsvTable.h"

/// How much further off than others a look stands to strike, by the skill's place.
struct qyStrikeDistanceRecord {
    int avatarId = 0;
    Columns<int, 5> distance;
};

class qyStrikeDistanceTable final : public KeyedTable<&qyStrikeDistanceRecord::avatarId> {
public:
    int getDistance(int avatarId, int skillSeqIndex) const {
        const auto* record = getRecord(avatarId);
        return record ? record->distance.number(skillSeqIndex + 1) : 0;
    }
};
extern qyStrikeDistanceTable g_StrikeDistanceTable;
