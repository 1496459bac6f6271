#include "battle/skill/Skills.h"

// A sword soldier. Both skills strike the enemy that faces him.

namespace {

class qyDaobing_0 final : public qyBaseNormalAttack {
    void initMy() override { hitFrame = 7_f; }
};

/// Three blows, together one strike of threefold damage.
class qyDaobing_1 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Default);
        damageRatio = 3;
        damageSectionCount = 3;
    }
    void action(Cast& cast) override {
        cast.aim().opening().charge().rise();
        cast.at(27_f).strike().riseEffect().at(36_f).strike().riseEffect().at(47_f).strike();
        cast.rest().undark().retreat().finish();
    }
};

const bool added = qySkillSystem::add<qyDaobing_0, qyDaobing_1>(1, "Daobing");

}  // namespace
