#include "battle/skill/Skills.h"

// The Diaochan of the first battle of all, who never comes to her ultimate.

namespace {

class qyFSDiaochan_0 final : public qyBaseNormalAttack {
    void initMy() override {
        hitFrame = 8_f;
        riseEffectDelayTime = 5_f;
        damageRatio = 0.7;
    }
};

class qyFSDiaochan_1 final : public qyBaseSkill {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Random_5); }
};

const bool added = qySkillSystem::add<qyFSDiaochan_0, qyFSDiaochan_1>(20007, "FSDiaochan");

}  // namespace
