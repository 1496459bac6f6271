#include "battle/buff/kind/ControlBuffs.h"
#include "battle/buff/kind/PropertyBuffs.h"
#include "battle/skill/Skills.h"

// Yujin taunts, looks after the afflicted of his side, and rises again once.

namespace {

/// After a skill he frees the first ally with debuffs of them all, and makes it hit harder.
class qyYujin_4 final : public qyBaseSkill {
    void actionEx(Cast& cast) override {
        if (buffs().hasDebuffThisRound(hero->forceType))
            cast.rise().at(20_f).run([this] { cleanse(); }).rest();
    }
    void cleanse() {
        qyHero* ally = allies()
                           .where([this](const qyHero& each) { return buffs().heroHasDebuffThisRound(each); })
                           .first();
        if (!ally) return;
        buffs().removeHeroAllDebuff(*ally);
        effect(*hero, skillRecord->targetEffectId);
        createBuff(*ally, BUFF_TYPE_PROPERTY_DAMAMGE_PHYSICMAGIC, 0.2, getDamageAbsBase(), 2);
        sound("audio/sound/skill_buff1.mp3");
    }
};

/// Taunts; awake, it takes MP from the cursed.
class qyYujin_0 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_1);
        damageRatio = 0.7;
    }
    void action(Cast& cast) override {
        cast.aim().charge().rise({.effectAfter = 0.2_s}).at(7_f).strike();
        cast.rest().retreat().weave<qyYujin_4>().finish();
    }
    void onHurt(const Hit& hit) override {
        if (isQteRedoing()) return;
        createControlBuff(hit.target, BUFF_TYPE_CONTROL_CHAOFENG);
        if (hero->isAwake() && hit.target.has(BUFF_TYPE_MISC_ZUZHOU)) hit.target.addMpAndTell(-20);
    }
};

/// A heavy missile, after which he recovers. Awake, a healthy target makes him stronger.
class qyYujin_1 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Default);
        damageRatio = 2;
    }
    void action(Cast& cast) override {
        cast.aim().opening().rise().run([this] {
            if (hero->isAwake() && targetList.first()->getHpPercent() > 50)
                createBuff(*hero, BUFF_TYPE_PROPERTY_DAMAMGE_PHYSIC, 0.5, 0, 2);
        });
        cast.at(28_f).volley().rest().undark().retreat().run([this] { cure(*hero, hero->maxHp * 0.2); });
        cast.finishMissile(ECastEnd::StepsAndFirstMissile);
    }
};

/// Hardens him against physical blows; awake, he gains MP and his next skill is critical.
class qyYujin_2 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Self, ETargetType::Self);
        sequenceName = ANIMATION_SEQUENCE_SHOW;
    }
    void action(Cast& cast) override {
        cast.aim().rise().at(23_f).run([this] {
            createBuff(*hero, BUFF_TYPE_PROPERTY_DAMAMGE_DEFEND_PHYSIC, 0.5, getDamageAbsBase(), 3);
        });
        cast.sound("audio/sound/skill_buff1.mp3").rest().retreat().weave<qyYujin_4>();
        if (hero->isAwake()) {
            cast.run([this] {
                hero->addMpAndTell(30);
                hero->nextMustViolent = true;
            });
        }
        cast.finish();
    }
};

/// He rises again, once in a battle; awake, that gives the others MP.
class qyYujin_3 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Self, ETargetType::Random_5);
        passiveTriggerType = EPassiveTriggerType::DeathAttack;
    }
    void action(Cast& cast) override {
        if (!isFirstTime()) return;
        targetList = selectTarget(sideType, targetType);
        cast.lastBreath()
            .at(20_f)
            .run([this] { hero->resurrect(hero, hero->maxHp * 0.5 + getDamageAbsBase()); })
            .at(1_s);
        if (hero->isAwake()) cast.each([](qyHero& ally) { ally.addMpAndTell(20); });
        cast.rest().finish();
    }
};

const bool added = qySkillSystem::add<qyYujin_0, qyYujin_1, qyYujin_2, qyYujin_3, qyYujin_4>(1014, "Yujin");

}  // namespace
