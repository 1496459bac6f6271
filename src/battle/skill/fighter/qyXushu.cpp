/*
 * Strikes with three skills that each weave qyXushu_4 into their cast, giving an ally the chance
 * of a buff after the blow. qyXushu_3 has no action of its own; qyXushu_1 is built on it and looks
 * it up when a hit lands. Being awake changes whom he aims at, which initMy settles, and the odds,
 * which are asked anew each time.
 */
#include "battle/buff/kind/ControlBuffs.h"
#include "battle/buff/kind/PropertyBuffs.h"
#include "battle/skill/qyBoostedSkill.h"

// Xushu strips shields and silences; awake, he goes for those with most MP.

namespace {

/// His ultimate hits harder and may silence.
class qyXushu_3 final : public qyBaseNamedPassive {
    void initMy() override { damageRatio = 0.2; }
};

/// After a skill he may double an ally's damage; awake, the first time surely.
class qyXushu_4 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Self, ETargetType::Random_1);
        sequenceName = ANIMATION_SEQUENCE_SHOW;
    }
    void actionEx(Cast& cast) override {
        // Rates count in thousandths, so 200 is one in five. isFirstTime is asked only when he is
        // awake. A failed roll adds no steps, and the weaving skill simply goes on.
        if (!isSucceedRate(hero->isAwake() && isFirstTime() ? 1000 : 200)) return;
        cast.aim().rise({.effect = false}).at(0.5_s).each([this](qyHero& ally) {
            createBuff(ally, BUFF_TYPE_PROPERTY_DAMAMGE_PHYSICMAGIC, 1, getDamageAbsBase(), 2);
        });
        cast.sound("audio/sound/skill_buff1.mp3").rest();
    }
};

/// A missile for everybody, which may strip shields; awake, it takes MP.
class qyXushu_0 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_5);
        damageRatio = 0.35;
    }
    void action(Cast& cast) override {
        cast.aim().rise().at(0.2_s).volley().rest().weave<qyXushu_4>().finishMissile(ECastEnd::LastMissile);
    }
    void onHurt(const Hit& hit) override {
        // Each target hit has its own roll: of five, one loses its shields on average.
        if (isSucceedRate(200)) buffs().clearHeroShield(hit.target);
        if (hero->isAwake()) hit.target.addMpAndTell(-5);
    }
};

/// Strikes two enemies.
class qyXushu_1 final : public qyBoostedSkill<qyXushu_3> {
    void initMy() override {
        aimAt(ESideType::Enemy, hero->isAwake() ? ETargetType::Condition_MaxMp : ETargetType::Random_2);
        sequenceName = ANIMATION_SEQUENCE_SKILL3;
        damageRatio = 1.5;
    }
    void action(Cast& cast) override {
        cast.aim();
        if (hero->isAwake()) {
            // Awake, the aim yields one target, so the second is sought here, after aim() and
            // before the strike. Leaving out the first keeps it from being chosen twice: with MP
            // of 80, 60 and 30 and the aim on 80, this adds 60.
            const HeroList others =
                enemies().where([this](const qyHero& enemy) { return &enemy != targetList.first(); });
            targetList.add(others.most(&qyHero::curMp));
        }
        cast.opening().rise().at(1_s).targetEffect().at(55_f).strike();
        cast.rest().undark().weave<qyXushu_4>().retreat().finish();
    }
    void onHurt(const Hit& hit) override {
        // Without qyXushu_3 there is no roll at all; with it, half the hits silence, or every one
        // when awake.
        if (sibling<qyXushu_3>() && isSucceedRate(hero->isAwake() ? 1000 : 500))
            createControlBuff(hit.target, BUFF_TYPE_CONTROL_CHENMO);
    }
};

/// Silences one enemy.
class qyXushu_2 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, hero->isAwake() ? ETargetType::Condition_MaxMp : ETargetType::Random_1);
        damageRatio = 2;
    }
    void action(Cast& cast) override {
        cast.aim().rise().at(29_f).targetEffect().at(1.5_s).strike().rest().weave<qyXushu_4>().finish();
    }
    void onHurt(const Hit& hit) override { createControlBuff(hit.target, BUFF_TYPE_CONTROL_CHENMO); }
};

const bool added = qySkillSystem::add<qyXushu_0, qyXushu_1, qyXushu_2, qyXushu_3, qyXushu_4>(2003, "Xushu");

}  // namespace
