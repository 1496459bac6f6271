#include "battle/buff/kind/PropertyBuffs.h"
#include "battle/skill/qyBoostedSkill.h"

// Yanliang whets his blade before every charge.

namespace {

/// Before every skill: he hits harder while a unit of force lives on his side.
class qyYanliang_4 final : public qyBaseSkill {
    void initMy() override { sequenceName = ANIMATION_SEQUENCE_SKILL2; }
    void actionEx(Cast& cast) override {
        cast.rise().at(0.7_s).run([this] {
            if (std::ranges::any_of(allies(), &qyHero::isForceHero))
                createBuff(*hero, BUFF_TYPE_PROPERTY_DAMAMGE_PHYSIC, 0.07, getDamageAbsBase(), 1);
        });
        cast.rest();
    }
};

/// One cut.
class qyYanliang_0 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Default);
        damageRatio = 0.5;
    }
    void action(Cast& cast) override {
        cast.aim().weave<qyYanliang_4>().charge().rise().at(11_f).strike().rest().retreat().finish();
    }
};

/// Cuts through a row.
class qyYanliang_1 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Default, ESubTargetType::Row);
        damageRatio = 1.5;
    }
    void action(Cast& cast) override {
        cast.aim().opening().weave<qyYanliang_4>().charge().rise().at(29_f).strike();
        cast.rest().undark().retreat().finish();
    }
};

/// His normal attack twice, a little harder.
class qyYanliang_2 final : public qyBoostedSkill<qyYanliang_0> {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Default);
        sequenceName = ANIMATION_SEQUENCE_PHYATTACK;
        damageRatio = 0.1;
    }
    void action(Cast& cast) override {
        cast.aim().weave<qyYanliang_4>().charge().rise().at(11_f).strike().rest();
        cast.rise().at(11_f).strike().rest().retreat().finish();
    }
};

/// He enters stronger for every unit of force or stamina on his side.
class qyYanliang_3 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Self, ETargetType::Random_5);
        passiveTriggerType = EPassiveTriggerType::InitShow;
    }
    void action(Cast&) override {
        popupSkillBubble();
        DamageModifier& physic = hero->damageOf(EAttackType::Physic);
        for (const qyHero* ally : selectTarget(sideType, targetType)) {
            if (!ally->isForceHero() && !ally->isTiliHero()) continue;
            physic.ratio += 0.05;
            physic.abs += getDamageAbsBase();
            bubble(*ally, ECombatBubble::PhysicDamageUp);
        }
    }
};

const bool added = qySkillSystem::add<qyYanliang_0, qyYanliang_1, qyYanliang_2, qyYanliang_3, qyYanliang_4>(
    4015, "Yanliang");

}  // namespace
