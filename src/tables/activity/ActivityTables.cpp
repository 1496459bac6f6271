/*
 * Ties the seven days' tables and settings to their data paths and states what their rows need:
 * tasks a description that goes with param1, levels both their low and their high awards.
 */
#include "tables/activity/ActivitySettings.h"
#include "tables/activity/qySevenDaysLevelTable.h"
#include "tables/activity/qySevenDaysTaskTable.h"
#include "tables/common/DesignData.h"

TABLE(g_SevenDaysLevelTable, "activity/sevenDaysLevel");
TABLE(g_SevenDaysTaskTable, "activity/sevenDaysTask");
SETTINGS(m_kSevenDaysBaseTable, "activity/sevenDaysBase");

CHECKS() {
    Rows(g_SevenDaysTaskTable, &qySevenDaysTaskRecord::taskid)
        .needTold(&qySevenDaysTaskRecord::desc, &qySevenDaysTaskRecord::param1);
    Rows(g_SevenDaysLevelTable, &qySevenDaysLevelRecord::level)
        .needAwards(&qySevenDaysLevelRecord::awardLow)
        .needAwards(&qySevenDaysLevelRecord::awardHigh);
}
