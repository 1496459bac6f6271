#pragma once
#include "battle/Battle.h"
#include "battle/skill/Cast.h"

// The most common casts, complete. A skill of such a shape sets its numbers in `initMy` and, where it does
// more than damage, what follows a hit in `onHurt`.

/// Runs up to the enemy, strikes and runs back.
class qyBaseNormalAttack : public qyBaseSkill {
public:
    qyBaseNormalAttack() {
        aimAt(ESideType::Enemy, ETargetType::Default);
        hitFrame = 0.25_s;
    }
    void action(Cast& cast) override {
        cast.aim()
            .charge()
            .rise({.effectAfter = riseEffectDelayTime})
            .at(hitFrame)
            .strike()
            .rest()
            .retreat()
            .finish();
    }

protected:
    BattleTime riseEffectDelayTime{};
};

class qyBaseNormalAttackSuperSkill : public qyBaseSkill {
public:
    qyBaseNormalAttackSuperSkill() {
        aimAt(ESideType::Enemy, ETargetType::Default);
        hitFrame = 25_f;
    }
    void action(Cast& cast) override {
        cast.aim().opening().charge().rise().at(hitFrame).strike().rest().undark().retreat().finish();
    }
};

/// Lets something happen to the enemy from where it stands.
class qyBaseMagicAttack : public qyBaseSkill {
public:
    qyBaseMagicAttack() {
        aimAt(ESideType::Enemy, ETargetType::Default);
        hitFrame = 0.25_s;
    }
    void action(Cast& cast) override {
        cast.aim()
            .rise()
            .at(hitFrame)
            .targetEffect()
            .wait(attackHitDelayTime)
            .strike()
            .rest()
            .retreat()
            .finish();
    }

protected:
    /// From the effect on the targets to the damage.
    BattleTime attackHitDelayTime = 5_f;
};

class qyBaseMagicSuperSkill : public qyBaseSkill {
public:
    qyBaseMagicSuperSkill() {
        aimAt(ESideType::Enemy, ETargetType::Default);
        hitFrame = 25_f;
    }
    void action(Cast& cast) override {
        cast.aim().opening().rise().at(hitFrame).targetEffect().wait(hitDelayTime).strike();
        cast.rest().undark().retreat().finish();
    }

protected:
    BattleTime hitDelayTime{};
};

/// Shoots. The first missile that arrives ends the cast, the others still hit.
class qyBaseMissileAttack : public qyBaseSkill {
public:
    qyBaseMissileAttack() {
        aimAt(ESideType::Enemy, ETargetType::Default);
        hitFrame = 0.18_s;
    }
    void action(Cast& cast) override { cast.aim().rise().at(hitFrame).volley().rest().finishMissile(); }
};

/// Nobody waits for its missiles longer than three seconds.
class qyBaseMissileSuperSkill : public qyBaseSkill {
public:
    qyBaseMissileSuperSkill() {
        aimAt(ESideType::Enemy, ETargetType::Default);
        hitFrame = 25_f;
    }
    void action(Cast& cast) override {
        cast.aim().opening().rise().at(hitFrame).volley().rest().undark().retreat().settle();
        endAfter(3_s + kBattleTick, ++casts_, hero->getFrozenTime());
    }

private:
    /// While a treasure strikes, the cast stands still, and that doesn't count.
    void endAfter(BattleTime wait, int cast, BattleTime frozenSoFar) {
        battle().later(wait, [this, cast, frozenSoFar] {
            if (cast != casts_) return;
            const BattleTime frozen = hero->getFrozenTime();
            frozen > frozenSoFar ? endAfter(frozen - frozenSoFar, cast, frozen) : setActioning(false);
        });
    }

    int casts_ = 0;
};

/// A passive that only names itself at its unit's entrance; it works through its siblings or its rules for
/// hits.
class qyBaseNamedPassive : public qyBaseSkill {
public:
    qyBaseNamedPassive() { passiveTriggerType = EPassiveTriggerType::InitShow; }
    void action(Cast&) override { popupSkillBubble(); }
};
