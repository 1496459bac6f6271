/*
 * Sets up the tables of player levels and portrait frames.
 */
#include "tables/common/DesignData.h"
#include "tables/role/qyHeadBorderTable.h"
#include "tables/role/qyPlayerUpgradeTable.h"

TABLE(g_PlayerUpgradeTable, "role/playerUpgrade");
TABLE(g_HeadBorderTable, "role/headBorder");
