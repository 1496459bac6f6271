#include "battle/buff/kind/PropertyBuffs.h"
#include "battle/skill/Skills.h"

// A sword soldier with a shield.

namespace {

class qyDaodunbing_0 final : public qyBaseNormalAttack {
    void initMy() override { hitFrame = 8_f; }
};

/// Takes half of every physical hit for two rounds.
class qyDaodunbing_1 final : public qyBaseSkill {
    void initMy() override { aimAt(ESideType::Self, ETargetType::Self); }
    void action(Cast& cast) override {
        cast.aim().opening().rise().at(1_s).each(
            [this](qyHero& self) { createBuff(self, BUFF_TYPE_PROPERTY_DAMAMGE_DEFEND_PHYSIC, 0.5, 0, 2); });
        cast.rest().undark().retreat().finish();
    }
};

const bool added = qySkillSystem::add<qyDaodunbing_0, qyDaodunbing_1>(2, "Daodunbing");

}  // namespace
