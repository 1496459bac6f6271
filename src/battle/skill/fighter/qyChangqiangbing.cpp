#include "battle/skill/Skills.h"

// A spearman. Both skills go through the whole row that faces him.

namespace {

class qyChangqiangbing_0 final : public qyBaseNormalAttack {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Default, ESubTargetType::Row);
        hitFrame = 0.4_s;
        damageRatio = 0.5;
    }
};

class qyChangqiangbing_1 final : public qyBaseNormalAttackSuperSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Default, ESubTargetType::Row);
        hitFrame = 37_f;
    }
};

const bool added = qySkillSystem::add<qyChangqiangbing_0, qyChangqiangbing_1>(3, "Changqiangbing");

}  // namespace
