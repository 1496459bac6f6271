#include "battle/buff/kind/ControlBuffs.h"
#include "battle/skill/Skills.h"
#include "battle/skill/qyBaseRevival.h"

// Zhangjiao stuns and silences with lightning, and comes back from the dead once.

namespace {

/// Lightning on one enemy after the other may come before his attacks; awake it always does, and may stun.
class qyZhangjiao_3 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_5);
        damageRatio = 0.35;
    }
    void actionEx(Cast& cast) override {
        if (!hero->isAwake() && !isSucceedRate(200)) return;
        cast.aim().rise().at(1_s);
        for (qyHero* enemy : targetList) {
            cast.run([this, enemy] { effect(*enemy, skillRecord->targetEffectId); });
            cast.wait(5_f).strike([enemy] { return HeroList{enemy}; });
        }
        cast.rest();
    }
    void onHurt(const Hit& hit) override {
        if (hero->isAwake() && isSucceedRate(200)) createControlBuff(hit.target, BUFF_TYPE_CONTROL_HUNMI);
    }
};

/// May stun. Awake it is twice as hard on the less intelligent.
class qyZhangjiao_0 final : public qyBaseSkill {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Default); }
    void action(Cast& cast) override {
        cast.aim().weave<qyZhangjiao_3>().rise().at(10_f).targetEffect().wait(5_f).strike().rest().finish();
    }
    void onHurt(const Hit& hit) override {
        if (!isQteRedoing() && isSucceedRate(200)) createControlBuff(hit.target, BUFF_TYPE_CONTROL_HUNMI);
    }
    void onDied() override { effect(*hero, 40170050); }
    double getDamageRatio(const qyHero& target) override { return 0.7 * times(target); }
    double getDamageAbs(const qyHero& target) override { return getDamageAbsBase() * times(target); }
    double times(const qyHero& target) const {
        return hero->isAwake() && target.intelligence < hero->intelligence ? 2 : 1;
    }
};

/// A ball of lightning for the weakest, which bursts over all others when it kills.
class qyZhangjiao_1 final : public qyBaseSkill {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Condition_MinHpPercent); }
    void action(Cast& cast) override {
        damageRatio = 2;
        cast.aim().opening().weave<qyZhangjiao_3>().rise().at(36_f).volley().rest().undark().finishMissile();
    }
    void onStruck(const Hit& hit) override {
        if (!hit.killed) return;
        const HeroList others = selectTarget(sideType, ETargetType::Random_5);
        if (others.empty()) return;
        CombatPos place = getFormationRowCenterPos(enemySide(), 5);
        place.x += enemySide() == ForceType::Left ? 250 : 200;
        bombEffect(enemySide(), place, 40170013, {.scale = 0.9});
        damageRatio = 0.5;
        for (qyHero* other : others) hurt(*other);
    }
};

/// Silences the enemy with the most MP.
class qyZhangjiao_2 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Condition_MaxMp);
        damageRatio = 1.5;
    }
    void action(Cast& cast) override {
        cast.aim()
            .weave<qyZhangjiao_3>()
            .rise({.name = false})
            .targetEffect()
            .at(25_f)
            .strike()
            .rest()
            .finish();
    }
    void onHurt(const Hit& hit) override { createControlBuff(hit.target, BUFF_TYPE_CONTROL_CHENMO); }
};

/// He rises again; awake, with his ultimate.
class qyZhangjiao_4 final : public qyBaseRevival {
    void initMy() override { hero->reviveSequence = sequenceName; }
    bool deathActionDue() const override { return !triggered; }
    void action(Cast& cast) override {
        if (!isFirstTime()) return;
        cast.wait(hero->getDiedDeltaTime()).lastBreath({}).run([this] { riseAgain(); }).rest();
        cast.offer<qyZhangjiao_1>([this] { return hero->isAwake(); }).finish();
    }
};

const bool added =
    qySkillSystem::add<qyZhangjiao_0, qyZhangjiao_1, qyZhangjiao_2, qyZhangjiao_3, qyZhangjiao_4>(
        4017, "Zhangjiao");

}  // namespace
