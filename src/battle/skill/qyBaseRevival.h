#pragma once
#include "battle/Battle.h"
#include "battle/skill/Cast.h"

/// Brings its unit back from the dead, once in a battle: with half its magic attack, unless it knows better.
class qyBaseRevival : public qyBaseSkill {
public:
    qyBaseRevival() {
        passiveTriggerType = EPassiveTriggerType::DeathAttack;
        damageRatio = 0.5;
    }
    void action(Cast& cast) override {
        if (!isFirstTime()) return;
        if (awaitsFall) cast.wait(hero->getDiedDeltaTime());
        cast.lastBreath().at(COMBAT_DEATHATTACK_HITFRAME).run([this] { riseAgain(); }).rest();
        followUp(cast);
        cast.finish();
    }

protected:
    virtual void riseAgain() { resurrect(*hero, cureValue(), skillRecord->riseEffectId); }

    /// What it does once it stands again.
    virtual void followUp(Cast&) {}

    bool awaitsFall = true;
};
