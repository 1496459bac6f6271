/*
 * Sets up the tables and settings of the mines, checks the awards of each point, and compares the
 * opening hours and a VIP level with the text that tells players of them.
 */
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
    for (const MineSettings::Hours& hours : m_kmineBaseCfg.openTime) {
        // The text tells hours while the settings give seconds since midnight: 12:30 is 45000
        // seconds and is looked for as 12.5.
        for (const double time : {hours.begin(), hours.end()}) needInText(15004, time / kHour);
    }
    needInText(15004, g_VipTable.mineBuyOpenVip);
}
