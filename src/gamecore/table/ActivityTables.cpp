/*
 * Ties the tables of activity rewards to the paths of their design data, which fall into the
 * folders activity, sevenday and zhanling.
 */
#include "gamecore/table/TableList.h"
#include "gamecore/table/qyActCrazyUpgradeTable.h"
#include "gamecore/table/qyActForceAwardTable.h"
#include "gamecore/table/qyActLoginDiamondTable.h"
#include "gamecore/table/qyActRechargeTotalTable.h"
#include "gamecore/table/qySevenDaysLevelTable.h"
#include "gamecore/table/qyZhanlingTable.h"

// What activities give, step by step.
TABLE(g_ActCrazyUpgradeTable, "activity/actCrazyUpgrade");
TABLE(g_ActRechargeTotalTable, "activity/actRechargeTotal");
TABLE(g_ActLoginDiamondTable, "activity/actLoginDiamond");
TABLE(g_ActForceAwardTable, "activity/actForceAward");
TABLE(g_SevenDaysLevelTable, "sevenday/sevenDaysLevel");
// One header, qyZhanlingTable.h, is included for these four. Their file names have a capital L
// that the folder and the variables lack.
TABLE(g_ZhanlingBarMoneyTable, "zhanling/zhanLingBarMoney");
TABLE(g_ZhanlingGoldTable, "zhanling/zhanLingGold");
TABLE(g_ZhanlingHeroUpgradeTable, "zhanling/zhanLingHeroUpgrade");
TABLE(g_ZhanlingHeroXilianTable, "zhanling/zhanLingHeroXilian");
