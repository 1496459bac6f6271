/*
 * Gathers for each kind of fight how often it was bought, how often it may be and what the next
 * one costs. The count comes from the server's record, the limit mostly from the VIP table, the
 * price from settings or the record. Prices that depend on the count are right only while the
 * record is up to date.
 */
#include "protocol/OnceMore.h"

#include "tables/arena/ArenaSettings.h"
#include "tables/campaign/CampaignSettings.h"
#include "tables/expedition/ExpeditionSettings.h"
#include "tables/vip/qyVipTable.h"
#include "tables/world/WorldSettings.h"

OnceMore moreArenaFights(const ArenaInfo::Combat& today, int vipLevel) {
    return {today.ResetCount, g_VipTable.getOrEmpty(vipLevel).arenaResetNum,
            kArenaBaseTable.resetPrice(today.ResetCount)};
}

OnceMore moreLevelFights(const ForceLevel& level, ELevelType difficulty, int vipLevel) {
    const qyVipRecord& vip = g_VipTable.getOrEmpty(vipLevel);
    return {level.RefreshCount,
            difficulty == ELevelType::Elite ? vip.eliteLevelResetNum : vip.nightmareLevelResetNum,
            kForceBaseTable.resetPrice(level.RefreshCount)};
}

OnceMore moreExpeditions(const BgzInfo& run, int vipLevel) {
    return {run.ResetCount, g_VipTable.getOrEmpty(vipLevel).bgzReset, kBgzCommonTable.resetCostDiamond};
}

OnceMore moreWorldBossFights(const WorldBoss::Self& today, int vipLevel) {
    return {today.BuyCount, g_VipTable.getOrEmpty(vipLevel).worldBoss,
            m_kWorldBossCfg.fightPrice(today.BuyCount)};
}

// Takes no VIP level, as the record brings its own limit.
OnceMore moreTimeForceFights(const TimeForce& force) {
    return {force.BuyCount, force.BuyLimit, force.BuyDiamond};
}

OnceMore moreChallenges(const CrossServerDetail::Base& today, int vipLevel) {
    return {today.CombatBuyNum, g_VipTable.getOrEmpty(vipLevel).csCombatBuyNum, today.CombatBuyCost};
}

OnceMore moreLadderFights(const CrossServerDetail::Base& today, int vipLevel) {
    // A price of 0 sets the limit to 0, so isLeft() says no and no fight is offered for nothing.
    const int most = today.LadderBuyCost == 0 ? 0 : g_VipTable.getOrEmpty(vipLevel).csLadderResetNum;
    return {today.LadderResetNum, most, today.LadderBuyCost};
}
