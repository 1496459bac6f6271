#include "tables/common/DesignData.h"
#include "tables/tech/qyTechTable.h"
#include "tables/tech/qyTechUpgradeTable.h"

TABLE(g_TechTable, "tech/tech");
TABLE(g_TechUpgradeTable, "tech/techUpgrade");

CHECKS() {
    Rows(g_TechTable, &qyTechRecord::id)
        .need(
            "cost curve", [](int id) { return g_TechUpgradeTable.getRecord(id, 1) != nullptr; },
            &qyTechRecord::upgradeId);
}
