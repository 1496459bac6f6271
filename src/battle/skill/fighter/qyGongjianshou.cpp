#include "battle/skill/Skills.h"

// An archer. Both skills shoot at the enemy that faces him.

namespace {

class qyGongjianshou_0 final : public qyBaseMissileAttack {
    void initMy() override { hitFrame = 22_f; }
};

/// Three volleys in a high arc. The cast ends when the third arrow has hit.
class qyGongjianshou_1 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Default);
        damageRatio = 3;
        damageSectionCount = 3;
        missilePathType = EPathType::Bezier;
    }
    void action(Cast& cast) override {
        cast.aim().opening().rise().at(26_f).volley().at(32_f).volley().at(40_f).volley();
        cast.rest().undark().retreat().finishMissile(ECastEnd::LastMissile);
    }
};

const bool added = qySkillSystem::add<qyGongjianshou_0, qyGongjianshou_1>(5, "Gongjianshou");

}  // namespace
