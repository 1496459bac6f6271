#pragma once
#include "battle/BattleTime.h"
#include "battle/qyCombatDefine.h"

class Battle;
class qyBaseSkill;
class qyHero;

/// Rounds and whose turn it is. In every round the left side begins and the sides take turns, each in slot
/// order; a side that is through lets the other go on.
class qyCombatRound {
public:
    explicit qyCombatRound(Battle& battle) : battle_(battle) {}

    int maxRound = FIGHT_TOTAL_ROUND;
    /// Nobody gets a turn; casts play on.
    bool suspended = false;

    /// Begins round 1, of the battle or of a new wave.
    void start();
    void update();
    /// Tells the view once of the next round, as soon as this one is through.
    void announceNext();

    /// Within the wave.
    int getCurRound() const { return curRound_; }
    /// In the whole battle.
    int getAccumRound() const { return accumRound_; }
    bool isTimeOver() const;
    /// Whoever hasn't won by the last round has lost. Where both sides have another team, one comes in.
    bool endsWithLastRound() const;
    /// It acts, and its turn isn't over.
    bool isTurnOf(const qyHero& hero) const;

    /// Repeats its normal attack next.
    void setRedoHero(qyHero* hero) { redoHero_ = hero; }
    /// Somebody is on the way: the turn isn't lost.
    void restartTurnTime();
    /// A turn or an ultimate begins. What answers it holds the others only for a while.
    void beginHold();

private:
    void nextRound();
    void updateCurrRound();
    bool isHeld() const;
    bool isHeldByAnswers() const;
    bool isDecided() const;
    bool fireDeathSkill(ForceType side);
    bool isRedoDue() const;
    bool redoAttack();
    bool castAutoBigSkill();
    bool checkAutoBigSkill(ForceType side);
    void pickNext();
    void followScript();
    qyHero* getCurRoundAttackHero(ForceType side);
    bool curRoundIsOver() const;
    bool isAnyTurnDue(ForceType side, std::size_t from = 0) const;
    bool isSideThrough(ForceType side) const;

    Battle& battle_;
    int curRound_ = 0;
    int accumRound_ = 0;
    bool isNextAnnounced_ = false;
    ForceType currAttackForceType_ = ForceType::Left;
    ForceType currBigSkillAttackForceType_ = ForceType::Left;
    /// Places in the sides' lists from which the next actor is looked for.
    std::array<std::size_t, 2> fightIndex_{};
    qyHero* attackerHero_ = nullptr;
    qyHero* redoHero_ = nullptr;
    BattleTime turnSince_{};
    BattleTime heldSince_{};
};
