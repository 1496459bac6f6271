#include "battle/buff/kind/ControlBuffs.h"
#include "battle/skill/Manoeuvres.h"

// Xiahoudun draws the enemy's blows on himself, and makes the weakened pay for them.

namespace {

/// Taunts whom it wounds.
class qyXiahoudun_0 final : public qyBaseNormalAttack {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_1);
        hitFrame = 19_f;
        riseEffectDelayTime = 0.5_s;
    }
    void onHurt(const Hit& hit) override { createControlBuff(hit.target, BUFF_TYPE_CONTROL_CHAOFENG); }
};

/// Cuts the maximum of the enemy with most hit points; the first three times he gains as much.
class qyXiahoudun_1 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Condition_MaxHp);
        damageRatio = 0;
    }
    void action(Cast& cast) override {
        cast.aim().opening().charge().rise();
        strikeEach(cast.at(59_f), *this, [this](qyHero& target) { drain(target); });
        cast.rest().undark().retreat().finish();
    }
    void drain(qyHero& target) {
        const double amount = hero->maxHp * 0.2 + getDamageAbsBase();
        target.reduceBuffMaxHp(amount / target.baseMaxHp());
        target.resume();
        bubble(target, ECombatBubble::MaxHpDown);
        addHitedTarget(target);
        if (hurt(target, amount).damage <= 0) view().jolted(target, skillRecord->hitEffectId);
        if (gainsLeft_ == 0) return;
        --gainsLeft_;
        hero->addBuffMaxHp(hero, amount / hero->baseMaxHp());
        bubble(*hero, ECombatBubble::MaxHpUp);
    }

    int gainsLeft_ = 3;
};

/// Leaps at one to three enemies in turn, taunting and stunning each.
class qyXiahoudun_2 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_1);
        sequenceName = ANIMATION_SEQUENCE_PHYATTACK;
    }
    void action(Cast& cast) override {
        using enum ETargetType;
        targetType = isSucceedRate(330) ? Random_2 : isSucceedRate(330) ? Random_3 : Random_1;
        cast.aim();
        for (qyHero* target : targetList) {
            cast.aimAnew([target] { return HeroList{target}; }).charge({});
            cast.rise({.effectAfter = 0.5_s}).at(19_f).targetEffect().strike().wait(10_f);
        }
        cast.wait(0.2_s).retreat().finish();
    }
    void onHurt(const Hit& hit) override {
        createControlBuff(hit.target, BUFF_TYPE_CONTROL_CHAOFENG);
        createControlBuff(hit.target, BUFF_TYPE_CONTROL_HUNMI);
    }
};

/// An attacker with a debuff takes a part of its damage back.
class qyXiahoudun_3 final : public qyBaseSkill {
    void initMy() override {
        changesHit(EHitStep::Reflect, EHitRole::Target, [this](double damage, Hit& hit) {
            if (getDamageAbsBase() > 0 && buffs().heroHasDebuffThisRound(hit.attacker)) {
                hit.attacker.addHp(hero, -(damage * 0.2 + getDamageAbsBase() / hit.sections()));
                bubble(*hero, ECombatBubble::FanTan);
            }
            return damage;
        });
    }
};

/// Every unit of Wei that enters with him hardens him.
class qyXiahoudun_4 final : public qyBaseSkill {
    void initMy() override {
        passiveTriggerType = EPassiveTriggerType::InitShow;
        sequenceName = ANIMATION_SEQUENCE_SHOW;
    }
    void action(Cast& cast) override {
        cast.rise().at(0.5_s).run([this] {
            const int ofWei = battle().getLiveCountryCount(hero->forceType, ECountryType::Wei);
            if (ofWei == 0) return;
            hero->addExtraDamageDefend(0.1 * ofWei, getDamageAbsBase() * ofWei);
            bubble(*hero, ECombatBubble::PhysicMagicDefendUp);
            sound("audio/sound/skill_buff1.mp3");
        });
        cast.rest().finish();
    }
};

const bool added =
    qySkillSystem::add<qyXiahoudun_0, qyXiahoudun_1, qyXiahoudun_2, qyXiahoudun_3, qyXiahoudun_4>(
        1005, "Xiahoudun");

}  // namespace
