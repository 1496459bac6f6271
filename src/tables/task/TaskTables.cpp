#include "tables/common/DesignData.h"
#include "tables/task/qyDailyTaskTable.h"
#include "tables/task/qyTargetTaskTable.h"

TABLE(g_DailyTaskTable, "task/dailyTask");
TABLE(g_TargetTaskTable, "task/targetTask");

CHECKS() {
    Rows(g_TargetTaskTable, &qyTargetTaskRecord::id).needAwards(&qyTargetTaskRecord::award);
    Rows(g_DailyTaskTable, &qyDailyTaskRecord::type).needAwards([](const auto& task) {
        return joined(task.award);
    });
}
