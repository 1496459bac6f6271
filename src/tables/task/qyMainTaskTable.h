#pragma once
#include "base/data/CsvTable.h"
#include "tables/common/Award.h"
#include "tables/task/TaskEnums.h"

/// A step on a new player's way through the game. What the parameters mean depends on its kind:
///
///     RoleLevel        param1 the player's level
///     campaign kinds   param1 the chapter, param2 the level
///     FightValue       param1 the line-up's fight value
///     BuildingUpgrade  param2 the building's level
struct qyMainTaskRecord {
    int id = 0;
    /// The task before it in its chain, 0 for the first.
    int preId = 0;
    EMainTaskType type{};
    int param1 = 0;
    int param2 = 0;
    int param3 = 0;
    std::vector<Award> award;
    std::string linkUrl;
};

class qyMainTaskTable final : public KeyedTable<&qyMainTaskRecord::id> {
public:
    struct Words {
        std::string title;
        std::string desc;
    };
    /// Empty for an unknown task or kind.
    Words getTitleAndDesc(int id) const;
};
extern qyMainTaskTable g_MainTaskTable;
