#include "gamecore/player/battlepass/qyZhanlingHandler.h"

#include "gamecore/GameData.h"
#include "gamecore/player/activity/ActivityRecords.h"
#include "tables/battlepass/qyZhanlingTable.h"

namespace {

bool hasLowAward(std::string_view name, const qyZhanlingTable& steps) {
    const Value& track = g_GameData["ActivityZhanLing"][name];
    return hasStepBetween(steps, &qyZhanlingRecord::score, track["LowAward"].number(),
                          track["Reach"].number());
}

}  // namespace

bool qyZhanlingHandler::hasNotify() const {
    return hasLowAward("BarMoney", g_ZhanlingBarMoneyTable) || hasLowAward("Gold", g_ZhanlingGoldTable) ||
           hasLowAward("HeroUpgrade", g_ZhanlingHeroUpgradeTable) ||
           hasLowAward("HeroXilian", g_ZhanlingHeroXilianTable);
}
