#include "tables/common/DesignData.h"
#include "tables/rank/qyOfficeTable.h"

TABLE(g_OfficeTable, "rank/office");

CHECKS() {
    Rows(g_OfficeTable, &qyOfficeRecord::officeId)
        .needAwards(&qyOfficeRecord::dailyAward)
        .needAwards(&qyOfficeRecord::bestAward)
        .needAwards(&qyOfficeRecord::award);
}
