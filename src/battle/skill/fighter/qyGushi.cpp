#include "battle/skill/Skills.h"
#include "battle/skill/qyBaseTroopSkills.h"

// A poisoner of the south, hard to hurt and dangerous in death.

namespace {

class qyGushi_0 final : public qyBaseMissileAttack {
    void initMy() override {
        hitFrame = 12_f;
        damageRatio = 0.7;
    }
};

/// Strikes everybody.
class qyGushi_1 final : public qyBaseMagicSuperSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_5);
        hitFrame = 33_f;
    }
};

/// From her entrance on she takes less damage.
class qyGushi_2 final : public qyBaseSkill {
    void initMy() override { passiveTriggerType = EPassiveTriggerType::InitShow; }
    void action(Cast&) override {
        popupSkillBubble();
        hero->addExtraDamageDefend(0.2, getDamageAbsBase());
        bubble(*hero, ECombatBubble::PhysicMagicDefendUp);
    }
};

/// Her death strikes everybody.
class qyGushi_3 final : public qyBaseDeathBlast {
    void initMy() override { damageRatio = 0.5; }
};

const bool added = qySkillSystem::add<qyGushi_0, qyGushi_1, qyGushi_2, qyGushi_3>(23, "Gushi");

}  // namespace
