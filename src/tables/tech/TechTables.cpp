/*
 * Ties the techs and their cost curves to their data, and checks that each tech has a curve and
 * that its description tells the base and growth of its first bonus.
 */
#include "tables/common/DesignData.h"
#include "tables/tech/qyTechTable.h"
#include "tables/tech/qyTechUpgradeTable.h"

TABLE(g_TechTable, "tech/tech");
TABLE(g_TechUpgradeTable, "tech/techUpgrade");

CHECKS() {
    Rows(g_TechTable, &qyTechRecord::id)
        .need("cost curve", hasRow<g_TechUpgradeTable, 1>, &qyTechRecord::upgradeId)
        .needTold(&qyTechRecord::description, [](const auto& tech) { return tech.bonuses[0].attrBase; })
        .needTold(&qyTechRecord::description, [](const auto& tech) { return tech.bonuses[0].attrGrowth; });
}
