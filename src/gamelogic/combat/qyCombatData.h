#pragma once
#include "battle/qyCombatDefine.h"
#include "protocol/records/HeroEntry.h"
#include "tables/campaign/CampaignEnums.h"

struct CombatKind;

/// What the server said before and after one battle, and how the player stood when it began. It stays until
/// the next battle starts: result windows read it after the battle is gone.
class qyCombatData {
public:
    qyCombatData(const CombatKind& ofKind, Value readyAnswer);

    const CombatKind& kind;
    /// The RetData of the fight-start answer, with the battle record BattleInfo in it.
    const Value readyAckData;
    /// What the fight-start request was called with.
    const Value startCall;

    // Campaign levels and trials; 0 in other battles.
    bool isLevelType() const;
    ELevelType getLevelType() const { return static_cast<ELevelType>(levelNumber("LevelType")); }
    int getForceId() const { return levelNumber("ForceId"); }
    int getLevelId() const { return levelNumber("LevelId"); }
    ETrialType getTrialType() const;

    // Before the battle.
    const int backupRoleLevel;
    /// 0 for a level that had never been won.
    int getLastLevelStar() const { return lastLevelStar_; }
    /// One of the player's fighters as it was: its level, experience and skill points. Null for others.
    const HeroEntry* getBackupHero(int templateId) const;

    // The result answer; empty until it arrives.
    void setBalanceAwards(const Value& answer, EBattleResult grade, const Value& awards, double rank = 0);
    /// Its RetData.
    Value balanceAckData;
    EBattleResult result = EBattleResult::Fail;
    /// Records of Type, Id and Count.
    Value awardList;
    /// What an arena battle earns beside its awards.
    double awardRank = 0;
    /// What else the battle has changed, in words: a rank, a score.
    std::string outcome;
    /// The player's side had full morale by hand, and cast no ultimate from beginning to end.
    bool forgotUltimates = false;
    /// The line-up's fight value has changed meanwhile, which is told when the player is back.
    bool changedFightValue = false;

private:
    int levelNumber(std::string_view field) const;
    void backupHeros();

    int lastLevelStar_ = 0;
    std::map<int, HeroEntry> backupHeros_;
};
