#include "tables/common/DesignData.h"
#include "tables/tower/qyPataLayerBaseTable.h"
#include "tables/tower/qyPataScoreAwardTable.h"

TABLE(g_PataLayerBaseTable, "tower/pataLayerBase");
TABLE(g_PataScoreAwardTable, "tower/pataScoreAward");

CHECKS() {
    Rows(g_PataScoreAwardTable, &qyScoreAwardRecord::score).needAwards(&qyScoreAwardRecord::awardList);
}

WAYS() { addWays(EItemGetWayType::GetWay_PataJiFen, g_PataScoreAwardTable, &qyScoreAwardRecord::awardList); }
