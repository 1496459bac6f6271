/*
 * Gives fighter 15 two attacks whose missiles fly along a Bezier path. qyToushiche_0 leaves the
 * shooting to its base class, while qyToushiche_1 launches one rock itself and deals its damage in
 * hitTarget.
 */
#include "battle/buff/kind/ControlBuffs.h"
#include "battle/skill/Skills.h"

// A catapult.

namespace {

class qyToushiche_0 final : public qyBaseMissileAttack {
    void initMy() override {
        hitFrame = 14_f;
        missilePathType = EPathType::Bezier;
    }
};

/// One rock into the midst of the enemy, which may stun everybody.
class qyToushiche_1 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_5);
        missilePathType = EPathType::Bezier;
    }
    void action(Cast& cast) override {
        cast.aim().opening().rise().at(28_f).volley(
            [this] { launchAt({hero->position.x + 30, hero->position.y + 80}, midst()); });
        cast.rest().undark().retreat().finishMissile(ECastEnd::NoMissile);
    }
    // The rock flies to a point and not to one enemy, so this strikes the whole list that aim
    // filled.
    void hitTarget() override {
        endCast();
        strike(targetList);
    }
    void onHurt(const Hit& hit) override {
        if (isSucceedRate(300)) createControlBuff(hit.target, BUFF_TYPE_CONTROL_HUNMI);
    }
    CombatPos midst() const { return getFormationRowCenterPos(enemySide(), 5); }
};

const bool added = qySkillSystem::add<qyToushiche_0, qyToushiche_1>(15, "Toushiche");

}  // namespace
