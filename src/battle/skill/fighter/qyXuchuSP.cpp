/*
 * Two stores on the hero tie these skills together. hero->energy rises when an enemy's ultimate
 * ends and when he heals his side; once full, it is spent on a charge woven into the start of his
 * next skill. hero->accumulator gathers the hit points he loses, up to a cap set as he enters. The
 * ultimate copies that store, adds the copy to one enemy's damage, empties the store and turns the
 * copy into a shield.
 */
#include "battle/buff/kind/ControlBuffs.h"
#include "battle/buff/kind/ShieldBuffs.h"
#include "battle/skill/Skills.h"

// XuchuSP saves up his wounds for his ultimate, and his anger for a charge.

namespace {

/// The enemies' ultimates anger him. At five his next skill begins with a charge that stuns.
class qyXuchuSP_4 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Condition_MaxPhyAttack);
        damageRatio = 0;
    }
    void onUltimateEnded(const qyHero& caster) override {
        if (!hero->isDie() && !caster.isSameSide(*hero)) hero->energy.addCount();
    }
    void actionEx(Cast& cast) override {
        if (!hero->energy.isFull()) return;
        cast.aim().charge().rise().sound("audio/sound/rise_normal.mp3").at(0.6_s);
        // Emptied in a step just before the strike, so a count earned after that goes towards the
        // next charge.
        cast.run([this] { hero->energy.clearCount(); }).strike().rest().retreat();
    }
    void onHurt(const Hit& hit) override { createControlBuff(hit.target, BUFF_TYPE_CONTROL_HUNMI); }
    // The ratio is zero, so this flat amount carries the blow, and it grows with the hit points he
    // lacks: at 400 of 1000 it is the base plus 600 * 0.35 = 210.
    double getDamageAbs(const qyHero&) override {
        return getDamageAbsBase() + (hero->maxHp - hero->curHp) * 0.35;
    }
};

/// Taunts and may stun.
class qyXuchuSP_0 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_1);
        hero->energy.show(5);
    }
    void action(Cast& cast) override {
        cast.aim().weaveInCombosToo<qyXuchuSP_4>().charge().rise().sound("audio/sound/rise_normal.mp3");
        cast.at(8_f).strike().rest().retreat().finish();
    }
    void onHurt(const Hit& hit) override {
        // Rates are out of a thousand, so this stuns half the time; the taunt below needs no roll.
        if (isSucceedRate(500)) createControlBuff(hit.target, BUFF_TYPE_CONTROL_HUNMI);
        createControlBuff(hit.target, BUFF_TYPE_CONTROL_CHAOFENG);
    }
    double getDamageAbs(const qyHero&) override { return getDamageAbsBase() + hero->maxHp * 0.04; }
};

/// Strikes everybody, the enemy with least force by all his saved wounds, which then become his shield.
class qyXuchuSP_1 final : public qyBaseSkill {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Random_5); }
    void action(Cast& cast) override {
        weakest_ = selectTarget(ESideType::Enemy, ETargetType::Condition_MinForce).first();
        // Copied first because the damage, the test for the shield and the shield itself need the
        // amount after the store is emptied.
        saved_ = hero->accumulator.value;
        cast.aim().opening().weave<qyXuchuSP_4>();
        cast.move(ahead(enemySide(), getCombatHeroPos(enemySide(), 5), 290), FIGHT_CHARGE_TIME);
        cast.rise().at(0.8_s).sound("audio/sound/vo_male.mp3").at(46_f).strike();
        cast.run([this] { hero->accumulator.value = 0; }).rest().retreat();
        // With a copy of 1 or less the second pose and the shield are left out; undark() and
        // finish() stay outside so that both paths end alike.
        if (saved_ > 1) {
            cast.rise({.sequence = "skill1_2", .lasts = 25_f, .effect = false}).at(11_f);
            cast.run([this] { createShield(*hero, BUFF_TYPE_SHIELD_PHYSICMAGIC, saved_); }).rest();
        }
        cast.undark().finish();
    }
    double getDamageAbs(const qyHero& target) override {
        return getDamageAbsBase() + (&target == weakest_ ? saved_ : 0);
    }

    const qyHero* weakest_ = nullptr;
    double saved_ = 0;
};

/// Heals his side and adds to his anger.
class qyXuchuSP_2 final : public qyBaseSkill {
    void initMy() override { aimAt(ESideType::Self, ETargetType::Random_5); }
    void action(Cast& cast) override {
        static constexpr int kHealEffect = 2003;
        // The charge is woven in ahead of this step, so a count that fills the store here serves
        // the next skill, not this one.
        cast.aim().weave<qyXuchuSP_4>().rise().at(11_f).run([this] { hero->energy.addCount(); });
        cast.each([this](qyHero& ally) { cure(ally, hero->maxHp * 0.1 + getDamageAbsBase(), kHealEffect); });
        cast.rest().retreat().finish();
    }
};

/// He enters bigger for every unit of force or intelligence on the field, and saves up his wounds.
class qyXuchuSP_3 final : public qyBaseSkill {
    void initMy() override {
        passiveTriggerType = EPassiveTriggerType::InitShow;
        sequenceName = ANIMATION_SEQUENCE_SHOW;
    }
    void action(Cast& cast) override {
        cast.rise().at(25_f).run([this] {
            hero->addBuffMaxHp(hero, 0.08 * getAddCount());
            bubble(*hero, ECombatBubble::MaxHpUp);
            // The cap is worked out after the raise above. With maxHp 1200 and a base of 50 it is
            // 650.
            hero->accumulator = {.max = hero->maxHp * 0.5 + getDamageAbsBase()};
        });
        cast.sound("audio/sound/skill_buff1.mp3").rest().finish();
    }
    // Counts the living of both sides, himself included if he qualifies; six such units give 6 *
    // 0.08 = 0.48.
    double getAddCount() const {
        return static_cast<double>(std::ranges::count_if(battle().getAllHeros(), [](const qyHero* unit) {
            return !unit->isDie() && (unit->isForceHero() || unit->isIntelligenceHero());
        }));
    }
    void onHpChanged(const qyHero*, double change, double) override {
        HeroGauge& store = hero->accumulator;
        // A loss arrives as a negative change, so subtracting it adds to the store: 600 with a
        // change of -80 and a cap of 650 stops at 650. Healing leaves the store alone.
        if (change < 0 && !hero->is(EStatus::GathersWounds))
            store.value = std::min(store.value - change, store.max);
    }
};

const bool added =
    qySkillSystem::add<qyXuchuSP_0, qyXuchuSP_1, qyXuchuSP_2, qyXuchuSP_3, qyXuchuSP_4>(1103, "XuchuSP");

}  // namespace
