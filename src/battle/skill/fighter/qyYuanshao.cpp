#include "battle/buff/kind/ControlBuffs.h"
#include "battle/buff/kind/PropertyBuffs.h"
#include "battle/skill/Manoeuvres.h"

// Yuanshao leads: he doubles the damage of his side, and favours its mages.

namespace {

/// Before every skill his magic grows; awake, he gains MP.
class qyYuanshao_4 final : public qyBaseSkill {
    void initMy() override { sequenceName = ANIMATION_SEQUENCE_SKILL3; }
    void actionEx(Cast& cast) override {
        cast.rise().at(20_f).run([this] {
            createBuff(*hero, BUFF_TYPE_PROPERTY_DAMAMGE_MAGIC, 0.2, getDamageAbsBase(), 1);
            if (hero->isAwake()) hero->addMpAndTell(10);
        });
        cast.rest();
    }
};

/// A missile; awake, it may stun.
class qyYuanshao_0 final : public qyBaseSkill {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Default); }
    void action(Cast& cast) override {
        cast.aim().weave<qyYuanshao_4>().rise().at(0.2_s).volley().rest().finishMissile();
    }
    void onHurt(const Hit& hit) override {
        if (hero->isAwake() && isSucceedRate(500)) createControlBuff(hit.target, BUFF_TYPE_CONTROL_HUNMI);
    }
};

/// Doubles one kind of damage for all his side; awake, the right kind for its strongest and its wisest.
class qyYuanshao_1 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Self, ETargetType::Random_5);
        skillDurationTime = hero->getAnimDuration(sequenceName) + 0.5_s;
    }
    void action(Cast& cast) override {
        cast.aim().opening().weave<qyYuanshao_4>().rise().at(1_s).run([this] {
            if (hero->isAwake()) {
                for (qyHero* ally :
                     HeroList{targetList.most(&qyHero::force), targetList.most(&qyHero::intelligence)})
                    inspire(*ally, ally->isMagic());
            } else {
                const bool inMagic = isSucceedRate(500);
                for (qyHero* ally : targetList) inspire(*ally, inMagic);
            }
        });
        cast.rest().undark().retreat().finish();
    }
    void inspire(qyHero& ally, bool inMagic) {
        effect(ally, inMagic ? 40160011 : 40160012);
        createBuff(ally, inMagic ? BUFF_TYPE_PROPERTY_DAMAMGE_MAGIC : BUFF_TYPE_PROPERTY_DAMAMGE_PHYSIC, 1,
                   getDamageAbsBase(), 2);
    }
};

/// Strikes everybody.
class qyYuanshao_2 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_5);
        damageRatio = 0.7;
    }
    void action(Cast& cast) override {
        cast.aim().weave<qyYuanshao_4>().rise().at(10_f).bombEffect(skillRecord->targetEffectId);
        cast.wait(7_f).strike().rest().retreat().finish();
    }
};

/// His entrance strengthens the units of intelligence; awake, the more the more they are.
class qyYuanshao_3 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Self, ETargetType::Random_5);
        passiveTriggerType = EPassiveTriggerType::InitShow;
    }
    void action(Cast&) override {
        popupSkillBubble();
        const HeroList wise =
            selectTarget(sideType, targetType).where(std::mem_fn(&qyHero::isIntelligenceHero));
        const double bonus = hero->isAwake() ? 0.05 * static_cast<double>(wise.size()) : 0;
        for (qyHero* ally : wise) strengthen(*ally, EAttackType::Magic, 0.05 + bonus, getDamageAbsBase());
    }
};

const bool added = qySkillSystem::add<qyYuanshao_0, qyYuanshao_1, qyYuanshao_2, qyYuanshao_3, qyYuanshao_4>(
    4016, "Yuanshao");

}  // namespace
