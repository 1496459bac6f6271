#include "battle/buff/kind/ControlBuffs.h"
#include "battle/skill/Skills.h"
#include "battle/skill/qyBaseRevival.h"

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
        cast.aim().opening().rise().at(0.9_s);
        // Nobody is lifted out of the dark before a stroke is meant for them.
        targetList.clear();
        for (int stroke = 0; stroke < 5; ++stroke)
            cast.aimAnew([this] { return nextTarget(); }).targetEffect().strike().wait(0.4_s);
        cast.retreat().undark().finish();
    }
    HeroList nextTarget() {
        const HeroList next = selectTarget(sideType, targetType);
        return next.empty() ? targetList : next;
    }
    void onHurt(const Hit& hit) override {
        if (isSucceedRate(300)) createControlBuff(hit.target, BUFF_TYPE_CONTROL_HUNMI);
    }
};

/// His ultimate follows his return.
class qyDaoshi_3 final : public qyBaseSkill {};

/// Once he returns from death.
class qyDaoshi_2 final : public qyBaseRevival {
    void initMy() override { hero->reviveSequence = sequenceName; }
    void followUp(Cast& cast) override {
        if (sibling<qyDaoshi_3>()) cast.offer<qyDaoshi_1>();
    }
};

const bool added = qySkillSystem::add<qyDaoshi_0, qyDaoshi_1, qyDaoshi_2, qyDaoshi_3>(24, "Daoshi");

}  // namespace
