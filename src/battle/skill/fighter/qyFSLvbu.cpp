#include "battle/skill/Skills.h"

// The Lvbu of the first battle of all, who never comes to his ultimate.

namespace {

class qyFSLvbu_0 final : public qyBaseSkill {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Default); }
    void action(Cast& cast) override {
        cast.aim().charge().rise().at(16_f).strike().rest().retreat().finish();
    }
};

class qyFSLvbu_1 final : public qyBaseSkill {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Random_1); }
};

const bool added = qySkillSystem::add<qyFSLvbu_0, qyFSLvbu_1>(20006, "FSLvbu");

}  // namespace
