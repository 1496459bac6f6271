#include "battle/buff/kind/ControlBuffs.h"
#include "battle/skill/Skills.h"

// Huatuo heals everybody and calls the fallen back.

namespace {

/// A blow that may stun; awake, often.
class qyHuatuo_0 final : public qyBaseNormalAttack {
    void initMy() override {
        sequenceName = ANIMATION_SEQUENCE_SKILL2;
        hitFrame = 15_f;
        damageRatio = 0.7;
    }
    void onHurt(const Hit& hit) override {
        if (isSucceedRate(hero->isAwake() ? 500 : 100))
            createControlBuff(hit.target, BUFF_TYPE_CONTROL_HUNMI);
    }
};

/// Heals his side and gives it MP; awake and below half his own life, he heals twice as much.
class qyHuatuo_1 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Self, ETargetType::Random_5);
        damageRatio = 0.75;
    }
    void action(Cast& cast) override {
        cast.aim().opening().rise().at(30_f).targetEffect().at(35_f).undark().each([this](qyHero& ally) {
            const double times = hero->isAwake() && hero->getHpPercent() < 50 ? 2 : 1;
            cure(ally, cureValue() * times, skillRecord->hitEffectId);
            ally.addMpAndTell(10);
        });
        cast.rest().retreat().finish();
    }
};

/// Calls one of the fallen back, awake with MP for both; while nobody has fallen, heals the weakest.
class qyHuatuo_2 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Self, ETargetType::Condition_MinHpPercent);
        sequenceName = ANIMATION_SEQUENCE_PHYATTACK;
        damageRatio = 0.8;
    }
    void action(Cast& cast) override {
        const HeroList fallen = selectTarget(sideType, ETargetType::Random_1_Died);
        fallen.empty() ? cast.aim() : cast.aim(fallen);
        cast.rise({.name = false}).at(13_f).each([this, revives = !fallen.empty()](qyHero& ally) {
            resurrect(ally, cureValue());
            if (!revives || !hero->isAwake()) return;
            ally.addMpAndTell(30);
            hero->addMpAndTell(30);
        });
        cast.rest().retreat().wait(0.4_s).finish();
    }
};

/// From his entrance on he takes less damage.
class qyHuatuo_3 final : public qyBaseSkill {
    void initMy() override { passiveTriggerType = EPassiveTriggerType::InitShow; }
    void action(Cast&) override {
        const double times = hero->isAwake() ? 2 : 1;
        popupSkillBubble();
        hero->addExtraDamageDefend(0.2 * times, getDamageAbsBase() * times);
        bubble(*hero, ECombatBubble::PhysicMagicDefendUp);
    }
};

/// His entrance gives him more life.
class qyHuatuo_4 final : public qyBaseSkill {
    void initMy() override {
        passiveTriggerType = EPassiveTriggerType::InitShow;
        sequenceName = ANIMATION_SEQUENCE_SHOW;
    }
    void action(Cast& cast) override {
        cast.rise({.name = false}).at(10_f).run([this] {
            popupSkillBubble();
            hero->addBuffMaxHp(hero, 0.2 + getDamageAbsBase() / std::max(hero->baseMaxHp(), 1.0));
            bubble(*hero, ECombatBubble::MaxHpUp);
        });
        cast.sound("audio/sound/skill_buff1.mp3").rest().finish();
    }
};

const bool added =
    qySkillSystem::add<qyHuatuo_0, qyHuatuo_1, qyHuatuo_2, qyHuatuo_3, qyHuatuo_4>(4010, "Huatuo");

}  // namespace
