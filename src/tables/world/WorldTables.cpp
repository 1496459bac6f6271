/*
 * Ties the world map's and the world boss's tables and settings to their data, checks them against
 * each other and against the texts, and enters what the map yields among the ways to get an item.
 * The node table is the hub: its rows point to cells, defenders, tasks and techs, so a change of
 * ids in those tables shows up in its checks.
 */
#include "base/util/Durations.h"
#include "tables/common/DesignData.h"
#include "tables/tech/qyTechTable.h"
#include "tables/world/WorldSettings.h"
#include "tables/world/qyWorldBossRankAwardTable.h"
#include "tables/world/qyWorldGridTable.h"
#include "tables/world/qyWorldNodeTable.h"
#include "tables/world/qyWorldNpcTable.h"
#include "tables/world/qyWorldTaskTable.h"

TABLE(g_WorldBossRankAwardTable, "world/worldBossRankAward");
TABLE(g_WorldGridTable, "world/worldGrid");
TABLE(g_WorldNodeTable, "world/worldNode");
TABLE(g_WorldNpcTable, "world/worldNpc");
TABLE(g_WorldTaskTable, "world/worldTask");
// Both globals read the same data, but only this one lists the descriptions as texts; the other
// keeps their keys.
SETTINGS(m_kWorldBaseCfg, "world/worldBase", {"special.list.desc"});
SETTINGS(kWorldBaseTable, "world/worldBase");
SETTINGS(m_kWorldBossCfg, "world/worldBossCommon", {"buffList.desc"});

CHECKS() {
    // A place without a yield gives a list of no awards, so its blank resOut isn't checked. Where
    // a tech raises the yield, its description has to name the resource.
    Rows(g_WorldNodeTable, &qyWorldNodeRecord::id)
        .need("cell", hasRow<g_WorldGridTable>, [](const auto& node) { return node.gridList; })
        .need("defenders", hasRow<g_WorldNpcTable>, &qyWorldNodeRecord::npcId)
        .need("task", hasRow<g_WorldTaskTable>, &qyWorldNodeRecord::taskId)
        .needAwards([](const auto& node) { return std::vector(node.hasOutput() ? 1 : 0, node.resOut); })
        .needNamed([](const auto& node) { return g_TechTable.getOrEmpty(node.resTechId).description.text; },
                   [](const auto& node) { return node.resTechId ? node.resOut.name() : ""; });
    Rows(g_WorldNpcTable, &qyWorldNpcRecord::npcID).need("hero", isHero, [](const auto& lineUp) {
        return idsOf(lineUp.places, &qyWorldNpcRecord::Hero::templateId);
    });
    Rows(g_WorldTaskTable, &qyWorldTaskRecord::id)
        .needAwards([](const auto& task) { return readAwards(task.award); })
        .needAwards(&qyWorldTaskRecord::awardPreview);
    Rows(g_WorldBossRankAwardTable, &qyWorldBossRankAwardRecord::rank)
        .needAwards(&qyWorldBossRankAwardRecord::award);
    // These texts spell out numbers that the settings hold too, so a change of either must reach
    // the other. The times are compared in hours.
    needInText(11414, m_kWorldBossCfg.fightCount);
    for (const int text : {11413, 24437}) {
        for (const auto& moment : {m_kWorldBossCfg.startTime, m_kWorldBossCfg.endTime})
            needInText(text, moment.seconds() / kHour);
    }
}

WAYS() {
    for (const auto& node : g_WorldNodeTable.records()) {
        if (node.hasOutput()) g_GetWayItemTable.addItem(EItemGetWayType::GetWay_WorldNode, node.resOut);
    }
    // Goes by the preview, since the award itself is a raw value mixed with weights.
    addWays(EItemGetWayType::GetWay_WorldTask, g_WorldTaskTable, &qyWorldTaskRecord::awardPreview);
}
