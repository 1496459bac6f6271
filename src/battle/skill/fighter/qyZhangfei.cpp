#include "battle/buff/kind/ControlBuffs.h"
#include "battle/buff/kind/MiscBuffs.h"
#include "battle/skill/Skills.h"
#include "battle/skill/qyGroundBurst.h"

// Zhangfei falls into a blood rage when he is wounded or taunted: he heals, strikes back and hits critically.

namespace {

/// Below half his hit points, or taunted, he rages; in the rage every attack begins with a heal.
class qyZhangfei_3 final : public qyBaseSkill {
    void initMy() override { sequenceName = ANIMATION_SEQUENCE_SHOW; }
    void actionEx(Cast& cast) override {
        if (hero->getHpPercent() < 50 || hero->isChaofeng()) createBuff(*hero, BUFF_TYPE_MISC_XUESHA);
        if (!hero->has(BUFF_TYPE_MISC_XUESHA)) return;
        cast.rise({.effect = false}).at(15_f);
        cast.run([this] { cure(*hero, hero->physicAttack * 0.1 + getDamageAbsBase()); }).rest();
    }
};

class RagingAttack : public qyBaseSkill {
    bool isMustViolent(const qyHero&) override { return isRaging(); }

protected:
    bool isRaging() const { return hero->has(BUFF_TYPE_MISC_XUESHA); }
};

/// A roar that cripples all enemies and may stun them.
class qyZhangfei_1 final : public qyGroundBurst<RagingAttack> {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Random_5); }
    void action(Cast& cast) override {
        cast.aim().opening().weave<qyZhangfei_3>().rise().at(50_f).volley([this] {
            isHalf_ = isForFirstAttack();
            launchLevel(-20);
        });
        cast.rest().undark().retreat().finishMissile();
    }
    void hitTarget() override {
        // He may have cast his ultimate while the roar of his first attack was on its way.
        if (isHalf_ == isForFirstAttack()) endCast();
        burst();
        strike(targetList);
    }
    void onHurt(const Hit& hit) override {
        createControlBuff(hit.target, BUFF_TYPE_CONTROL_CANFEI);
        if (isSucceedRate(200)) createControlBuff(hit.target, BUFF_TYPE_CONTROL_HUNMI);
    }
    double getDamageRatio(const qyHero&) override { return isHalf_ ? 0.5 : 1; }
    double getDamageAbs(const qyHero& target) override { return getDamageAbsBase() * getDamageRatio(target); }
    bool isForFirstAttack() const { return srcSkill != this; }

    /// The roar that is on its way.
    bool isHalf_ = false;
};

/// Sweeps a column and may cripple. The first time he roars instead, half as loud.
class qyZhangfei_0 final : public RagingAttack {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Default, ESubTargetType::Column);
        damageRatio = 0.5;
    }
    void action(Cast& cast) override {
        if (!triggered) {
            triggered = sibling<qyZhangfei_1>()->actFor(*this);
            if (triggered) return;
        }
        cast.aim().weave<qyZhangfei_3>().charge().rise().at(12_f).strike().rest().retreat().finish();
    }
    void onHurt(const Hit& hit) override {
        if (isSucceedRate(200)) createControlBuff(hit.target, BUFF_TYPE_CONTROL_CANFEI);
    }
};

/// Hurls his spear at the softest enemy; in the rage he drinks what it deals.
class qyZhangfei_2 final : public RagingAttack {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Condition_MinPhyDefend);
        damageRatio = 2;
    }
    void action(Cast& cast) override {
        cast.aim().weave<qyZhangfei_3>().rise().at(22_f).volley().rest().retreat().finishMissile();
    }
    void onHurt(const Hit& hit) override {
        if (isRaging()) cure(*hero, hit.damage);
    }
};

/// In the rage he strikes back, and may stun.
class qyZhangfei_4 final : public RagingAttack {
    void initMy() override {
        passiveTriggerType = EPassiveTriggerType::Beattacked;
        damageRatio = 0.2;
    }
    void action(Cast& cast) override {
        if (!isRaging()) return;
        cast.aim({hero->lastAttacker}).charge().rise().at(34_f).strike([this] {
            return HeroList{hero->lastAttacker}.where(
                [](const qyHero& attacker) { return !attacker.isDie(); });
        });
        cast.rest().retreat().finish();
    }
    void onHurt(const Hit& hit) override {
        if (isSucceedRate(100)) createControlBuff(hit.target, BUFF_TYPE_CONTROL_HUNMI);
    }
};

const bool added = qySkillSystem::add<qyZhangfei_0, qyZhangfei_1, qyZhangfei_2, qyZhangfei_3, qyZhangfei_4>(
    2004, "Zhangfei");

}  // namespace
