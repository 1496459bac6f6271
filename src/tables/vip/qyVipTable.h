#pragma once
#include "base/data/CsvTable.h"
#include "tables/common/Award.h"

/// What a VIP level grants. Most of it are counts of things that can be done in a day.
struct qyVipRecord {
    int vipLevel = 0;
    /// The growth that reaches it, in all.
    int growthValue = 0;
    std::vector<Award> vipGift;
    int vipGiftInitDiamond = 0;
    int vipGiftDiamond = 0;
    int eliteLevelResetNum = 0;
    int nightmareLevelResetNum = 0;
    int equipCritPercent = 0;
    int equipCritMaxValue = 0;
    int bagSlotNum = 0;
    int exchangeGoldNum = 0;
    int exchangeFoodNum = 0;
    int exchangeSkillBookNum = 0;
    int exchangeTiliNum = 0;
    int exchangeGemOpenHoleNum = 0;
    int exchangeDollsMoneyNum = 0;
    int exchangeSweepNum = 0;
    int arenaResetNum = 0;
    int pataResetNum = 0;
    /// Sweeping several times at once.
    bool saodang10 = false;
    int friendsNum = 0;
    int maxheroTrialTimes = 0;
    bool heroTrialSweepbOpen = false;
    int bgzReset = 0;
    int bgzBribery = 0;
    int barrageColor = 0;
    int worldBoss = 0;
    int csCombatBuyNum = 0;
    int csLadderResetNum = 0;
    int tiliMax = 0;
    /// Attacks in the war for the mines.
    int mineBuyNum = 0;
};

class qyVipTable final : public KeyedTable<&qyVipRecord::vipLevel> {
public:
    // The lowest levels that may do it, 0 for none.
    int minlevelSweepOpenlv = 0;
    int minheroTrialSweepOpenlv = 0;
    int yuanzhengResetOpenViplv = 0;
    int mineBuyOpenVip = 0;

private:
    void afterLoad() override;
};
extern qyVipTable g_VipTable;
