#include "battle/buff/kind/ControlBuffs.h"
#include "battle/buff/kind/MiscBuffs.h"
#include "battle/skill/Skills.h"

// MatengSP's arrows make the enemy tremble, and drive those who tremble out of their minds.

namespace {

/// Against units of Qun he sheds a debuff before he shoots, and hits harder.
class qyMatengSP_4 final : public qyBaseSkill {
    void initMy() override { damageRatio = 0.3; }
};

/// Two harder arrows that pierce immunity. If either kills, his ultimate follows.
class qyMatengSP_2 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_1);
        damageRatio = 0.2;
    }
    void action(Cast&) override {
        popupSkillBubble();
        hero->skill(0)->actFor(*this);
    }
};

/// An arrow at anybody, twice as hard on the trembling. For his other skills he shoots two.
class qyMatengSP_0 final : public qyBaseSkill {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Random_1); }
    void action(Cast& cast) override {
        hasAnotherArrow_ = srcSkill != this;
        shoot(cast);
    }
    void onHurt(const Hit& hit) override {
        createBuff(hit.target, trembles(hit.target) ? BUFF_TYPE_CONTROL_HUNLUAN : BUFF_TYPE_MISC_ZHANLI);
        if (srcSkill->passiveTriggerType == EPassiveTriggerType::DeathAttack)
            hero->cure(hero, hit.damage * 0.3);
    }
    void onStruck(const Hit&) override {
        if (!srcSkill->isActioning()) return;
        if (std::exchange(hasAnotherArrow_, false)) {
            actFor(*srcSkill, [this](Cast& cast) { shoot(cast); });
        } else if (hasKilled && doubleShot()) {
            hero->bigSkill->actFor(*srcSkill);
        }
    }
    bool canClearImmuneShield(const qyHero&) override { return doubleShot(); }
    double getDamageRatio(const qyHero& target) override {
        double ratio = trembles(target) ? 2 : 1;
        for (const qyBaseSkill* bonus : {grudge(target), doubleShot()})
            ratio *= bonus ? 1 + bonus->damageRatio : 1;
        return ratio;
    }
    double getDamageAbs(const qyHero& target) override {
        double flat = getDamageAbsBase() * (trembles(target) ? 2 : 1);
        for (const qyBaseSkill* bonus : {grudge(target), doubleShot()})
            flat += bonus ? bonus->getDamageAbsBase() : 0;
        return flat;
    }

    void shoot(Cast& cast) {
        cast.aim().rise().at(33_f).volley().rest().finishMissile();
        if (!targetList.empty() && grudge(*targetList.first())) buffs().removeHeroOneDebuff(*hero);
    }
    static bool trembles(const qyHero& target) { return target.has(BUFF_TYPE_MISC_ZHANLI); }
    // The siblings that add to this arrow, or nothing.
    const qyBaseSkill* grudge(const qyHero& target) const {
        return target.isCountryQun() ? sibling<qyMatengSP_4>() : nullptr;
    }
    const qyBaseSkill* doubleShot() const { return srcSkill == sibling<qyMatengSP_2>() ? srcSkill : nullptr; }

    bool hasAnotherArrow_ = false;
};

/// Rides down the weakest enemy for as long as he kills. Damage to Qun heals him.
class qyMatengSP_1 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Condition_MinHpPercent);
        sequenceName = "skill1_2";
        damageRatio = 2;
    }
    void action(Cast& cast) override {
        rideDown(cast.aim().opening().rise({.sequence = "skill1_1"}).at(25_f));
    }
    void onHurt(const Hit& hit) override {
        if (hit.target.isCountryQun()) hero->cure(hero, hit.damage * 0.3);
    }

    void rideDown(Cast& cast) {
        cast.charge()
            .rise({.effect = false})
            .effect(skillRecord->riseAttackEffectId)
            .at(25_f)
            .strike()
            .rest();
        cast.offer([this](Cast& next) {
            if (std::exchange(hasKilled, false)) rideDown(next.aim());
        });
        cast.wait(0.1_s)
            .retreat()
            .animate("skill1_3")
            .effect(skillRecord->targetEffectId)
            .wait(25_f)
            .undark()
            .finish();
    }
};

/// Rises once, and shoots two arrows that heal him.
class qyMatengSP_3 final : public qyBaseSkill {
    void initMy() override {
        passiveTriggerType = EPassiveTriggerType::DeathAttack;
        sequenceName = ANIMATION_SEQUENCE_SKILL4;
    }
    bool deathActionDue() const override { return !triggered; }
    void action(Cast& cast) override {
        if (!isFirstTime()) return;
        cast.rise().at(22_f).run([this] { hero->resurrect(hero, hero->physicAttack + getDamageAbsBase()); });
        cast.rest().offer<qyMatengSP_0>().finish();
    }
};

const bool added = qySkillSystem::add<qyMatengSP_0, qyMatengSP_1, qyMatengSP_2, qyMatengSP_3, qyMatengSP_4>(
    4111, "MatengSP");

}  // namespace
