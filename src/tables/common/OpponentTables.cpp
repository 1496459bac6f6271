/*
 * Defines five tables of opponents and world nodes, and names for each the spreadsheet that fills
 * it, without the folder config and the ending.
 */
#include "tables/common/TableList.h"
#include "tables/legion/qyLegionBossTable.h"
#include "tables/trial/qyHeroTrialBossTable.h"
#include "tables/trial/qyHeroTrialDegreeTable.h"
#include "tables/world/qyWorldNodeTable.h"

// Who stands against the player outside the campaign.
TABLE(g_HeroTrialDegreeTable, "trial/heroTrialDegree");
TABLE(g_HeroTrialBossTable, "trial/heroTrialBoss");
TABLE(g_LegionBossTable, "legion/legionBoss");
TABLE(g_WorldNodeTable, "world/worldNode");
TABLE(g_WorldNpcTable, "world/worldNpc");
