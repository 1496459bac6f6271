#include "tables/battlepass/qyZhanlingTable.h"
#include "tables/common/DesignData.h"

TABLE(g_ZhanlingBarMoneyTable, "battlepass/zhanLingBarMoney");
TABLE(g_ZhanlingGoldTable, "battlepass/zhanLingGold");
TABLE(g_ZhanlingHeroUpgradeTable, "battlepass/zhanLingHeroUpgrade");
TABLE(g_ZhanlingHeroXilianTable, "battlepass/zhanLingHeroXilian");

CHECKS() {
    for (const auto* track : {&g_ZhanlingBarMoneyTable, &g_ZhanlingGoldTable, &g_ZhanlingHeroUpgradeTable,
                              &g_ZhanlingHeroXilianTable}) {
        Rows(*track, &qyZhanlingRecord::score)
            .needAwards(&qyZhanlingRecord::lowAward)
            .needAwards(&qyZhanlingRecord::highAward);
    }
}
