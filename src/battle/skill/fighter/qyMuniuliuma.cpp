#include "battle/skill/Skills.h"

// The wooden ox, which mends itself.

namespace {

class qyMuniuliuma_0 final : public qyBaseNormalAttack {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Default, ESubTargetType::Row);
        hitFrame = 10_f;
        damageRatio = 0.5;
    }
};

class qyMuniuliuma_1 final : public qyBaseSkill {
    void action(Cast& cast) override {
        cast.opening().rise().at(30_f).run(
            [this] { cure(*hero, hero->maxHp * 0.6, skillRecord->targetEffectId); });
        cast.rest().undark().retreat().finish();
    }
};

const bool added = qySkillSystem::add<qyMuniuliuma_0, qyMuniuliuma_1>(17, "Muniuliuma");

}  // namespace
