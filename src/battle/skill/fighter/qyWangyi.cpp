#include "battle/skill/Skills.h"
#include "battle/skill/qyBaseTroopSkills.h"
#include "battle/skill/qyBoostedSkill.h"

// Wangyi fights with two blades, and learns to go for the weakest.

namespace {

class qyWangyi_2 final : public qyBaseHoning {
    void action(Cast&) override {
        popupSkillBubble();
        if (qyBaseSkill* attack = hero->skill(0)) attack->targetType = ETargetType::Condition_MinHpPercent;
    }
};

class qyWangyi_0 final : public qyBoostedSkill<qyWangyi_2, qyBaseTwinAttack> {};
class qyWangyi_1 final : public qyBaseTwinSuperSkill {};

const bool added = qySkillSystem::add<qyWangyi_0, qyWangyi_1, qyWangyi_2>(1020, "Wangyi");

}  // namespace
