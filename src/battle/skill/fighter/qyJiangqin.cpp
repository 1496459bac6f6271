/*
 * Two row attacks that each roll for a stun on whoever they hurt, registered under 3021 with a
 * third, empty skill class whose presence the normal attack checks before it rolls.
 */
#include "battle/buff/kind/ControlBuffs.h"
#include "battle/skill/qyBaseTroopSkills.h"
#include "battle/skill/qyBoostedSkill.h"

// Jiangqin strikes a whole row, and may stun.

namespace {

/// His normal attack is harder and may stun too.
class qyJiangqin_2 final : public qyBaseHoning {};

class qyJiangqin_0 final : public qyBoostedSkill<qyJiangqin_2, qyBaseNormalAttack> {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Default, ESubTargetType::Row);
        hitFrame = 12_f;
        damageRatio = 0.5;
    }
    void onHurt(const Hit& hit) override {
        // The lookup comes first: if he lacks qyJiangqin_2, no roll is made and this attack can't
        // stun. The ultimate's roll has no such condition.
        if (sibling<qyJiangqin_2>() && isSucceedRate(100))
            createControlBuff(hit.target, BUFF_TYPE_CONTROL_HUNMI);
    }
};

class qyJiangqin_1 final : public qyBaseNormalAttackSuperSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Default, ESubTargetType::Row);
        hitFrame = 29_f;
    }
    void onHurt(const Hit& hit) override {
        if (isSucceedRate(500)) createControlBuff(hit.target, BUFF_TYPE_CONTROL_HUNMI);
    }
};

const bool added = qySkillSystem::add<qyJiangqin_0, qyJiangqin_1, qyJiangqin_2>(3021, "Jiangqin");

}  // namespace
