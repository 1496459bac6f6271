#include "battle/skill/Skills.h"

// Liubei as a god: a boss with a light hand and a terrible ultimate.

namespace {

class qyShenliubei_0 final : public qyBaseNormalAttack {
    void initMy() override {
        hitFrame = 12_f;
        damageRatio = 0.3;
    }
};

class qyShenliubei_1 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_5);
        damageRatio = 3;
    }
    void action(Cast& cast) override {
        cast.aim().opening().rise().at(30_f).targetEffect().at(42_f).targetEffect().strike();
        cast.rest().undark().retreat().finish();
    }
};

const bool added = qySkillSystem::add<qyShenliubei_0, qyShenliubei_1>(501, "Shenliubei");

}  // namespace
