#include "battle/skill/Skills.h"
#include "battle/skill/qyBaseTroopSkills.h"

// A thunder cart, which blows up when it is destroyed.

namespace {

class qyPiliche_0 final : public qyBaseMagicAttack {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Default, ESubTargetType::Row);
        hitFrame = 14_f;
        damageRatio = 0.5;
    }
};

class qyPiliche_1 final : public qyBaseMagicSuperSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_5);
        hitFrame = 27_f;
        damageRatio = 0.7;
    }
};

class qyPiliche_2 final : public qyBaseDeathBlast {
    void initMy() override { damageRatio = 0.3; }
};

const bool added = qySkillSystem::add<qyPiliche_0, qyPiliche_1, qyPiliche_2>(18, "Piliche");

}  // namespace
