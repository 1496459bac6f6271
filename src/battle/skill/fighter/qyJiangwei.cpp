#include "battle/buff/kind/ControlBuffs.h"
#include "battle/buff/kind/MiscBuffs.h"
#include "battle/skill/Manoeuvres.h"

// Jiangwei gains energy with every enemy he hurts; at five his second skill follows at once. His great casts
// set him in dragon fire.

namespace {

/// The stances that open his casts while he burns, and close the great ones.
class qyJiangwei_3 final : public qyBaseSkill {
public:
    /// He grows stronger, five times in a battle, and catches fire.
    void actionEnd(Cast& cast) {
        cast.rise({.sequence = sequenceName, .name = false, .effect = false})
            .effect(skillRecord->riseEffectId);
        cast.run([this] { popupSkillBubble(); }).at(7_f).run([this] {
            if (++triggerCount_ <= 5) strengthen(*hero, EAttackType::Physic, 0.2, getDamageAbsBase());
        });
        cast.at(25_f).run([this] { createBuff(*hero, BUFF_TYPE_MISC_LONGYAN); }).rest();
    }

private:
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Random_1); }
    /// He gains MP and marks an enemy.
    void actionEx(Cast& cast) override {
        constexpr int kWhiteFlash = 123001;
        if (!hero->has(BUFF_TYPE_MISC_LONGYAN)) return;
        cast.rise({.sequence = ANIMATION_SEQUENCE_SKILL4,
                   .lasts = hero->getAnimDuration(sequenceName),
                   .effect = false});
        cast.at(10_f).run([this] {
            hero->addMpAndTell(30);
            for (qyHero* enemy : selectTarget(sideType, targetType)) {
                createBuff(*enemy, BUFF_TYPE_MISC_SUODING);
                effect(*enemy, kWhiteFlash);
            }
        });
        cast.rest();
    }

    int triggerCount_ = 0;
};

/// What his three blows have in common.
class qyJiangweiBlow : public qyBaseSkill {
protected:
    /// Not where the cast carries on another.
    Cast& open(Cast& cast) { return srcSkill == this ? cast.weave<qyJiangwei_3>() : cast; }
    Cast& close(Cast& cast) {
        if (auto* stance = sibling<qyJiangwei_3>()) stance->actionEnd(cast);
        return cast;
    }
    /// In a combo too.
    Cast& spendEnergy(Cast& cast) {
        return cast.run([this] {
            qyBaseSkill* second = hero->skill(2);
            if (!second || !hero->energy.isFull()) return;
            hero->energy.clearCount();
            second->actFor(*srcSkill);
        });
    }
};

class qyJiangwei_0 final : public qyJiangweiBlow {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Default, ESubTargetType::Column);
        damageRatio = 0.5;
        hero->energy.show(5);
    }
    void action(Cast& cast) override {
        spendEnergy(open(cast.aim()).charge().rise().at(14_f).strike().rest().retreat()).finish();
    }
    void onHurt(const Hit&) override { hero->energy.addCount(); }
};

/// Strikes everybody, often critically; while he burns it heals him.
class qyJiangwei_1 final : public qyJiangweiBlow {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_5);
        damageRatio = 1.5;
    }
    void action(Cast& cast) override {
        open(cast.aim().opening()).move(getFormationCenterFrontPos(hero->forceType), FIGHT_CHARGE_TIME);
        close(cast.rise().at(30_f).strike().rest().retreat());
        spendEnergy(cast.undark()).finish();
    }
    void onHurt(const Hit& hit) override {
        if (hero->has(BUFF_TYPE_MISC_LONGYAN)) hero->cure(hero, hit.damage * 0.5);
        hero->energy.addCount();
    }
    bool isMustViolent(const qyHero&) override { return isSucceedRate(300); }
};

/// Two blows; the second is critical and stuns.
class qyJiangwei_2 final : public qyJiangweiBlow {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Default); }
    void action(Cast& cast) override {
        isSecond_ = false;
        open(cast.aim()).charge().rise().at(22_f).strike();
        cast.at(56_f).run([this] { isSecond_ = true; }).strike();
        close(cast.rest().retreat()).finish();
    }
    void onHurt(const Hit& hit) override {
        if (isSecond_) createControlBuff(hit.target, BUFF_TYPE_CONTROL_HUNMI);
    }
    bool isMustViolent(const qyHero&) override { return isSecond_; }

    bool isSecond_ = false;
};

/// Once in a battle he rises again; if he still burns, with his ultimate.
class qyJiangwei_4 final : public qyBaseSkill {
    void initMy() override { passiveTriggerType = EPassiveTriggerType::DeathAttack; }
    bool deathActionDue() const override { return !triggered; }
    void action(Cast& cast) override {
        if (!isFirstTime()) return;
        cast.lastBreath().at(COMBAT_DEATHATTACK_HITFRAME).run([this] {
            resurrect(*hero, 2 * hero->physicAttack + getDamageAbsBase(), 2003);
        });
        cast.rest()
            .retreat()
            .offer<qyJiangwei_1>([this] { return hero->has(BUFF_TYPE_MISC_LONGYAN); })
            .finish();
    }
};

const bool added = qySkillSystem::add<qyJiangwei_0, qyJiangwei_1, qyJiangwei_2, qyJiangwei_3, qyJiangwei_4>(
    2101, "Jiangwei");

}  // namespace
