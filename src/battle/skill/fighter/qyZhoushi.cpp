#include "battle/buff/kind/ControlBuffs.h"
#include "battle/skill/Skills.h"
#include "battle/skill/qyBaseRevival.h"

// Zhoushi charms the healthiest enemy, and comes back from the dead once.

namespace {

/// Shoots at the enemy before her.
class qyZhoushi_0 final : public qyBaseMissileAttack {
    void initMy() override { hitFrame = 15_f; }
};

/// Shoots at the enemy with the most hit points, and may stun it.
class qyZhoushi_1 final : public qyBaseMissileSuperSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Condition_MaxHp);
        damageRatio = 2;
    }
    void onHurt(const Hit& hit) override {
        if (isSucceedRate(500)) createControlBuff(hit.target, BUFF_TYPE_CONTROL_HUNMI);
    }
};

/// She rises again.
class qyZhoushi_2 final : public qyBaseRevival {};

const bool added = qySkillSystem::add<qyZhoushi_0, qyZhoushi_1, qyZhoushi_2>(4023, "Zhoushi");

}  // namespace
