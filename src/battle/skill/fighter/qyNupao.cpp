#include "battle/skill/Skills.h"

// A crossbow on a cart.

namespace {

class qyNupao_0 final : public qyBaseMissileAttack {
    void initMy() override {
        hitFrame = 13_f;
        missilePathType = EPathType::Bezier;
    }
};

/// Shoots at a row or a column, as the coin falls.
class qyNupao_1 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Default, ESubTargetType::Row);
        missilePathType = EPathType::Bezier;
    }
    void action(Cast& cast) override {
        subTargetType = isSucceedRate(500) ? ESubTargetType::Column : ESubTargetType::Row;
        cast.aim().opening().rise().at(27_f).volley().rest().undark().retreat().finishMissile();
    }
};

const bool added = qySkillSystem::add<qyNupao_0, qyNupao_1>(16, "Nupao");

}  // namespace
