#include "battle/buff/kind/ControlBuffs.h"
#include "battle/skill/Skills.h"

// Liubei's active skills fill his energy counter. When it is full he recovers, and the units of Shu grow.

namespace {

/// More hit points and harder critical hits for the units of Shu: at his entrance, and each time the counter
/// fills, four times in all.
class qyLiubei_3 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Self, ETargetType::Random_5);
        passiveTriggerType = EPassiveTriggerType::InitShow;
        sequenceName = ANIMATION_SEQUENCE_SHOW;
    }
    void action(Cast& cast) override {
        actionEx(cast);
        cast.finish();
    }
    void actionEx(Cast& cast) override {
        if (times_ >= 4) return;
        ++times_;
        cast.aim().rise().each([this](qyHero& ally) {
            if (!ally.isCountryShu()) return;
            ally.addBuffMaxHp(hero, 0.1);
            bubble(ally, ECombatBubble::MaxHpUp);
        });
        cast.at(15_f).run([this] {
            for (qyHero* ally : selectTarget(sideType, targetType)) {
                if (!ally->isCountryShu()) continue;
                ally->extraViolentPercent += 0.25;
                ally->extraViolentAbs += getDamageAbsBase();
                bubble(*ally, ECombatBubble::ViolentUp);
            }
        });
        cast.sound("audio/sound/skill_buff1.mp3").rest();
    }

    int times_ = 0;
};

class qyLiubei_4 final : public qyBaseSkill {
    void initMy() override { sequenceName = ANIMATION_SEQUENCE_SHOW; }
    void actionEx(Cast& cast) override {
        hero->energy.addCount();
        if (!hero->energy.isFull()) return;
        cast.rise().at(15_f).run([this] {
            hero->energy.clearCount();
            cure(*hero, hero->maxHp * 0.1 + getDamageAbsBase());
        });
        cast.rest().weave<qyLiubei_3>();
    }
};

/// Taunts whom he hits.
class qyLiubei_0 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_1);
        hero->energy.show(5);
    }
    void action(Cast& cast) override {
        cast.aim().weave<qyLiubei_4>().charge().rise({.effectAfter = 3_f}).at(9_f).strike();
        cast.rest().retreat().finish();
    }
    void onHurt(const Hit& hit) override { createControlBuff(hit.target, BUFF_TYPE_CONTROL_CHAOFENG); }
};

/// Heals his side; the next cast of everybody strikes critically.
class qyLiubei_1 final : public qyBaseSkill {
    void initMy() override { aimAt(ESideType::Self, ETargetType::Random_5); }
    void action(Cast& cast) override {
        cast.aim().opening().weave<qyLiubei_4>().rise().effect(skillRecord->targetEffectId).at(25_f);
        cast.each([this](qyHero& ally) {
            cure(ally, hero->maxHp * 0.1 + getDamageAbsBase(), skillRecord->riseEffectId);
            effect(ally, skillRecord->targetEffectId);
            ally.nextMustViolent = true;
        });
        cast.undark().rest(19_f).retreat().finish();
    }
};

/// Shares his hit points with an ally: with the weakest while he is well, else with the strongest.
class qyLiubei_2 final : public qyBaseSkill {
    void action(Cast& cast) override {
        cast.weave<qyLiubei_4>().rise({.effect = false}).effect(20010022).effect(20010021);
        cast.at(21_f).run([this] { share(); }).rest().retreat().finish();
    }
    void share() {
        if (qyHero* ally = findPartner()) {
            const double each = std::ceil((ally->curHp + hero->curHp) / 2);
            ally->addHp(hero, each - ally->curHp);
            hero->addHp(hero, each - hero->curHp);
            effect(*ally, 20010022);
            effect(*ally, 20010023);
        }
        hero->cure(hero, hero->maxHp * 0.2 + getDamageAbsBase(), {.delay = 20_f});
    }
    qyHero* findPartner() const {
        const HeroList others = allies().where([this](const qyHero& ally) { return &ally != hero; });
        return hero->getHpPercent() > 50 ? others.least(&qyHero::getHpPercent) : others.most(&qyHero::curHp);
    }
};

const bool added =
    qySkillSystem::add<qyLiubei_0, qyLiubei_1, qyLiubei_2, qyLiubei_3, qyLiubei_4>(2001, "Liubei");

}  // namespace
