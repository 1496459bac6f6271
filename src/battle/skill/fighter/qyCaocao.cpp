/*
 * Lays out the casts of a unit whose skills share one counter, hero->energy. The blows of
 * qyCaocao_0, qyCaocao_1 and qyCaocao_2 add to it; qyCaocao_4 adds when he is hit, and it alone
 * empties the counter. Its strike is reached in two ways: woven in ahead of another skill's own
 * blow, or offered near the end of its own cast.
 */
#include "battle/skill/Skills.h"

// Caocao fills an energy counter with every blow given and taken. At five it releases the YiTian strike on
// all enemies.

namespace {

/// When he is hit he gains energy, and may strike back with YiTian at once.
class qyCaocao_4 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_5);
        passiveTriggerType = EPassiveTriggerType::Beattacked;
        sequenceName = ANIMATION_SEQUENCE_SHOW;
    }
    void action(Cast& cast) override {
        cast.rise({.effect = false}).at(10_f).run([this] { hero->energy.addCount(); }).rest();
        // Decided when the cast gets here, after the step above has added its energy: with 4
        // before the hit, the counter is now at 5 and full. Aiming at nobody voids the offered
        // layout, so the finish below ends the cast.
        cast.offer([this](Cast& strike) { isFull() ? yiTian(strike).retreat().finish() : strike.aim({}); });
        cast.finish();
    }
    void actionEx(Cast& cast) override {
        if (isFull()) yiTian(cast);
    }

    bool isFull() const { return hero->energy.isFull(); }
    // Serves both ways in, so it stops after rest: the caller lays retreat and finish, or goes on
    // with its own blow.
    Cast& yiTian(Cast& cast) {
        cast.aim().rise({.sequence = ANIMATION_SEQUENCE_SKILL3, .lasts = 53_f, .name = false});
        cast.run([this] { hero->energy.clearCount(); });
        cast.at(26_f).groundEffect(getFormationRowCenterPos(hero->forceType, hero->getFormationIndex()));
        return cast.sound("audio/sound/sunquan_skill1.mp3").at(35_f).strike().rest();
    }
};

/// Twice as hard on units of Wei.
class qyCaocao_0 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Default);
        hero->energy.show(5);
    }
    void action(Cast& cast) override {
        cast.aim().weaveInCombosToo<qyCaocao_4>().charge().rise({.effectAfter = 2_f}).at(8_f).strike();
        cast.rest().retreat().finish();
    }
    void onStruck(const Hit& hit) override {
        // With qyCaocao_4 learnt, a blow on a unit outside Wei brings two, on a unit of Wei one.
        if (sibling<qyCaocao_4>()) hero->energy.addCount();
        if (!hit.target.isCountryWei()) hero->energy.addCount();
    }
    double getDamageRatio(const qyHero& target) override { return target.isCountryWei() ? 2 : 1; }
    double getDamageAbs(const qyHero& target) override { return getDamageAbsBase() * getDamageRatio(target); }
};

/// Finishes the weakest enemy: the more it has lost, the harder.
class qyCaocao_1 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Condition_MinHpPercent);
        damageRatio = 3;
    }
    void action(Cast& cast) override {
        cast.aim().opening().weave<qyCaocao_4>().charge().rise().targetEffect().at(28_f).strike();
        cast.rest().undark().retreat().finish();
    }
    void onHurt(const Hit&) override {
        if (sibling<qyCaocao_4>()) hero->energy.addCount();
    }
    double getDamageAbs(const qyHero& target) override {
        // Adds 40 percent of the lost hit points, up to three times his attack: with 6000 lost and
        // an attack of 500, 2400 is cut to 1500.
        return getDamageAbsBase() + std::min(0.4 * (target.maxHp - target.curHp), 3 * hero->physicAttack);
    }
};

/// Takes half the MP of the enemy who has most.
class qyCaocao_2 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Condition_MaxMp);
        damageRatio = 2;
        skillDurationTime = 52_f;
    }
    void action(Cast& cast) override {
        cast.aim().weave<qyCaocao_4>().rise().at(26_f).targetEffect().at(36_f).strike();
        cast.rest().retreat().finish();
    }
    void onHurt(const Hit& hit) override {
        if (sibling<qyCaocao_4>()) hero->energy.addCount();
        if (hit.target.curMp <= 1) return;
        // Worked out before either change, as the first one lowers curMp: of 80 MP, 40 is taken
        // and the same 40 given to him.
        const double half = hit.target.curMp / 2;
        hit.target.addMpAndTell(-half);
        hero->addMpAndTell(half);
    }
};

/// His entrance makes the units of Wei stronger for good.
class qyCaocao_3 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Self, ETargetType::Random_5);
        passiveTriggerType = EPassiveTriggerType::InitShow;
        sequenceName = ANIMATION_SEQUENCE_SHOW;
    }
    void action(Cast& cast) override {
        // The skill's own rise effect is off because each ally of Wei gets it here instead.
        cast.rise({.effect = false}).run([this] {
            for (const qyHero* ally : alliesOfWei()) effect(*ally, skillRecord->riseEffectId);
        });
        cast.at(10_f).run([this] {
            for (qyHero* ally : alliesOfWei()) {
                ally->addExtraDamage(0.25, getDamageAbsBase());
                bubble(*ally, ECombatBubble::PhysicMagicDamageUp);
            }
        });
        cast.sound("audio/sound/skill_buff1.mp3").rest().finish();
    }
    // Chosen anew on each call, and both calls sit in steps, so the choice is made when the step
    // plays and not while the cast is laid.
    HeroList alliesOfWei() {
        return selectTarget(sideType, targetType).where(std::mem_fn(&qyHero::isCountryWei));
    }
};

const bool added =
    qySkillSystem::add<qyCaocao_0, qyCaocao_1, qyCaocao_2, qyCaocao_3, qyCaocao_4>(1001, "Caocao");

}  // namespace
