#include "battle/buff/kind/ControlBuffs.h"
#include "battle/skill/Skills.h"

// Yuanshu wears his enemies down: every skill of his begins with a levy on one of them.

namespace {

/// Before every skill an enemy loses some of its maximum hit points, and then MP.
class qyYuanshu_3 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_1);
        sequenceName = ANIMATION_SEQUENCE_SHOW;
        damageRatio = 0.2;
    }
    void actionEx(Cast& cast) override {
        cast.aim().rise().at(10_f).targetEffect().each([this](qyHero& enemy) {
            enemy.reduceBuffMaxHp(cureValue() / enemy.baseMaxHp());
            bubble(enemy, ECombatBubble::MaxHpDown);
            sound("audio/sound/attack_quantou.mp3");
        });
        cast.at(28_f).each([](qyHero& enemy) { enemy.addMpAndTell(-20); }).rest();
    }
};

/// A missile that taunts; awake, one each for the strongest and the wisest enemy.
class qyYuanshu_0 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, hero->isAwake() ? ETargetType::Random_5 : ETargetType::Random_1);
    }
    void action(Cast& cast) override {
        const HeroList drawn = selectTarget(sideType, targetType);
        cast.aim(heeding({drawn.most(&qyHero::force), drawn.most(&qyHero::intelligence)}));
        cast.weave<qyYuanshu_3>().rise().at(16_f).volley().rest().finishMissile();
    }
    void onHurt(const Hit& hit) override {
        if (!isQteRedoing()) createControlBuff(hit.target, BUFF_TYPE_CONTROL_CHAOFENG);
    }
};

/// Strikes everybody and may silence them; awake, surely the one with most MP.
class qyYuanshu_1 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_5);
        damageRatio = 0.7;
    }
    void action(Cast& cast) override {
        wounded_.clear();
        cast.aim().opening().weave<qyYuanshu_3>().rise().at(25_f).bombEffect(skillRecord->targetEffectId, 5,
                                                                             {.scale = 0.6});
        cast.wait(0.3_s).strike().run([this] {
            if (hero->isAwake() && !wounded_.empty())
                createControlBuff(*wounded_.most(&qyHero::curMp), BUFF_TYPE_CONTROL_CHENMO);
        });
        cast.rest().undark().retreat().finish();
    }
    void onHurt(const Hit& hit) override {
        if (isSucceedRate(300)) createControlBuff(hit.target, BUFF_TYPE_CONTROL_CHENMO);
        wounded_.add(&hit.target);
    }

    HeroList wounded_;
};

/// Stuns an enemy; awake, the one with most force.
class qyYuanshu_2 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, hero->isAwake() ? ETargetType::Condition_MaxForce : ETargetType::Random_1);
        damageRatio = 1.5;
    }
    void action(Cast& cast) override {
        cast.aim().weave<qyYuanshu_3>().rise().at(10_f).targetEffect().wait(5_f).strike().rest().finish();
    }
    void onHurt(const Hit& hit) override { createControlBuff(hit.target, BUFF_TYPE_CONTROL_HUNMI); }
};

/// His fall leaves his side hit points and MP, once in a battle; awake, twice as much.
class qyYuanshu_4 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Self, ETargetType::Random_5);
        passiveTriggerType = EPassiveTriggerType::DeathAttack;
        damageRatio = 0.2;
    }
    void action(Cast& cast) override {
        if (!isFirstTime()) return;
        cast.aim().lastBreath().at(COMBAT_DEATHATTACK_HITFRAME).targetEffect().each([this](qyHero& heir) {
            const double shares = hero->isAwake() ? 2 : 1;
            heir.addBuffMaxHp(hero, shares * cureValue() / heir.baseMaxHp());
            bubble(heir, ECombatBubble::MaxHpUp);
            heir.addMpAndTell(shares * 20);
        });
        cast.rest().finish();
    }
};

const bool added =
    qySkillSystem::add<qyYuanshu_0, qyYuanshu_1, qyYuanshu_2, qyYuanshu_3, qyYuanshu_4>(4019, "Yuanshu");

}  // namespace
