#pragma once
#include "tables/common/Award.h"

/// A campaign on which the player sends teams of heroes.
struct qyWorldTaskRecord {
    int id = 0;
    LocText name;
    /// Minutes that a team is away.
    int needTm = 0;
    /// The fight value that its heroes need together.
    int needFightValue = 0;
    /// Teams a day.
    int maxTeamCnt = 0;
    int needFood = 0;
    /// One of these comes back with the team: awards, each with its weight behind it.
    Value award;
    /// What the player is told of them.
    std::vector<Award> awardPreview;
    LocText desc;
};

extern KeyedTable<&qyWorldTaskRecord::id> g_WorldTaskTable;
