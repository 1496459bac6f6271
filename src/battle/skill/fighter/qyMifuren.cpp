#include "battle/buff/kind/PropertyBuffs.h"
#include "battle/buff/kind/ShieldBuffs.h"
#include "battle/skill/Skills.h"

// Mifuren looks after the most wounded of her side, whatever she does.

namespace {

/// A small heal after each of her other skills.
class qyMifuren_3 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Self, ETargetType::Condition_MinHpPercent);
        sequenceName = ANIMATION_SEQUENCE_SKILL2;
        damageRatio = 0.1;
    }
    void actionEx(Cast& cast) override {
        cast.rise().at(19_f).aimAnew().each([this](qyHero& ally) {
            cure(ally, cureValue());
            if (hero->isAwake()) ally.addMpAndTell(20);
        });
        cast.rest();
    }
};

class qyMifuren_0 final : public qyBaseSkill {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Default); }
    void action(Cast& cast) override {
        cast.aim().rise().at(9_f).targetEffect().wait(7_f).strike().rest().weave<qyMifuren_3>().finish();
    }
};

/// What she takes from the healthiest enemy goes to the most wounded ally.
class qyMifuren_1 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Condition_MaxHp);
        damageRatio = 1.5;
    }
    void action(Cast& cast) override {
        cast.aim().opening().rise().at(28_f).targetEffect().wait(20_f).strike();
        cast.rest().undark().retreat().weave<qyMifuren_3>().finish();
    }
    void onHurt(const Hit& hit) override {
        for (qyHero* ally : selectAllies(ETargetType::Condition_MinHpPercent)) {
            ally->addHp(hero, hit.damage);
            view().cured(*hero, *ally);
            if (hero->isAwake()) createBuff(*ally, BUFF_TYPE_SHIELD_ROUNDREDUCE, 0.5, 0, 2);
        }
    }
};

/// A heal over two turns.
class qyMifuren_2 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Self, ETargetType::Condition_MinHpPercent);
        sequenceName = ANIMATION_SEQUENCE_SHOW;
        damageRatio = 0.5;
    }
    void action(Cast& cast) override {
        cast.aim().rise().each([this](qyHero& ally) {
            const double times = hero->isAwake() && ally.getHpPercent() < 50 ? 2 : 1;
            createBuff(ally, BUFF_TYPE_PROPERTY_HP_UP, cureValue() * times, 0, 2);
        });
        cast.rest(15_f).weave<qyMifuren_3>().finish();
    }
};

/// Her entrance hardens her side for good.
class qyMifuren_4 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Self, ETargetType::Random_5);
        passiveTriggerType = EPassiveTriggerType::InitShow;
        sequenceName = ANIMATION_SEQUENCE_SHOW;
    }
    void action(Cast& cast) override {
        cast.aim().rise().at(15_f).each([this](qyHero& ally) {
            const double times = hero->isAwake() ? 2 : 1;
            ally.addExtraDamageDefend(0.15 * times, getDamageAbsBase() * times);
            bubble(ally, ECombatBubble::PhysicMagicDefendUp);
        });
        cast.sound("audio/sound/skill_buff1.mp3").rest().finish();
    }
};

const bool added =
    qySkillSystem::add<qyMifuren_0, qyMifuren_1, qyMifuren_2, qyMifuren_3, qyMifuren_4>(2018, "Mifuren");

}  // namespace
