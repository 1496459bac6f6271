/*
 * Sets up the tables of offices and of new servers' rankings and checks their awards.
 */
#include "tables/common/DesignData.h"
#include "tables/rank/qyOfficeTable.h"
#include "tables/rank/qyOpenSerTable.h"

TABLE(g_OfficeTable, "rank/office");
TABLE(g_OpenSerTable, "rank/openServerAward");

CHECKS() {
    Rows(g_OfficeTable, &qyOfficeRecord::officeId)
        .needAwards(&qyOfficeRecord::dailyAward)
        .needAwards(&qyOfficeRecord::bestAward)
        .needAwards(&qyOfficeRecord::award);
    // Rows are named by rank alone, which can recur under another rankType.
    Rows(g_OpenSerTable, &qyOpenSerRecord::rank).needAwards(&qyOpenSerRecord::award);
}
