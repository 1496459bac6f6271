#include "battle/buff/kind/ControlBuffs.h"
#include "battle/skill/Skills.h"
#include "battle/skill/qyBaseTroopSkills.h"
#include "battle/skill/qyBoostedSkill.h"

// Zumao heals and heartens his side, and may silence.

namespace {

/// His normal attack is harder and may silence.
class qyZumao_2 final : public qyBaseHoning {};

/// A spell on the enemy before him.
class qyZumao_0 final : public qyBoostedSkill<qyZumao_2, qyBaseMagicAttack> {
    void initMy() override { hitFrame = 11_f; }
    void onHurt(const Hit& hit) override {
        if (sibling<qyZumao_2>() && isSucceedRate(100))
            createControlBuff(hit.target, BUFF_TYPE_CONTROL_CHENMO);
    }
};

/// Heals all allies and gives them MP.
class qyZumao_1 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Self, ETargetType::Random_5);
        sequenceName = ANIMATION_SEQUENCE_SKILL2;
    }
    void action(Cast& cast) override {
        cast.aim()
            .opening()
            .rise()
            .targetEffect()
            .sound("audio/sound/rise_normal.mp3")
            .each([this](qyHero& ally) {
                ally.resume();
                cure(ally, cureValue());
                ally.addMpAndTell(10);
            });
        cast.rest(25_f).undark().retreat().finish();
    }
};

const bool added = qySkillSystem::add<qyZumao_0, qyZumao_1, qyZumao_2>(3022, "Zumao");

}  // namespace
