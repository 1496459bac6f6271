/*
 * Ties the VIP tables and settings to their data, checks their awards, and registers the VIP gifts
 * as a source of items. It also holds the texts against the numbers: names and descriptions of
 * goods against their own row, and the lines about a VIP level against the privileges in
 * g_VipTable.
 */
#include "tables/common/DesignData.h"
#include "tables/vip/VipSettings.h"
#include "tables/vip/qyVipShopTable.h"
#include "tables/vip/qyVipTable.h"
#include "tables/vip/qyVipTequanTable.h"

TABLE(g_VipTable, "vip/vip");
TABLE(g_VipTequanTable, "vip/viptequandesc");
TABLE(g_VipShopTable, "vip/vipShop");
SETTINGS(kVipBase, "vip/vipBase");

namespace {

/// The privilege that each line of a level's description tells of, where it is a number.
const std::map<int, int qyVipRecord::*> kTold = {
    {1, &qyVipRecord::growthValue},
    {4, &qyVipRecord::eliteLevelResetNum},
    {5, &qyVipRecord::nightmareLevelResetNum},
    {6, &qyVipRecord::mineBuyNum},
    {7, &qyVipRecord::exchangeGoldNum},
    {8, &qyVipRecord::exchangeFoodNum},
    {9, &qyVipRecord::exchangeSkillBookNum},
    {10, &qyVipRecord::exchangeTiliNum},
    {11, &qyVipRecord::exchangeGemOpenHoleNum},
    {12, &qyVipRecord::exchangeDollsMoneyNum},
    {13, &qyVipRecord::exchangeSweepNum},
    {14, &qyVipRecord::arenaResetNum},
    {15, &qyVipRecord::friendsNum},
    {16, &qyVipRecord::maxheroTrialTimes},
    {18, &qyVipRecord::bgzBribery},
    {20, &qyVipRecord::worldBoss},
    {21, &qyVipRecord::csCombatBuyNum},
    {22, &qyVipRecord::csLadderResetNum},
};

}  // namespace

CHECKS() {
    // The name has to tell the diamonds and the description the trigger condition, so a change to
    // either number calls for a change to the text.
    Rows(g_VipShopTable, &qyVipShopRecord::id)
        .needAwards([](const auto& goods) { return goods.awardList; })
        .needTold(&qyVipShopRecord::goodsName, &qyVipShopRecord::diamond)
        .needTold(&qyVipShopRecord::desc, &qyVipShopRecord::triggerCondition);
    Rows(g_VipTable, &qyVipRecord::vipLevel).needAwards(&qyVipRecord::vipGift);
    // Goes through all levels once for each line in kTold. Lines without an entry there, such as
    // 2, 3 and 17, are not compared, so a new line with a number needs its own entry.
    for (const auto& [line, privilege] : kTold) {
        Rows(g_VipTequanTable, &qyVipTequanRecord::vipLevel)
            .needTold(
                [line](const auto& words) { return words.vipDescList.number(line); },
                [privilege](const auto& words) { return g_VipTable.getOrEmpty(words.vipLevel).*privilege; });
    }
}

WAYS() { addWays(EItemGetWayType::GetWay_VipGift, g_VipTable, &qyVipRecord::vipGift); }
