/*
 * Gives five skills, registered together under 1010, a common rhythm. The three ordinary spells
 * each build their own cast and weave qyXunyu_3 into it before finishing, so his side's buff plays
 * as part of the spell it follows. The last skill stands apart: it answers his death and weaves
 * nothing. Being awake adds MP effects to some skills and raises the damage of the stun.
 */
#include "battle/buff/kind/ControlBuffs.h"
#include "battle/buff/kind/PropertyBuffs.h"
#include "battle/skill/Manoeuvres.h"

// Xunyu strengthens his side after each of his spells.

namespace {

/// Follows every skill: his side hits harder, and awake gains MP.
class qyXunyu_3 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Self, ETargetType::Random_5);
        sequenceName = ANIMATION_SEQUENCE_SHOW;
    }
    // Adds its steps to the cast of the skill that weaves it, and so leaves finishing to that
    // skill.
    void actionEx(Cast& cast) override {
        // What is left of the animation after frame 19 is split around the MP gain: 59 frames give
        // two waits of 20. The minimum keeps both waits positive when the animation is shorter
        // than that.
        const BattleTime half = std::max<BattleTime>((hero->getAnimDuration(sequenceName) - 19_f) / 2, 0.1_s);
        cast.aim().rise().at(19_f).each([this](qyHero& ally) {
            createBuff(ally, BUFF_TYPE_PROPERTY_DAMAMGE_PHYSICMAGIC, 0.1, getDamageAbsBase(), 1);
        });
        cast.sound("audio/sound/skill_buff1.mp3").wait(half);
        if (hero->isAwake()) cast.each([](qyHero& ally) { ally.addMpAndTell(5); });
        cast.wait(half);
    }
};

/// A missile; awake, it takes MP.
class qyXunyu_0 final : public qyBaseSkill {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Default); }
    void action(Cast& cast) override {
        cast.aim().rise().at(0.4_s).volley().rest().weave<qyXunyu_3>().finishMissile();
    }
    void onHurt(const Hit& hit) override {
        if (hero->isAwake()) hit.target.addMpAndTell(-10);
    }
};

/// Stuns the best fighter.
class qyXunyu_1 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Condition_MaxPhyAttack);
        damageRatio = hero->isAwake() ? 3 : 2;
    }
    void action(Cast& cast) override {
        cast.aim().opening().rise().at(29_f).targetEffect().at(35_f).strike();
        cast.rest().weave<qyXunyu_3>().undark().finish();
    }
    void onHurt(const Hit& hit) override { createControlBuff(hit.target, BUFF_TYPE_CONTROL_HUNMI); }
    // Awake, the flat part grows by half, just as the ratio goes from 2 to 3: a base of 200
    // becomes 300.
    double getDamageAbs(const qyHero&) override { return getDamageAbsBase() * (hero->isAwake() ? 1.5 : 1); }
};

/// Wards his side against magic; awake, it gives MP.
class qyXunyu_2 final : public qyBaseSkill {
    void initMy() override { aimAt(ESideType::Self, ETargetType::Random_5); }
    void action(Cast& cast) override {
        cast.aim().rise().at(10_f).each([this](qyHero& ally) {
            createBuff(ally, BUFF_TYPE_PROPERTY_DAMAMGE_DEFEND_MAGIC, 0.5, getDamageAbsBase(), 2, 0.3_s);
            if (hero->isAwake()) ally.addMpAndTell(20);
        });
        cast.run([this] {
            // Scheduled on the battle and not on the cast, which goes on to its rest without
            // waiting these 8 frames.
            battle().later(8_f, [this] {
                bombEffect(hero->forceType, getCombatHeroPos(hero->forceType, 5),
                           skillRecord->targetEffectId);
            });
        });
        cast.rest().weave<qyXunyu_3>().finish();
    }
};

/// Instead of falling he silences all enemies and takes MP, once in a battle.
class qyXunyu_4 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_5);
        passiveTriggerType = EPassiveTriggerType::DeathAttack;
        damageRatio = 0.35;
        showDeathAndReturn(*hero, false);
    }
    // Only reads the flag, so asking doesn't use up his one chance.
    bool deathActionDue() const override { return !triggered; }
    void action(Cast& cast) override {
        if (!isFirstTime()) return;
        cast.aim().rise().at(55_f).bombEffect(skillRecord->targetEffectId).at(2_s).strike().rest();
        cast.run([this] { showDeathAndReturn(*hero, true); }).finish();
    }
    void onHurt(const Hit& hit) override {
        hit.target.addMpAndTell(-20);
        createControlBuff(hit.target, BUFF_TYPE_CONTROL_CHENMO);
    }
};

const bool added = qySkillSystem::add<qyXunyu_0, qyXunyu_1, qyXunyu_2, qyXunyu_3, qyXunyu_4>(1010, "Xunyu");

}  // namespace
