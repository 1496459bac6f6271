#include "battle/skill/Skills.h"

// The statue of Laojun is there to be hit. Its turns and ultimates pass without a stir.

namespace {

class qyLaojunshenxiang final : public qyBaseSkill {
    void initMy() override { aimAt(ESideType::Self, ETargetType::Self); }
};
using Still = qyLaojunshenxiang;

const bool added = qySkillSystem::add<Still, Still, Still, Still, Still>(601, "Laojunshenxiang");

}  // namespace
