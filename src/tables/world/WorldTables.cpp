#include "tables/common/DesignData.h"
#include "tables/world/WorldSettings.h"
#include "tables/world/qyWorldBossRankAwardTable.h"
#include "tables/world/qyWorldNodeTable.h"
#include "tables/world/qyWorldNpcTable.h"

TABLE(g_WorldBossRankAwardTable, "world/worldBossRankAward");
TABLE(g_WorldNodeTable, "world/worldNode");
TABLE(g_WorldNpcTable, "world/worldNpc");
SETTINGS(m_kWorldBaseCfg, "world/worldBase", {"special.list.title", "special.list.desc"});
SETTINGS(kWorldBaseTable, "world/worldBase");
SETTINGS(m_kWorldBossCfg, "world/worldBossCommon", {"buffList.desc"});

CHECKS() {
    Rows(g_WorldNodeTable, &qyWorldNodeRecord::id)
        .need(
            "defenders", [](int id) { return g_WorldNpcTable.getRecord(id) != nullptr; },
            &qyWorldNodeRecord::npcId)
        .needAwards([](const auto& node) { return std::vector(node.hasOutput() ? 1 : 0, node.resOut); });
    Rows(g_WorldNpcTable, &qyWorldNpcRecord::npcID).need("hero", isHero, [](const auto& lineUp) {
        return idsOf(lineUp.heroList, &qyWorldNpcRecord::Hero::templateId);
    });
}

WAYS() {
    for (const auto& node : g_WorldNodeTable.records()) {
        if (node.hasOutput()) g_GetWayItemTable.addItem(EItemGetWayType::GetWay_WorldNode, node.resOut);
    }
}
