#include "battle/skill/Skills.h"

// A lancer, who rides through a whole row.

namespace {

class qyQianqibing_0 final : public qyBaseNormalAttack {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Default, ESubTargetType::Row);
        hitFrame = 12_f;
        damageRatio = 0.5;
    }
};

class qyQianqibing_1 final : public qyBaseNormalAttackSuperSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Default, ESubTargetType::Row);
        hitFrame = 29_f;
    }
};

const bool added = qySkillSystem::add<qyQianqibing_0, qyQianqibing_1>(8, "Qianqibing");

}  // namespace
