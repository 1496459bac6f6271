#pragma once
#include "base/data/CsvTable.h"
#include "tables/common/Award.h"
#include "tables/task/TaskEnums.h"

/// A milestone with an award. What the parameters count depends on its kind:
///
///     campaign kinds   param2 the chapter
///     Pata             param2 the layer
///     HeroTrial        param2 the difficulty
///     HeroHandBook     param1 the country, param2 its heroes, param3 how many it has in all
///     HeroSoulHall     param2 the hall, param3 its souls
struct qyTargetTaskRecord {
    int id = 0;
    ETargetTaskType type{};
    int param1 = 0;
    int param2 = 0;
    int param3 = 0;
    std::vector<Award> award;
    std::string linkUrl;
};

class qyTargetTaskTable final : public KeyedTable<&qyTargetTaskRecord::id> {
public:
    /// The number of a kind's milestones: for the tower its top layer.
    int getMaxLevelByType(ETargetTaskType type) const {
        return static_cast<int>(std::ranges::count(records(), type, &Record::type));
    }
};
extern qyTargetTaskTable g_TargetTaskTable;
