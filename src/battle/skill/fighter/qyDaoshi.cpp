#include "battle/skill/Skills.h"

// A priest who calls down lightning, and rises once from the dead.

namespace {

/// A bolt for each of a row.
class qyDaoshi_0 final : public qyBaseMissileAttack {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Default, ESubTargetType::Row);
        hitFrame = 0.4_s;
        damageRatio = 0.5;
    }
};

/// Five strokes of lightning, each on anybody, or on the last body when nobody is left. They may stun.
class qyDaoshi_1 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_1);
        damageRatio = 0.4;
    }
    void action(Cast& cast) override {
        lastStruck_.clear();
        cast.aim().opening().rise().at(0.9_s);
        for (int stroke = 0; stroke < 5; ++stroke)
            cast.aimAnew([this] { return nextTarget(); }).targetEffect().strike().wait(0.4_s);
        cast.retreat().undark().finish();
    }
    HeroList nextTarget() {
        if (const HeroList next = selectTarget(sideType, targetType); !next.empty()) lastStruck_ = next;
        return lastStruck_;
    }
    void onHurt(const Hit& hit) override {
        if (isSucceedRate(300)) createControlBuff(hit.target, BUFF_TYPE_CONTROL_HUNMI);
    }

    HeroList lastStruck_;
};

/// His ultimate follows his return.
class qyDaoshi_3 final : public qyBaseSkill {};

/// Once he returns from death.
class qyDaoshi_2 final : public qyBaseSkill {
    void initMy() override {
        passiveTriggerType = EPassiveTriggerType::DeathAttack;
        damageRatio = 0.5;
        hero->reviveSequence = sequenceName;
    }
    void action(Cast& cast) override {
        if (!isFirstTime()) return;
        cast.wait(hero->getDiedDeltaTime()).lastBreath().at(COMBAT_DEATHATTACK_HITFRAME);
        cast.run([this] { cure(*hero, cureValue(), skillRecord->riseEffectId); }).rest();
        if (sibling<qyDaoshi_3>()) cast.offer<qyDaoshi_1>();
        cast.finish();
    }
};

const bool added = qySkillSystem::add<qyDaoshi_0, qyDaoshi_1, qyDaoshi_2, qyDaoshi_3>(24, "Daoshi");

}  // namespace
