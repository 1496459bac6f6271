/*
 * Ties the tables of trial, legion and world opponents to their data paths; one header,
 * qyWorldNodeTable.h, is included for both world tables.
 */
#include "gamecore/table/TableList.h"
#include "gamecore/table/qyHeroTrialBossTable.h"
#include "gamecore/table/qyHeroTrialDegreeTable.h"
#include "gamecore/table/qyLegionBossTable.h"
#include "gamecore/table/qyWorldNodeTable.h"

// Who stands against the player outside the campaign.
TABLE(g_HeroTrialDegreeTable, "trial/heroTrialDegree");
TABLE(g_HeroTrialBossTable, "trial/heroTrialBoss");
TABLE(g_LegionBossTable, "legion/legionBoss");
TABLE(g_WorldNodeTable, "world/worldNode");
TABLE(g_WorldNpcTable, "world/worldNpc");
