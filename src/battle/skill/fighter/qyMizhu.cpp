#include "battle/buff/kind/ControlBuffs.h"
#include "battle/skill/Skills.h"

// Mizhu draws blows on himself and buys his side a turn without harm.

namespace {

/// Heals himself after his other skills.
class qyMizhu_2 final : public qyBaseSkill {
    void initMy() override { sequenceName = ANIMATION_SEQUENCE_SHOW; }
    void actionEx(Cast& cast) override {
        cast.rise({.effect = false}).sound("audio/sound/cure.mp3").at(18_f);
        cast.run([this] { cure(*hero, hero->maxHp * 0.02 + getDamageAbsBase()); }).rest();
    }
};

class qyMizhu_0 final : public qyBaseSkill {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Random_1); }
    void action(Cast& cast) override {
        cast.aim().charge().rise().at(6_f).strike().rest().retreat().weave<qyMizhu_2>().finish();
    }
    void onHurt(const Hit& hit) override { createControlBuff(hit.target, BUFF_TYPE_CONTROL_CHAOFENG); }
};

/// Heals three allies and himself, and keeps all damage off them.
class qyMizhu_1 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Self, ETargetType::Random_5);
        damageRatio = 0.15;
    }
    void action(Cast& cast) override {
        cast.aim(guests()).opening().rise().at(27_f).each([this](qyHero& ally) {
            ally.resume();
            ally.cure(hero, cureValue());
            view().cured(*hero, *hero);
            createWudiImmuneShield(ally, 1);
        });
        cast.rest().undark().retreat().weave<qyMizhu_2>().finish();
    }
    HeroList guests() {
        HeroList living = allies();
        qyTargetHandler::randomTargetList(battle(), living);
        HeroList chosen;
        for (qyHero* ally : living) {
            if (ally != hero && chosen.size() < 3) chosen.add(ally);
        }
        chosen.add(hero);
        return chosen;
    }
};

const bool added = qySkillSystem::add<qyMizhu_0, qyMizhu_1, qyMizhu_2>(2019, "Mizhu");

}  // namespace
