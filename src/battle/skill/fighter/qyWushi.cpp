/*
 * Registers two attacks under id 11: a missile shot played with the SKILL2 sequence, and an
 * ultimate with a damageRatio of 2.
 */
#include "battle/skill/Skills.h"

// A fighter who strikes from afar, hardest at the enemy with most MP.

namespace {

class qyWushi_0 final : public qyBaseMissileAttack {
    void initMy() override {
        hitFrame = 12_f;
        sequenceName = ANIMATION_SEQUENCE_SKILL2;
    }
};

class qyWushi_1 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Condition_MaxMp);
        damageRatio = 2;
    }
    void action(Cast& cast) override {
        // The wait holds the strike back until 18 frames after the target effect has started.
        cast.aim()
            .opening()
            .rise()
            .at(33_f)
            .undark()
            .targetEffect()
            .wait(18_f)
            .strike()
            .rest()
            .retreat()
            .finish();
    }
};

const bool added = qySkillSystem::add<qyWushi_0, qyWushi_1>(11, "Wushi");

}  // namespace
