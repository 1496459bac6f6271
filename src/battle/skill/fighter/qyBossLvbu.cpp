#include "battle/skill/Skills.h"

// A boss who breaks shields and hunts the wounded.

namespace {

/// Shows itself at his entrance; it lets his normal attack break shields.
class qyBossLvbu_3 final : public qyBaseSkill {
    void initMy() override { passiveTriggerType = EPassiveTriggerType::InitShow; }
    void action(Cast& cast) override { cast.rise().at(40_f).rest().finish(); }
};

/// Once, before the first cast at a fifth of his hit points, he doubles his blows and hardens.
class qyBossLvbu_4 final : public qyBaseSkill {
    void actionEx(Cast& cast) override {
        if (hero->getHpPercent() > 20 || !isFirstTime()) return;
        cast.rise().at(0.5_s).run([this] {
            hero->addExtraDamage(1, getDamageAbsBase());
            bubble(*hero, ECombatBubble::PhysicMagicDamageUp);
        });
        cast.at(1_s).run([this] {
            hero->addExtraDamageDefend(0.3);
            bubble(*hero, ECombatBubble::PhysicMagicDefendUp);
        });
        cast.rest();
    }
};

/// Strikes anybody, through whatever shields it has.
class qyBossLvbu_0 final : public qyBaseSkill {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Random_1); }
    void action(Cast& cast) override {
        cast.aim().weaveInCombosToo<qyBossLvbu_4>().charge().rise({.effect = false}).at(31_f).strike();
        cast.rest().retreat().finish();
    }
    bool canClearImmuneShield(const qyHero&) override { return sibling<qyBossLvbu_3>(); }
    void onHurt(const Hit& hit) override {
        if (sibling<qyBossLvbu_3>()) buffs().clearHeroShield(hit.target);
    }
};

/// Appears before one enemy after the other; the wounded take half as much again.
class qyBossLvbu_1 final : public qyBaseSkill {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Random_5); }
    void action(Cast& cast) override {
        cast.aim().opening().weave<qyBossLvbu_4>().rise({.effect = false}).rest();
        for (qyHero* target : targetList) {
            cast.aimAnew([target] { return HeroList{target}; })
                .rise({.sequence = "skill1_1", .effect = false});
            cast.charge({}).at(13_f).strike().wait(10_f);
        }
        cast.undark().animate("skill1_2").move(hero->getFixPosition(), 13_f).wait(32_f).finish();
    }
    double getDamageRatio(const qyHero& target) override { return target.getHpPercent() < 50 ? 1.5 : 1; }
    double getDamageAbs(const qyHero& target) override { return getDamageAbsBase() * getDamageRatio(target); }
};

/// Shoots at the weakest enemy; critical on anybody of less force than his.
class qyBossLvbu_2 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Condition_MinHpPercent);
        damageRatio = 2;
    }
    void action(Cast& cast) override {
        cast.aim().weave<qyBossLvbu_4>().rise({.effect = false}).at(28_f).volley();
        cast.rest().retreat().finishMissile(ECastEnd::StepsAndFirstMissile);
    }
    bool isMustViolent(const qyHero& target) override { return target.force < hero->force; }
};

const bool added =
    qySkillSystem::add<qyBossLvbu_0, qyBossLvbu_1, qyBossLvbu_2, qyBossLvbu_3, qyBossLvbu_4>(901, "BossLvbu");

}  // namespace
