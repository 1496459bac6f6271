#include "battle/buff/kind/PropertyBuffs.h"
#include "battle/skill/Skills.h"

// Pangtong does nothing but heal, to his last breath.

namespace {

/// A little for everybody before each of his other skills.
class qyPangtong_3 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Self, ETargetType::Random_5);
        sequenceName = ANIMATION_SEQUENCE_SHOW;
        damageRatio = 0.1;
    }
    void actionEx(Cast& cast) override {
        cast.rise({.effect = false})
            .at(5_f)
            .aimAnew()
            .each([this](qyHero& ally) { cure(ally, cureValue()); })
            .rest();
    }
};

class qyPangtong_0 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Self, ETargetType::Condition_MinHpPercent);
        damageRatio = 0.5;
    }
    void action(Cast& cast) override {
        cast.aim().weave<qyPangtong_3>().rise().at(10_f);
        cast.each([this](qyHero& ally) { cure(ally, cureValue()); }).rest().finish();
    }
};

/// Brings back one of the fallen, or else heals the most wounded.
class qyPangtong_1 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Self, ETargetType::Condition_MinHpPercent);
        damageRatio = 1.5;
    }
    void action(Cast& cast) override {
        const HeroList fallen = selectTarget(ESideType::Self, ETargetType::Random_1_Died);
        fallen.empty() ? cast.aim() : cast.aim(fallen);
        cast.opening().weave<qyPangtong_3>().rise().at(35_f).undark();
        if (fallen.empty()) {
            cast.wait(10_f).each([this](qyHero& ally) { cure(ally, cureValue()); });
        } else {
            cast.targetEffect().wait(8_f).each([this](qyHero& ally) { ally.resurrect(hero, cureValue()); });
        }
        cast.rest(10_f).settle(ECastEnd::NoMissile).wait(FIGHT_NORMAL_WAIT_TIME + 0.4_s).run([this] {
            endCast();
        });
    }
};

/// A heal that goes on for three turns.
class qyPangtong_2 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Self, ETargetType::Condition_MinHpPercent);
        damageRatio = 0.8;
    }
    void action(Cast& cast) override {
        cast.aim().weave<qyPangtong_3>().rise().each([this](qyHero& ally) {
            cure(ally, cureValue());
            createBuff(ally, BUFF_TYPE_PROPERTY_HP_UP, cureValue() * 0.2, 0, 3);
        });
        cast.rest(13_f).finish();
    }
};

/// Whenever he is killed, the most wounded ally is healed and safe for a turn.
class qyPangtong_4 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Self, ETargetType::Condition_MinHpPercent);
        passiveTriggerType = EPassiveTriggerType::DeathAttack;
        damageRatio = 0.5;
    }
    void action(Cast& cast) override {
        cast.aim().lastBreath().at(COMBAT_DEATHATTACK_HITFRAME).each([this](qyHero& ally) {
            cure(ally, cureValue());
            createWudiImmuneShield(ally, 1);
        });
        cast.rest().finish();
    }
};

const bool added = qySkillSystem::add<qyPangtong_0, qyPangtong_1, qyPangtong_2, qyPangtong_3, qyPangtong_4>(
    2005, "Pangtong");

}  // namespace
