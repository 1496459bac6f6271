#include "battle/buff/kind/ControlBuffs.h"
#include "battle/buff/kind/PropertyBuffs.h"
#include "battle/skill/Skills.h"

// Huangzhong marks enemies, and his arrows are critical on the marked.

namespace {

/// His entrance gives his side a tenth more life; his arrows are critical on the marked.
class qyHuangzhong_3 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Self, ETargetType::Random_5);
        passiveTriggerType = EPassiveTriggerType::InitShow;
        sequenceName = ANIMATION_SEQUENCE_SHOW;
    }
    void action(Cast& cast) override {
        cast.rise({.effect = false}).at(15_f).aimAnew().each([this](qyHero& ally) {
            ally.addBuffMaxHp(hero, 0.1 + getDamageAbsBase() / ally.baseMaxHp());
            bubble(ally, ECombatBubble::MaxHpUp);
        });
        cast.sound("audio/sound/skill_buff1.mp3").rest().finish();
    }
};

/// Before each cast he gathers strength and marks an enemy.
class qyHuangzhong_4 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_1);
        sequenceName = ANIMATION_SEQUENCE_SHOW;
    }
    void actionEx(Cast& cast) override {
        cast.rise({.effect = false}).at(15_f).sound("audio/sound/skill_buff1.mp3").run([this] {
            createBuff(*hero, BUFF_TYPE_PROPERTY_DAMAMGE_PHYSIC, 0.2, getDamageAbsBase(), 1);
            for (qyHero* enemy : selectTarget(sideType, targetType))
                createBuff(*enemy, BUFF_TYPE_MISC_SUODING);
        });
        cast.rest();
    }
};

/// An arrow for the wisest enemy.
class qyHuangzhongShot : public qyBaseSkill {
protected:
    qyHuangzhongShot() { aimAt(ESideType::Enemy, ETargetType::Condition_MaxIntelligence); }
    void action(Cast& cast) override {
        cast.aim().weave<qyHuangzhong_4>().rise().at(21_f).volley().rest().finishMissile();
    }
    bool isMustViolent(const qyHero& target) override {
        return sibling<qyHuangzhong_3>() && target.has(BUFF_TYPE_MISC_SUODING);
    }
};

/// May silence.
class qyHuangzhong_0 final : public qyHuangzhongShot {
    void onHurt(const Hit& hit) override {
        if (isSucceedRate(300)) createControlBuff(hit.target, BUFF_TYPE_CONTROL_CHENMO);
    }
};

/// An arrow for everybody, which tears shields away.
class qyHuangzhong_1 final : public qyHuangzhongShot {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Random_5); }
    void action(Cast& cast) override {
        cast.aim().opening().weave<qyHuangzhong_4>().rise().at(30_f).volley().rest().retreat();
        cast.finishMissile().wait(FIGHT_RANGEWAIT_TIME).undark();
    }
    void onHurt(const Hit& hit) override { buffs().clearHeroShield(hit.target); }
    bool canClearImmuneShield(const qyHero&) override { return true; }
};

/// A heavy arrow that tears shields away, and needs no passive to be critical on the marked.
class qyHuangzhong_2 final : public qyHuangzhongShot {
    void initMy() override { damageRatio = 2; }
    void onHurt(const Hit& hit) override { buffs().clearHeroShield(hit.target); }
    bool canClearImmuneShield(const qyHero&) override { return true; }
    bool isMustViolent(const qyHero& target) override { return target.has(BUFF_TYPE_MISC_SUODING); }
};

const bool added =
    qySkillSystem::add<qyHuangzhong_0, qyHuangzhong_1, qyHuangzhong_2, qyHuangzhong_3, qyHuangzhong_4>(
        2011, "Huangzhong");

}  // namespace
