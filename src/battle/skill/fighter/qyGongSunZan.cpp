#include "battle/skill/Skills.h"

// Gongsunzan gains energy with every arrow that hurts. It makes his shots harder, until his ultimate spends
// it.

namespace {

/// His shots are harder, and his normal attack may have a second.
class qyGongSunZan_3 final : public qyBaseSkill {
    void initMy() override { damageRatio = 0.2; }

public:
    using qyBaseSkill::popupSkillBubble;
};

/// He recovers before each normal attack, and his shots tear shields away.
class qyGongSunZan_4 final : public qyBaseSkill {
    void initMy() override { sequenceName = ANIMATION_SEQUENCE_SHOW; }
    void actionEx(Cast& cast) override {
        cast.rise({.effect = false}).at(10_f).run([this] {
            cure(*hero, hero->physicAttack * 0.3 + getDamageAbsBase(), 2003);
        });
        cast.rest();
    }
};

/// Every shot finds its own target.
class qyGongSunZanShot : public qyBaseSkill {
protected:
    qyGongSunZanShot() { aimAt(ESideType::Enemy, ETargetType::Random_1); }
    void shoot(Cast& cast) { cast.rise().at(19_f).aimAnew().volley().rest(); }
    void onHurt(const Hit& hit) override {
        hero->energy.addCount();
        if (sibling<qyGongSunZan_4>()) buffs().clearHeroShield(hit.target);
    }
    bool canClearImmuneShield(const qyHero&) override { return sibling<qyGongSunZan_4>(); }
};

class qyGongSunZan_0 final : public qyGongSunZanShot {
    void initMy() override { hero->energy.show(5); }
    void action(Cast& cast) override {
        shoot(cast.aim().weave<qyGongSunZan_4>());
        const auto* twice = sibling<qyGongSunZan_3>();
        if (twice && !targetList.empty() && !isQteRedoing() && isSucceedRate(300))
            shoot(cast.run([twice] { twice->popupSkillBubble(); }));
        cast.finishMissile(ECastEnd::LastMissile);
    }
    double getDamageRatio(const qyHero&) override {
        const auto* more = sibling<qyGongSunZan_3>();
        return drive() + (more ? more->damageRatio : 0);
    }
    double getDamageAbs(const qyHero&) override {
        const auto* more = sibling<qyGongSunZan_3>();
        return getDamageAbsBase() * drive() + (more ? more->getDamageAbsBase() : 0);
    }
    double drive() const { return 1 + 0.1 * hero->energy.getCount(); }
};

/// Spends his energy on an arrow for everybody.
class qyGongSunZan_1 final : public qyBaseSkill {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Random_5); }
    void action(Cast& cast) override {
        damageRatio = 1 + 0.2 * hero->energy.getCount();
        cast.aim().opening().rise().at(31_f).run([this] { hero->energy.clearCount(); }).volley();
        cast.rest().undark().finishMissile(ECastEnd::LastMissile);
    }
    double getDamageAbs(const qyHero&) override { return getDamageAbsBase() * damageRatio; }
};

/// Two shots, each harder than his normal one.
class qyGongSunZan_2 final : public qyGongSunZanShot {
    void initMy() override { sequenceName = ANIMATION_SEQUENCE_PHYATTACK; }
    void action(Cast& cast) override {
        shoot(cast.aim());
        shoot(cast);
        cast.finishMissile(ECastEnd::LastMissile);
    }
    double getDamageRatio(const qyHero& target) override {
        return 0.2 + hero->skill(0)->getDamageRatio(target);
    }
    double getDamageAbs(const qyHero& target) override {
        return getDamageAbsBase() + hero->skill(0)->getDamageAbs(target);
    }
};

const bool added =
    qySkillSystem::add<qyGongSunZan_0, qyGongSunZan_1, qyGongSunZan_2, qyGongSunZan_3, qyGongSunZan_4>(
        4013, "GongSunZan");

}  // namespace
