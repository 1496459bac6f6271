/*
 * Defines the legion's global tables and its settings, each with the path of its data, and lists
 * the checks on their contents. Most checks concern award lists; the others look at building
 * descriptions, the heroes behind bosses and a number quoted in a text.
 */
#include "tables/common/DesignData.h"
#include "tables/legion/LegionSettings.h"
#include "tables/legion/qyLegionBlessTable.h"
#include "tables/legion/qyLegionBossAwardRankTable.h"
#include "tables/legion/qyLegionBossTable.h"
#include "tables/legion/qyLegionDailyAwardTable.h"
#include "tables/legion/qyLegionHongbaoTable.h"
#include "tables/legion/qyLegionTechTable.h"
#include "tables/legion/qyLegionTechUpgradeTable.h"

TABLE(g_LegionTechTable, "legion/legionTech");
TABLE(g_LegionTechUpgradeTable, "legion/legionTechUpgrade");
TABLE(g_LegionBossTable, "legion/legionBoss");
TABLE(g_LegionBossAwardRankTable, "legion/legionBossRankAward");
TABLE(g_LegionDailyAwardTable, "legion/legionDailyAward");
TABLE(g_LegionHongbaoTable, "legion/legionHongbao");
TABLE(g_LegionBlessTable, "legion/legionBless");
SETTINGS(m_kLegionBaseCfg, "legion/legionBase");

CHECKS() {
    // Rows of different levels share an upgrade id, so the id alone doesn't tell which level is
    // meant.
    Rows(g_LegionTechUpgradeTable, &qyLegionTechUpgradeRecord::id)
        .needTold(&qyLegionTechUpgradeRecord::desc, &qyLegionTechUpgradeRecord::limit);
    // A boss borrows its hero template through teampId, so that id has to pass isHero.
    Rows(g_LegionBossTable, &qyLegionBossRecord::id)
        .need("hero", isHero, &qyLegionBossRecord::teampId)
        .needAwards(&qyLegionBossRecord::combatAward)
        .needAwards(&qyLegionBossRecord::passAward);
    Rows(g_LegionBossAwardRankTable, &qyLegionBossAwardRankRecord::id)
        .needAwards(&qyLegionBossAwardRankRecord::rankAward);
    // The welfare is split into one list for each office; joining them lets one check cover the
    // leader, advisers and members.
    Rows(g_LegionDailyAwardTable, &qyLegionDailyAwardRecord::level).needAwards([](const auto& welfare) {
        return joined(welfare.dailyAward);
    });
    // What the sender receives and what the packet holds are separate lists, so each is checked.
    Rows(g_LegionHongbaoTable, &qyLegionHongbaoRecord::type)
        .needAwards(&qyLegionHongbaoRecord::awardList)
        .needAwards(&qyLegionHongbaoRecord::hongbao);
    // Ties the number of free games to the text with this id; whoever changes one has to look at
    // the other.
    needInText(11236, m_kLegionBaseCfg.rolling.freeNum);
}
