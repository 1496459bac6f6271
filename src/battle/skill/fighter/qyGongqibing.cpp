/*
 * Two missile attacks leave the cast to their base classes and set just the hit frame and, for the
 * second, the targets and damage ratio.
 */
#include "battle/skill/Skills.h"

// A horse archer.

namespace {

class qyGongqibing_0 final : public qyBaseMissileAttack {
    void initMy() override { hitFrame = 19_f; }
};

/// An arrow for everybody.
class qyGongqibing_1 final : public qyBaseMissileSuperSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_5);
        hitFrame = 34_f;
        damageRatio = 0.7;
    }
};

const bool added = qySkillSystem::add<qyGongqibing_0, qyGongqibing_1>(9, "Gongqibing");

}  // namespace
