#include "battle/skill/Skills.h"

// A crossbowman, who saves his best bolt for the weakest.

namespace {

class qyNubing_0 final : public qyBaseMissileAttack {
    void initMy() override { hitFrame = 17_f; }
};

class qyNubing_1 final : public qyBaseMissileSuperSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Condition_MinHpPercent);
        hitFrame = 27_f;
        damageRatio = 2;
    }
};

const bool added = qySkillSystem::add<qyNubing_0, qyNubing_1>(10, "Nubing");

}  // namespace
