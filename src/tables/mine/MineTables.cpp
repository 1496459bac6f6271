#include "base/text/TimeText.h"
#include "base/util/Durations.h"
#include "tables/common/DesignData.h"
#include "tables/mine/MineSettings.h"
#include "tables/mine/qyMinebuffTable.h"
#include "tables/mine/qyMinenodeTable.h"
#include "tables/vip/qyVipTable.h"

TABLE(g_MinenodeTable, "mine/mineNode");
TABLE(g_MinebuffTable, "mine/mineBuff");
SETTINGS(m_kmineBaseCfg, "mine/mineBase");

CHECKS() {
    Rows(g_MinenodeTable, &qyMinenodeRecord::id)
        .needAwards([](const auto& node) { return std::vector{node.resOut}; })
        .needAwards(&qyMinenodeRecord::awardList);
    for (const Value& hours : m_kmineBaseCfg["openTime"].items()) {
        for (const char* time : {"beginTime", "endTime"})
            needInText(15004, qyUtil::GetTimeByStr(hours[time].text()) / kHour);
    }
    needInText(15004, g_VipTable.mineBuyOpenVip);
}
