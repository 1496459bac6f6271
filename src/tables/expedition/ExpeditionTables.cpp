#include "tables/common/DesignData.h"
#include "tables/expedition/ExpeditionSettings.h"
#include "tables/expedition/qyBgzScoreAwardTable.h"
#include "tables/vip/qyVipTable.h"

TABLE(g_BgzScoreAwardTable, "expedition/bgzScoreAward");
SETTINGS(kBgzCommonTable, "expedition/bgzCommon");

CHECKS() {
    Rows(g_BgzScoreAwardTable, &qyScoreAwardRecord::score).needAwards(&qyScoreAwardRecord::awardList);
    needInText(11215, kBgzCommonTable["dayFightCnt"].number());
    needInText(11217, g_VipTable.yuanzhengResetOpenViplv);
    for (const char* hour : {"closeStartHour", "closeEndHour"})
        needInText(11219, kBgzCommonTable[hour].number());
}

WAYS() {
    addWays(EItemGetWayType::GetWay_YuanzhengJiFen, g_BgzScoreAwardTable, &qyScoreAwardRecord::awardList);
    addWays(EItemGetWayType::GetWay_Yuanzheng, kBgzCommonTable["levelList"], "levelAward");
}
