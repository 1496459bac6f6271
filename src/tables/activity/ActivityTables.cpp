#include "tables/activity/qySevenDaysLevelTable.h"
#include "tables/battlepass/qyZhanlingTable.h"
#include "tables/common/TableList.h"
#include "tables/welfare/qyActCrazyUpgradeTable.h"
#include "tables/welfare/qyActForceAwardTable.h"
#include "tables/welfare/qyActLoginDiamondTable.h"
#include "tables/welfare/qyActRechargeTotalTable.h"

// What activities give, step by step.
TABLE(g_ActCrazyUpgradeTable, "welfare/actCrazyUpgrade");
TABLE(g_ActRechargeTotalTable, "welfare/actRechargeTotal");
TABLE(g_ActLoginDiamondTable, "welfare/actLoginDiamond");
TABLE(g_ActForceAwardTable, "welfare/actForceAward");
TABLE(g_SevenDaysLevelTable, "activity/sevenDaysLevel");
TABLE(g_ZhanlingBarMoneyTable, "battlepass/zhanLingBarMoney");
TABLE(g_ZhanlingGoldTable, "battlepass/zhanLingGold");
TABLE(g_ZhanlingHeroUpgradeTable, "battlepass/zhanLingHeroUpgrade");
TABLE(g_ZhanlingHeroXilianTable, "battlepass/zhanLingHeroXilian");
