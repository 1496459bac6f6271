#include "battle/buff/kind/ControlBuffs.h"
#include "battle/buff/kind/PropertyBuffs.h"
#include "battle/buff/kind/ShieldBuffs.h"
#include "battle/skill/Skills.h"

// Xuchu stuns and taunts, and is most dangerous below half his hit points.

namespace {

/// Roars at all enemies, which taunts and weakens them.
class qyXuchu_2 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_5);
        damageRatio = 0.5;
    }
    void action(Cast& cast) override;
    void actionEx(Cast& cast) override { roar(cast.aim()); }
    Cast& roar(Cast& cast) {
        cast.move(getFormationCenterFrontPos(hero->forceType), FIGHT_CHARGE_TIME);
        return cast.rise().at(0.6_s).targetEffect().strike().rest().retreat();
    }
    void onHurt(const Hit& hit) override {
        createControlBuff(hit.target, BUFF_TYPE_CONTROL_CHAOFENG);
        createBuff(hit.target, BUFF_TYPE_PROPERTY_DAMAMGE_PHYSICMAGIC, -0.1, 0, 3);
    }
};

/// His first skill below half his hit points begins with a roar and a shield as big as himself.
class qyXuchu_3 final : public qyBaseSkill {
    void initMy() override { sequenceName = ANIMATION_SEQUENCE_SHOW; }
    void actionEx(Cast& cast) override {
        if (hero->getHpPercent() >= 50 || !isFirstTime()) return;
        cast.weave<qyXuchu_2>().rise().at(17_f).run([this] {
            createShield(*hero, BUFF_TYPE_SHIELD_PHYSICMAGIC_QIDUN, hero->maxHp + getDamageAbsBase());
        });
        cast.wait(5_f);
    }
};

void qyXuchu_2::action(Cast& cast) { roar(cast.aim().weave<qyXuchu_3>()).finish(); }

/// May stun.
class qyXuchu_0 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Default);
        damageRatio = 0.7;
    }
    void action(Cast& cast) override {
        cast.aim().weave<qyXuchu_3>().charge().rise({.effectAfter = 0.2_s}).at(8_f).strike();
        cast.rest().retreat().finish();
    }
    void onHurt(const Hit& hit) override {
        if (isSucceedRate(200)) createControlBuff(hit.target, BUFF_TYPE_CONTROL_HUNMI);
    }
};

/// Surely stuns.
class qyXuchu_1 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Default);
        damageRatio = 2;
    }
    void action(Cast& cast) override {
        cast.aim().opening().weave<qyXuchu_3>().charge().rise().at(46_f).strike();
        cast.rest().undark().retreat().finish();
    }
    void onHurt(const Hit& hit) override { createControlBuff(hit.target, BUFF_TYPE_CONTROL_HUNMI); }
};

/// Below half his hit points he answers every blow at the toughest enemy.
class qyXuchu_4 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Condition_MaxHp);
        passiveTriggerType = EPassiveTriggerType::Beattacked;
        damageRatio = 0.2;
    }
    void action(Cast& cast) override {
        if (hero->getHpPercent() >= 50) return;
        cast.aim().rise().at(22_f).targetEffect().at(1_s).strike().rest().retreat().finish();
    }
    void onHurt(const Hit& hit) override {
        if (isSucceedRate(200)) createControlBuff(hit.target, BUFF_TYPE_CONTROL_HUNMI);
    }
};

const bool added = qySkillSystem::add<qyXuchu_0, qyXuchu_1, qyXuchu_2, qyXuchu_3, qyXuchu_4>(1007, "Xuchu");

}  // namespace
