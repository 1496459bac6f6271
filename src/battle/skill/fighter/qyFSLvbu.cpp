#include "battle/skill/Skills.h"

// The Lvbu of the first battle of all, who never comes to his ultimate.

namespace {

class qyFSLvbu_0 final : public qyBaseNormalAttack {
    void initMy() override { hitFrame = 16_f; }
};

class qyFSLvbu_1 final : public qyBaseSkill {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Random_1); }
};

const bool added = qySkillSystem::add<qyFSLvbu_0, qyFSLvbu_1>(20006, "FSLvbu");

}  // namespace
