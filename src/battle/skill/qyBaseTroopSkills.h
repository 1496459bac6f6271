#pragma once
#include "battle/buff/kind/ControlBuffs.h"
#include "battle/buff/kind/ShieldBuffs.h"
#include "battle/skill/qyBaseAttacks.h"

// Skills of troops that lesser heroes have learnt too.

/// Missiles in an arc, a section of the damage each: the first at who faces it, the others at anybody.
class qyBaseScatterSuperSkill : public qyBaseSkill {
protected:
    void shootsAt(std::vector<BattleTime> frames) {
        aimAt(ESideType::Enemy, ETargetType::Random_1);
        missilePathType = EPathType::Bezier;
        damageRatio = damageSectionCount = static_cast<int>(frames.size());
        frames_ = std::move(frames);
    }
    void action(Cast& cast) override {
        cast.aim().opening().rise();
        // Nobody is lifted out of the dark before a missile is meant for them.
        targetList.clear();
        for (const BattleTime frame : frames_) {
            cast.at(frame).aimAnew([this, isFirst = frame == frames_.front()] {
                targetType = isFirst ? ETargetType::Default : ETargetType::Random_1;
                return selectTarget(sideType, targetType);
            });
            cast.volley();
        }
        cast.rest().undark().retreat().finishMissile(ECastEnd::LastMissile);
    }

private:
    std::vector<BattleTime> frames_;
};

/// Taunts whom it hits, who may be anybody.
class qyBaseTauntAttack : public qyBaseNormalAttack {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_1);
        hitFrame = 8_f;
        riseEffectDelayTime = 4_f;
    }
    void onHurt(const Hit& hit) override { createControlBuff(hit.target, BUFF_TYPE_CONTROL_CHAOFENG); }
};

/// Shields its whole side with a fifth of its own hit points.
class qyBaseShieldSuperSkill : public qyBaseSkill {
    void initMy() override { aimAt(ESideType::Self, ETargetType::Random_5); }
    void action(Cast& cast) override {
        cast.aim().opening().rise().effect(skillRecord->targetEffectId).at(35_f).undark().at(60_f);
        cast.each([this](qyHero& ally) {
            createShield(ally, BUFF_TYPE_SHIELD_PHYSICMAGIC, hero->maxHp * 0.2 + getDamageAbsBase());
        });
        cast.rest().retreat().finish();
    }
};

/// Two cuts.
class qyBaseTwinAttack : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Default);
        damageRatio = damageSectionCount = 2;
    }
    void action(Cast& cast) override {
        cast.aim().charge().rise().at(7_f).strike().at(12_f).strike().rest().retreat().finish();
    }
};

/// Three cuts, the last after a pause.
class qyBaseTwinSuperSkill : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Default);
        damageRatio = damageSectionCount = 3;
    }
    void action(Cast& cast) override {
        cast.aim().opening().charge().rise().at(28_f).strike().at(32_f).strike().at(45_f).strike();
        cast.rest().undark().retreat().finish();
    }
};

/// Three chops, together one strike of threefold damage.
class qyBaseChopSuperSkill : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Default);
        damageRatio = damageSectionCount = 3;
    }
    void action(Cast& cast) override {
        cast.aim().opening().charge().rise();
        cast.at(27_f).strike().riseEffect().at(36_f).strike().riseEffect().at(47_f).strike();
        cast.rest().undark().retreat().finish();
    }
};

/// Strikes all enemies whenever its unit is killed.
class qyBaseDeathBlast : public qyBaseSkill {
public:
    qyBaseDeathBlast() {
        aimAt(ESideType::Enemy, ETargetType::Random_5);
        passiveTriggerType = EPassiveTriggerType::DeathAttack;
    }
    void action(Cast& cast) override {
        cast.aim().lastBreath().at(COMBAT_DEATHATTACK_HITFRAME).strike().rest().finish();
    }
};

/// A passive that adds a fifth and its flat value to the normal attack, a `qyBoostedSkill`.
class qyBaseHoning : public qyBaseNamedPassive {
public:
    qyBaseHoning() { damageRatio = 0.2; }
};
