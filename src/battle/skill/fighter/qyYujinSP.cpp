#include "battle/buff/kind/ControlBuffs.h"
#include "battle/buff/kind/ShieldBuffs.h"
#include "battle/skill/Manoeuvres.h"

// YujinSP taunts and curses, and the taunted can hardly hurt him.

namespace {

/// The taunted do him less harm. While his side is outnumbered, he follows up at the enemy with most MP.
class qyYujinSP_3 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Condition_MaxMp);
        damageRatio = 0.3;
        changesHit({EHitStep::RoundShield, 300}, EHitRole::Target, [](double damage, Hit& hit) {
            return hit.attacker.isChaofeng() ? hit.softened(damage * 0.7) : damage;
        });
    }
    void action(Cast& cast) override {
        if (enemies().size() <= allies().size()) return;
        cast.aim().charge().rise().at(13_f).strike().rest().retreat().finish();
    }
    void onHurt(const Hit& hit) override { createControlBuff(hit.target, BUFF_TYPE_CONTROL_CHAOFENG); }
};

/// Taunts, and curses a physical attacker.
class qyYujinSP_0 final : public qyBaseSkill {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Default); }
    void action(Cast& cast) override {
        cast.aim().rise({.effect = false}).charge(0.6_s).riseEffect().at(29_f).strike();
        cast.rest().retreat().offer<qyYujinSP_3>().finish();
    }
    void onHurt(const Hit& hit) override {
        createControlBuff(hit.target, BUFF_TYPE_CONTROL_CHAOFENG);
        if (hit.target.isPhysic()) createBuff(hit.target, BUFF_TYPE_MISC_ZUZHOU);
    }
};

/// A flood over all enemies from the front: it curses the taunted and silences one by chance.
class qyYujinSP_1 final : public qyBaseSkill {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Random_5); }
    void action(Cast& cast) override {
        if (cast.aim(); targetList.empty()) return;
        untilSilence_ = battle().dice.random(1, static_cast<int>(targetList.size()));
        cast.opening().rise({.effect = false}).charge(20_f).riseEffect().at(38_f);
        sweepColumns(cast, *this).rest().retreat().undark().finish();
    }
    void onStruck(const Hit& hit) override {
        const bool isChosen = --untilSilence_ == 0;
        if (hit.damage <= 0) return;
        if (hit.target.isChaofeng()) createBuff(hit.target, BUFF_TYPE_MISC_ZUZHOU);
        if (isChosen) createControlBuff(hit.target, BUFF_TYPE_CONTROL_CHENMO);
    }

    int untilSilence_ = 0;
};

/// Shields his side and heals its weakest.
class qyYujinSP_2 final : public qyBaseSkill {
    void initMy() override { aimAt(ESideType::Self, ETargetType::Random_5); }
    void action(Cast& cast) override {
        cast.aim().rise().targetEffect().at(20_f).run([this] {
            const double amount = hero->maxHp * 0.2 + getDamageAbsBase();
            for (qyHero* ally : targetList) createShield(*ally, BUFF_TYPE_SHIELD_PHYSICMAGIC, amount);
            for (qyHero* ally : selectTarget(ESideType::Self, ETargetType::Condition_MinHpPercent))
                ally->cure(hero, amount);
        });
        cast.rest().retreat().offer<qyYujinSP_3>().finish();
    }
};

/// He rises again and lifts a debuff from each of his side, once in a battle.
class qyYujinSP_4 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Self, ETargetType::Random_5);
        passiveTriggerType = EPassiveTriggerType::DeathAttack;
    }
    void action(Cast& cast) override {
        if (!isFirstTime()) return;
        cast.rise().at(1.4_s).run([this] { hero->resurrect(hero, hero->maxHp * 0.5 + getDamageAbsBase()); });
        cast.aimAnew().each([this](qyHero& ally) { buffs().removeHeroOneDebuff(ally); }).targetEffect();
        cast.rest().finish();
    }
};

const bool added =
    qySkillSystem::add<qyYujinSP_0, qyYujinSP_1, qyYujinSP_2, qyYujinSP_3, qyYujinSP_4>(1114, "YujinSP");

}  // namespace
