#pragma once
#include "battle/skill/Skills.h"

/// A skill to whose ratio and flat value a sibling adds its own, once that is learnt.
template <class Booster, class Base = qyBaseSkill>
class qyBoostedSkill : public Base {
protected:
    double getDamageRatio(const qyHero& target) override {
        return this->damageRatio + (booster() && isBoosted(target) ? booster()->getDamageRatio(target) : 0);
    }
    double getDamageAbs(const qyHero& target) override {
        return this->getDamageAbsBase() +
               (booster() && isBoosted(target) ? booster()->getDamageAbs(target) : 0);
    }
    virtual bool isBoosted(const qyHero& /*target*/) { return true; }
    qyBaseSkill* booster() const { return siblingOf<Booster>(*this->hero); }
};
