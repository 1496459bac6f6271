#pragma once
#include "battle/BattleTime.h"
#include "battle/qyCombatDefine.h"

class Battle;
class qyBaseSkill;
class qyHero;

/// Combos. A blow of the player's may put a closing ring around its target. Who taps it well strikes again at
/// once, harder the later the tap, and faces the next ring: five blows in all.
class qyCombatQte {
public:
    explicit qyCombatQte(Battle& battle) : battle_(battle) {}

    /// A blow has landed.
    void checkQte(qyHero& attacker, qyHero& target, const qyBaseSkill& skill, double damage);
    void tap();
    void update();

    bool isRunning() const { return target_ != nullptr; }
    /// The battle waits until the ring has closed, tapped or not.
    bool isRingShown() const { return ringSince_ != kNever; }
    qyHero* getTarget() const { return target_; }
    /// Whom a unit in a combo must strike.
    qyHero* getTargetOf(const qyHero& attacker) const { return &attacker == attacker_ ? target_ : nullptr; }
    /// Of the last tap.
    EQTEEval getEval() const { return eval_; }
    double getEvalDamage(const qyHero& attacker) const;

    /// The repeated attack is over; it may have missed.
    void redoEnded() {
        if (!isRingShown()) exit();
    }
    void exit();

private:
    bool mayStart(const qyHero& attacker, const qyHero& target, const qyBaseSkill& skill,
                  double damage) const;
    double calcTriggerRate(const qyHero& attacker, const qyHero& target, const qyBaseSkill& skill) const;
    void showRing();
    void updateRing();
    void evaluate(EQTEEval grade);

    Battle& battle_;
    qyHero* attacker_ = nullptr;
    qyHero* target_ = nullptr;
    int count_ = 0;
    EQTEEval eval_ = EQTEEval::Bad;
    BattleTime ringSince_ = kNever;
    bool isTapped_ = false;
};
