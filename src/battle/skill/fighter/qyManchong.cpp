#include "battle/buff/kind/ControlBuffs.h"
#include "battle/buff/kind/PropertyBuffs.h"
#include "battle/buff/kind/ShieldBuffs.h"
#include "battle/skill/Skills.h"

// Manchong works himself up with every plain hit until a critical one comes, and follows that up.

namespace {

/// A critical hit sends him in again, to cripple. Full energy makes sure of one.
class qyManchong_0 final : public qyBaseSkill {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Default); }
    void action(Cast& cast) override {
        attack(cast, false).offer([this](Cast& again) {
            if (wasCritical_ && !isQteRedoing()) attack(again, true).finish();
        });
        cast.finish();
    }
    void onHurt(const Hit& hit) override {
        if (cripples_) createControlBuff(hit.target, BUFF_TYPE_CONTROL_CANFEI);
        wasCritical_ = wasCritical_ || hit.critical;
    }

    Cast& attack(Cast& cast, bool cripples) {
        cripples_ = cripples;
        wasCritical_ = false;
        cast.aim();
        mustViolent = !targetList.empty() && !isQteRedoing() && hero->energy.spendIfFull();
        return cast.rise().charge(20_f).at(39_f).strike().rest().retreat();
    }

    bool cripples_ = false;
    bool wasCritical_ = false;
};

/// Three blows on anybody. After a critical one he stuns the weakest of those who survived, with another.
class qyManchong_1 final : public qyBaseSkill {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Random_1); }
    void action(Cast& cast) override {
        hurt_.clear();
        minTarget_ = nullptr;
        wasCritical_ = isFinishing_ = false;
        cast.aim().opening().rise({.sequence = "skill1_1"}).at(30_f);
        for (int blow = 0; blow < 3; ++blow) {
            cast.aimAnew([this] { return nextOrLast(); }).charge(0_f);
            cast.rise({.sequence = "skill1_2", .effect = false}).effect(skillRecord->riseAttackEffectId);
            cast.at(9_f).strike().wait(20_f);
        }
        cast.offer([this](Cast& last) {
            if (wasCritical_ && minTarget_) actionAgain(last);
        });
        cast.wait(3_f).retreat().undark().finish();
    }
    void onHurt(const Hit& hit) override {
        qyHero& target = hit.target;
        if (isFinishing_) createControlBuff(target, BUFF_TYPE_CONTROL_HUNMI);
        wasCritical_ = wasCritical_ || hit.critical;
        hurt_.add(&target);
        const HeroList rivals = minTarget_ && !minTarget_->isDie() ? HeroList{minTarget_, &target} : hurt_;
        minTarget_ = rivals.where(std::not_fn(&qyHero::isDie)).least(&qyHero::getHpPercent);
    }
    bool isMustViolent(const qyHero&) override { return isFinishing_; }

    HeroList nextOrLast() {
        const HeroList next = selectTarget(sideType, targetType);
        return next.empty() ? targetList : next;
    }
    void actionAgain(Cast& cast) {
        isFinishing_ = true;
        cast.aim({minTarget_}).move(minTarget_->getBeattackPosition(*hero, 0), FIGHT_CHARGE_TIME);
        cast.rise({.sequence = "skill1_3", .effect = false}).effect(skillRecord->targetEffectId);
        cast.at(10_f).strike().wait(25_f).retreat().undark().finish();
    }

    HeroList hurt_;
    /// The weakest of them who still stands.
    qyHero* minTarget_ = nullptr;
    bool wasCritical_ = false;
    bool isFinishing_ = false;
};

/// Strikes the weakest enemy for as long as he kills. Critical hits shield him by their damage.
class qyManchong_2 final : public qyBaseSkill {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Condition_MinHpPercent); }
    void action(Cast& cast) override { attack(cast, srcSkill == this); }
    void onHurt(const Hit& hit) override {
        if (hit.critical) createShield(*hero, BUFF_TYPE_SHIELD_PHYSICMAGIC, hit.damage);
    }

    void attack(Cast& cast, bool spendsEnergy) {
        cast.aim();
        mustViolent = !targetList.empty() && spendsEnergy && hero->energy.spendIfFull();
        cast.rise().charge(20_f).at(57_f).strike().rest().retreat().offer([this](Cast& again) {
            if (std::exchange(hasKilled, false)) attack(again, false);
        });
        cast.finish();
    }
};

/// Plain hits give him energy, MP and strength. Energy brings critical hits, which use it up.
class qyManchong_3 final : public qyBaseSkill {
    void initMy() override {
        hero->energy.show(5);
        changesHit(EHitStep::ViolentRate, EHitRole::Attacker,
                   [this](double chance, Hit&) { return chance + 200 * hero->energy.getCount(); });
        changesHit({EHitStep::PvPPower, 20}, EHitRole::Attacker, [this](double damage, Hit& hit) {
            hit.critical ? hero->energy.clearCount() : workUp();
            return damage;
        });
    }
    void workUp() {
        hero->energy.addCount();
        hero->addMp(10);
        createBuff(*hero, BUFF_TYPE_PROPERTY_DAMAMGE_PHYSICMAGIC, 1, getDamageAbsBase(), 1);
    }
};

/// Rises once, full of energy, and goes for the weakest enemy.
class qyManchong_4 final : public qyBaseSkill {
    void initMy() override {
        passiveTriggerType = EPassiveTriggerType::DeathAttack;
        hero->reviveSequence = {};
    }
    void action(Cast& cast) override {
        if (!isFirstTime()) {
            hero->reviveSequence = ANIMATION_SEQUENCE_IDLE;
            return;
        }
        cast.rise().at(0.575_s).run([this] {
            hero->resurrect(hero, hero->physicAttack + getDamageAbsBase());
            hero->energy.addCount(5);
        });
        cast.rest().offer<qyManchong_2>().finish();
    }
};

const bool added = qySkillSystem::add<qyManchong_0, qyManchong_1, qyManchong_2, qyManchong_3, qyManchong_4>(
    1019, "Manchong");

}  // namespace
