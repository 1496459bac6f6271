#include "battle/buff/kind/ControlBuffs.h"
#include "battle/skill/qyBoostedSkill.h"

// Huaman shoots, and silences the enemy who is nearest to his ultimate.

namespace {

/// From her entrance on she takes less magic damage, and her shots are harder.
class qyHuaman_2 final : public qyBaseSkill {
    void initMy() override {
        passiveTriggerType = EPassiveTriggerType::InitShow;
        damageRatio = 0.2;
    }
    void action(Cast&) override {
        popupSkillBubble();
        hero->damageOf(EAttackType::Magic).defendRatio *= 0.8;
        bubble(*hero, ECombatBubble::MagicDefendUp);
    }
};

class qyHuaman_0 final : public qyBoostedSkill<qyHuaman_2, qyBaseMissileAttack> {
    void initMy() override {
        sequenceName = ANIMATION_SEQUENCE_SKILL2;
        hitFrame = 12_f;
    }
};

class qyHuaman_1 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Condition_MaxMp);
        damageRatio = 2;
    }
    void action(Cast& cast) override {
        cast.aim().opening().rise().at(33_f).undark().targetEffect();
        cast.at(51_f).strike().rest().retreat().finish();
    }
    void onHurt(const Hit& hit) override { createControlBuff(hit.target, BUFF_TYPE_CONTROL_CHENMO); }
};

const bool added = qySkillSystem::add<qyHuaman_0, qyHuaman_1, qyHuaman_2>(2024, "Huaman");

}  // namespace
