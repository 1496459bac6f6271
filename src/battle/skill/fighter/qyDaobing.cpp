#include "battle/skill/Skills.h"
#include "battle/skill/qyBaseTroopSkills.h"

// A sword soldier. Both skills strike the enemy that faces him.

namespace {

class qyDaobing_0 final : public qyBaseNormalAttack {
    void initMy() override { hitFrame = 7_f; }
};

class qyDaobing_1 final : public qyBaseChopSuperSkill {};

const bool added = qySkillSystem::add<qyDaobing_0, qyDaobing_1>(1, "Daobing");

}  // namespace
