/*
 * Registers the expedition's score awards and settings, checks their numbers against the texts
 * that mention them, and enters where its awards can be got.
 */
#include "tables/common/DesignData.h"
#include "tables/expedition/ExpeditionSettings.h"
#include "tables/expedition/qyBgzScoreAwardTable.h"
#include "tables/vip/qyVipTable.h"

TABLE(g_BgzScoreAwardTable, "expedition/bgzScoreAward");
SETTINGS(kBgzCommonTable, "expedition/bgzCommon");

CHECKS() {
    Rows(g_BgzScoreAwardTable, &qyScoreAwardRecord::score).needAwards(&qyScoreAwardRecord::awardList);
    needInText(11215, kBgzCommonTable.dayFightCnt);
    needInText(11217, g_VipTable.yuanzhengResetOpenViplv);
    for (const int hour : {kBgzCommonTable.closeStartHour, kBgzCommonTable.closeEndHour})
        needInText(11219, hour);
}

WAYS() {
    addWays(EItemGetWayType::GetWay_YuanzhengJiFen, g_BgzScoreAwardTable, &qyScoreAwardRecord::awardList);
    // Only the level awards are entered for the levels, not the fixed list or the boxes.
    for (const auto& level : kBgzCommonTable.levelList) {
        for (const Award& award : level.levelAward)
            g_GetWayItemTable.addItem(EItemGetWayType::GetWay_Yuanzheng, award);
    }
}
