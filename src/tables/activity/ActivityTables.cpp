#include "tables/activity/qySevenDaysLevelTable.h"
#include "tables/common/DesignData.h"

TABLE(g_SevenDaysLevelTable, "activity/sevenDaysLevel");

CHECKS() {
    Rows(g_SevenDaysLevelTable, &qySevenDaysLevelRecord::level)
        .needAwards(&qySevenDaysLevelRecord::awardLow)
        .needAwards(&qySevenDaysLevelRecord::awardHigh);
}
