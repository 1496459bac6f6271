#pragma once
#include "battle/skill/Skills.h"

/// A skill to whose ratio and flat value a sibling adds its own, once that is learnt.
template <class Booster, class Base = qyBaseSkill>
class qyBoostedSkill : public Base {
protected:
    double getDamageRatio(const qyHero& target) override {
        return this->damageRatio + (booster() ? booster()->getDamageRatio(target) : 0);
    }
    double getDamageAbs(const qyHero& target) override {
        return this->getDamageAbsBase() + (booster() ? booster()->getDamageAbs(target) : 0);
    }
    qyBaseSkill* booster() const { return siblingOf<Booster>(*this->hero); }
};
