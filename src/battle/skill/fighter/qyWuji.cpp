/*
 * Registers a missile attack, a missile ultimate that may add HUNMI to whom it hurts, and a death
 * passive that brings her back with half of her maxHp.
 */
#include "battle/buff/kind/ControlBuffs.h"
#include "battle/skill/Skills.h"

// A dancer, who may stun and doesn't die the first time.

namespace {

class qyWuji_0 final : public qyBaseMissileAttack {
    void initMy() override { hitFrame = 15_f; }
};

class qyWuji_1 final : public qyBaseMissileSuperSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Condition_MaxHp);
        damageRatio = 2;
    }
    void onHurt(const Hit& hit) override {
        if (isSucceedRate(500)) createControlBuff(hit.target, BUFF_TYPE_CONTROL_HUNMI);
    }
};

class qyWuji_2 final : public qyBaseSkill {
    void initMy() override { passiveTriggerType = EPassiveTriggerType::DeathAttack; }
    void action(Cast& cast) override {
        // Later deaths return here before any step is queued, so she stays down.
        if (!isFirstTime()) return;
        cast.wait(hero->getDiedDeltaTime()).lastBreath().at(COMBAT_DEATHATTACK_HITFRAME);
        // The amount is taken when the step runs: 3000 maxHp brings her back with 1500.
        cast.run([this] { resurrect(*hero, hero->maxHp * 0.5, skillRecord->riseEffectId); }).rest().finish();
    }
};

const bool added = qySkillSystem::add<qyWuji_0, qyWuji_1, qyWuji_2>(14, "Wuji");

}  // namespace
