#pragma once
#include <any>
#include <list>

#include "battle/HeroList.h"
#include "battle/qyCombatDefine.h"
#include "battle/qyCombatLegend.h"
#include "protocol/records/BattleInfo.h"

class Battle;
class qyHero;

/// One side of a battle with its waves.
class qyCombatPlayer {
public:
    qyCombatPlayer(Battle& battle, ForceType side, const std::vector<BattleInfo::Player>& players,
                   const std::vector<BattleInfo::Wave>& waves);
    ~qyCombatPlayer();

    qyCombatLegend legend;

    /// The units of the current wave by slot.
    const HeroList& getHeros() const { return heros_; }
    int getCurSection() const { return curSection_; }

    bool isLastSection() const;
    /// All units of the wave are dead and gone, and nobody acts any more.
    bool curSectionIsOver() const;
    bool needNextSection() const { return !isLastSection() && curSectionIsOver(); }
    bool isOver() const { return curSectionIsOver() && isLastSection(); }
    void initHeros(int wave);
    void gotoNextSection();
    /// Counts the waves that are left as beaten.
    void skipSections();
    /// For the side that stays while the other changes its wave.
    void clearHeroAddedProperty();

    int getLivedHeroCount() const;
    bool isAllDied() const;
    bool isAllRealDied() const;
    /// And none of them will rise any more.
    bool isBeaten() const;
    double getMaxTotalHp() const;
    double getCurTotalHp() const;
    int getCurrHpPercent() const;
    /// Damage that the side dealt, each wave's total rounded up.
    double getBigBossHitHpStat() const;
    double getBigBossCurrHpPercent() const;
    double getTotalFightValue() const;
    /// Whose the current wave is; null for one of nobody's.
    const BattleInfo::Player* getCurPlayerBaseInfo() const;
    /// It is of the player who began the battle, and not of a comrade who came in after them.
    bool isOwnTeam() const;
    /// Of the current wave: how far its formation is studied, and its bonuses as the screen lists them.
    int getFormationLevel() const { return curWave().TechDetail.Level; }
    const Value& getBattleAttrList() const { return curWave().BattleAttrList; }

    /// What skills keep for the whole side and the whole battle, one of each type; made when first asked for.
    template <class State>
    State& shared() {
        for (std::any& kept : shared_) {
            if (auto* state = std::any_cast<State>(&kept)) return *state;
        }
        return shared_.emplace_back().emplace<State>();
    }

    /// Bonuses for hero types against each other: force against intelligence, and so on around.
    double lizhiDamageAdd = 0;
    double zhitiDamageAdd = 0;
    double tiliDamageAdd = 0;

private:
    const BattleInfo::Wave& curWave() const;
    void fieldWave(const BattleInfo::Wave& wave);
    void fieldHero(const BattleInfo::Hero& entry, const BattleInfo::Wave& wave);
    void bringBuff(qyHero& hero, int buffId, std::optional<std::pair<double, double>> params);
    double getCurSectionHitHpStat() const;

    Battle& battle_;
    const ForceType forceType_;
    const std::vector<BattleInfo::Player>& players_;
    const std::vector<BattleInfo::Wave>& waves_;
    const int waveCount_;
    /// The units of all waves: who is gone may still be somebody's last attacker.
    std::vector<std::unique_ptr<qyHero>> owned_;
    HeroList heros_;
    std::list<std::any> shared_;
    int curSection_ = 1;
    double lastBossStatAccum_ = 0;
};
