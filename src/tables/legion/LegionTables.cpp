#include "tables/common/DesignData.h"
#include "tables/legion/LegionSettings.h"
#include "tables/legion/qyLegionBossTable.h"
#include "tables/legion/qyLegionTechTable.h"

TABLE(g_LegionTechTable, "legion/legionTech");
TABLE(g_LegionBossTable, "legion/legionBoss");
SETTINGS(m_kLegionBaseCfg, "legion/legionBase");

CHECKS() {
    Rows(g_LegionBossTable, &qyLegionBossRecord::id).need("hero", isHero, &qyLegionBossRecord::teampId);
}
