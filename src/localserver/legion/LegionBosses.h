#pragma once
#include "localserver/Note.h"
#include "localserver/Role.h"
#include "protocol/records/BattleInfo.h"
#include "protocol/records/LegionDetail.h"
#include "protocol/records/LegionInfo.h"
#include "tables/legion/LegionEnums.h"
#include "tables/legion/qyLegionBossTable.h"

/// The bosses that a legion beats together, one after the other. Every week they begin anew.
struct LegionBosses {
    struct Boss {
        int BossId = 0;
        double LeftHp = 100;
        /// The percentage of its life that the other members have taken.
        double TakenByOthers = 0;
        /// The player's damage.
        double HurtHp = 0;
        /// 0 until the legion beats it for the first time.
        std::int64_t FirstKillTm = 0;

        bool isBeaten() const { return LeftHp <= 0; }
        const qyLegionBossRecord& design() const { return g_LegionBossTable.getOrEmpty(BossId); }
    };
    /// What the legion has come to.
    std::vector<Boss> Chain;
    std::int64_t Week = 0;

    // These are the player's own, in whichever legion.
    /// The bosses of this week whose award the player has taken.
    std::vector<int> AwardsTaken;
    /// Today's.
    int FightCount = 0;
    /// Bought for the next fight.
    std::vector<LegionInfo::BossFights::Buff> BuffList;
};
BOOST_DESCRIBE_STRUCT(LegionBosses::Boss, (), (BossId, LeftHp, TakenByOthers, HurtHp, FirstKillTm))
BOOST_DESCRIBE_STRUCT(LegionBosses, (), (Chain, Week, AwardsTaken, FightCount, BuffList))

extern const Note<LegionBosses> kBosses;

/// Null for none of them.
LegionBosses::Boss* findBoss(Role& role, const Value& id);
ELegionBossState stateOf(const Role& role, const LegionBosses::Boss& boss);

BattleInfo::Wave waveOf(const LegionBosses::Boss& boss);

struct BossHunter {
    const GameData* player;
    double damage;
};
/// Who has hurt the boss; the first has done the most.
std::vector<BossHunter> huntersOf(const Role& role, const LegionBosses::Boss& boss);
/// The other members fight it too, and leave the last blow to the player.
void takeByOthers(LegionBosses::Boss& boss, double percent);
/// What the player's place in the boss's damage ranking brings: when he falls, or his week ends.
void payPlace(Role& role, const LegionBosses::Boss& boss);

int bossFightsADay();

// As the client is told: all bosses, and the player's own fights.
std::vector<LegionDetail::Boss> chainOf(const Role& role);
LegionInfo::BossFights fightsOf(const Role& role);
