#include "battle/buff/kind/ControlBuffs.h"
#include "battle/skill/Skills.h"

// Zhoucang draws the blows on himself and bears them.

namespace {

/// Taunts whom he hits.
class qyZhoucang_0 final : public qyBaseNormalAttack {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_1);
        hitFrame = 7_f;
    }
    void onHurt(const Hit& hit) override { createControlBuff(hit.target, BUFF_TYPE_CONTROL_CHAOFENG); }
};

/// Heals a fifth of his hit points.
class qyZhoucang_1 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Self, ETargetType::Self);
        skillDurationTime = 88_f;
    }
    void action(Cast& cast) override {
        cast.aim().opening().rise().sound("audio/sound/rise_normal.mp3").at(53_f);
        cast.run(
            [this] { cure(*hero, hero->maxHp * 0.2 + getDamageAbsBase(), skillRecord->targetEffectId); });
        cast.rest().undark().retreat().finish();
    }
};

/// Takes less physical damage from his entrance on.
class qyZhoucang_2 final : public qyBaseSkill {
    void initMy() override { passiveTriggerType = EPassiveTriggerType::InitShow; }
    void action(Cast&) override {
        popupSkillBubble();
        DamageModifier& damage = hero->damageOf(EAttackType::Physic);
        damage.defendRatio *= 0.8;
        damage.defendAbs += getDamageAbsBase();
        bubble(*hero, ECombatBubble::PhysicMagicDefendUp);
    }
};

const bool added = qySkillSystem::add<qyZhoucang_0, qyZhoucang_1, qyZhoucang_2>(2022, "Zhoucang");

}  // namespace
