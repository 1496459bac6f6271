/*
 * Sets up the season's tables and settings and checks the monthly tasks and awards.
 */
#include "tables/common/DesignData.h"
#include "tables/season/SeasonSettings.h"
#include "tables/season/qyMonthTaskAwardTable.h"
#include "tables/season/qyMonthTaskTable.h"

TABLE(g_MonthTaskTable, "season/monthTask");
TABLE(g_MonthTaskAwardTable, "season/monthTaskAward");
SETTINGS(m_kSeasonBasetable, "season/seasonBase");

CHECKS() {
    Rows(g_MonthTaskTable, &qyMonthTaskRecord::taskid)
        .needTold(&qyMonthTaskRecord::desc, &qyMonthTaskRecord::param1);
    // Joins the columns of odd and even months, so that both are checked whatever the current
    // month.
    Rows(g_MonthTaskAwardTable, &qyMonthTaskAwardRecord::score).needAwards([](const auto& step) {
        return joined(step.awardList);
    });
}
