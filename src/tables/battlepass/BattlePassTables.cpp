/*
 * Binds the four battle pass tracks and their settings to design data, checks the awards of their
 * steps, and finds a track's steps by its key. The tracks share one record type, so a single loop
 * checks them all. A new track needs a table, a place in that loop and an entry in the lookup map.
 */
#include "tables/battlepass/BattlePassSettings.h"
#include "tables/battlepass/qyZhanlingTable.h"
#include "tables/common/DesignData.h"

TABLE(g_ZhanlingBarMoneyTable, "battlepass/zhanLingBarMoney");
TABLE(g_ZhanlingGoldTable, "battlepass/zhanLingGold");
TABLE(g_ZhanlingHeroUpgradeTable, "battlepass/zhanLingHeroUpgrade");
TABLE(g_ZhanlingHeroXilianTable, "battlepass/zhanLingHeroXilian");
SETTINGS(kZhanLingBase, "battlepass/zhanLingBase", {"tracks.name"});

CHECKS() {
    for (const auto* track : {&g_ZhanlingBarMoneyTable, &g_ZhanlingGoldTable, &g_ZhanlingHeroUpgradeTable,
                              &g_ZhanlingHeroXilianTable}) {
        Rows(*track, &qyZhanlingRecord::score)
            .needAwards(&qyZhanlingRecord::lowAward)
            .needAwards(&qyZhanlingRecord::highAward);
    }
}

const qyZhanlingTable& battlePassSteps(std::string_view track) {
    // Holds addresses, so it may be built before the tables are filled. Keys match exactly: "Gold"
    // is found, "gold" is not.
    static const std::map<std::string_view, const qyZhanlingTable*> tracks = {
        {"BarMoney", &g_ZhanlingBarMoneyTable},
        {"Gold", &g_ZhanlingGoldTable},
        {"HeroUpgrade", &g_ZhanlingHeroUpgradeTable},
        {"HeroXilian", &g_ZhanlingHeroXilianTable},
    };
    // Static, because the function hands out a reference to it.
    static const qyZhanlingTable none;
    const auto found = tracks.find(track);
    return found == tracks.end() ? none : *found->second;
}
