#include "battle/buff/kind/ControlBuffs.h"
#include "battle/skill/Manoeuvres.h"

// Dongzhuo the demon king gathers energy with his blows. It heals him, helps him stun and silence, and
// strengthens his return from death.

namespace {

/// Each wound he deals heals him, and may silence.
class qyDongzhuoSP_3 final : public qyBaseSkill {
public:
    void feastOn(qyHero& victim) {
        popupSkillBubble();
        if (isSucceedRate(hero->energy.getCount() * 200)) createControlBuff(victim, BUFF_TYPE_CONTROL_CHENMO);
        hero->cure(hero, hero->maxHp * 0.05 + getDamageAbsBase(), {.delay = 0.5_s});
    }
};

class qyDongzhuoSPBlow : public qyBaseSkill {
protected:
    void feastOn(qyHero& victim) {
        if (auto* feast = sibling<qyDongzhuoSP_3>()) feast->feastOn(victim);
    }
};

/// Taunts, gains energy and may stun. Energy heals him in each of his turns, and makes his blows lighter.
class qyDongzhuoSP_0 final : public qyDongzhuoSPBlow {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_1);
        hero->energy.show(5);
        changesHit({EHitStep::RoundShield, 260}, EHitRole::Attacker, [this](double damage, Hit& hit) {
            return points() > 0 ? hit.softened(damage * (1 - 0.03 * points())) : damage;
        });
    }
    void newRound(int) override {
        if (points() > 0) hero->addHp(nullptr, points() * 0.05 * hero->maxHp, {}, HpRule::KeepsOne);
    }
    void action(Cast& cast) override {
        cast.aim()
            .rise({.effect = false})
            .charge(17_f)
            .riseEffect()
            .at(42_f)
            .strike()
            .rest()
            .retreat()
            .finish();
    }
    void onHurt(const Hit& hit) override {
        createControlBuff(hit.target, BUFF_TYPE_CONTROL_CHAOFENG);
        hero->energy.addCount();
        feastOn(hit.target);
        if (isSucceedRate(points() * 100)) createControlBuff(hit.target, BUFF_TYPE_CONTROL_HUNMI);
    }
    int points() const { return hero->energy.getCount(); }
};

/// Three blows that taunt; or one, after he has swapped his health with a healthier enemy's.
class qyDongzhuoSP_1 final : public qyDongzhuoSPBlow {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_1);
        damageRatio = 1.5;
    }
    void action(Cast& cast) override {
        cast.aim().opening();
        qyHero* target = targetList.first();
        if (!target) return;
        if (hero->getHpPercent() >= target->getHpPercent() || target->isBigBoss()) {
            cast.rise({.sequence = "skill1_1", .lasts = 85_f, .effect = false}).charge(17_f).riseEffect();
            cast.at(42_f).strike().at(52_f).strike().at(72_f).strike();
        } else {
            swapHealthWith(*target);
            cast.rise({.sequence = "skill1_2", .lasts = 70_f, .effect = false}).charge(17_f);
            cast.effect(skillRecord->targetEffectId).at(57_f).strike();
        }
        cast.rest().undark().retreat().run([this, target] {
            if (hasEverHurt_) createControlBuff(*target, BUFF_TYPE_CONTROL_CHAOFENG);
        });
        cast.finish();
    }
    void swapHealthWith(qyHero& target) {
        const double own = hero->getHpPercent();
        const double other = target.getHpPercent();
        target.addHp(&target, target.maxHp * own / 100 - target.curHp);
        hero->addHp(hero, hero->maxHp * other / 100 - hero->curHp);
        hero->energy.addCount();
    }
    void onHurt(const Hit& hit) override {
        hasEverHurt_ = true;
        feastOn(hit.target);
    }

    bool hasEverHurt_ = false;
};

/// Deals the sturdiest enemy what he has lost himself, and heals. After a kill he does it again.
class qyDongzhuoSP_2 final : public qyDongzhuoSPBlow {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Condition_MaxHp);
        damageRatio = 0.2;
    }
    void action(Cast& cast) override {
        cast.aim().rise({.effect = false}).charge(20_f).riseEffect();
        strikeEach(cast.at(42_f), *this, [this](qyHero& target) {
            if (hurt(target, hero->maxHp - hero->curHp).damage <= 0) return;
            feastOn(target);
            hero->cure(hero, hero->maxHp * damageRatio + getDamageAbsBase());
        });
        cast.rest().retreat().offer<qyDongzhuoSP_2>([this] { return hasKilled; }).finish();
    }
};

/// Once he returns from death, the healthier the more energy he had.
class qyDongzhuoSP_4 final : public qyBaseSkill {
    void initMy() override {
        passiveTriggerType = EPassiveTriggerType::DeathAttack;
        hero->set(EStatus::KeepsEnergyOnDeath);
    }
    bool deathActionDue() const override { return !triggered; }
    void action(Cast& cast) override {
        if (!isFirstTime()) return;
        cast.rise().sound(COMBAT_DEATHATTACK_SOUND).at(36_f).run([this] {
            hero->resurrect(hero, hero->maxHp * (0.3 + 0.1 * hero->energy.getCount()) + getDamageAbsBase());
            hero->energy.clearCount();
            hero->set(EStatus::KeepsEnergyOnDeath, false);
        });
        cast.rest().finish();
    }
};

const bool added =
    qySkillSystem::add<qyDongzhuoSP_0, qyDongzhuoSP_1, qyDongzhuoSP_2, qyDongzhuoSP_3, qyDongzhuoSP_4>(
        4108, "DongzhuoSP");

}  // namespace
