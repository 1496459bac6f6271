#include "battle/skill/Skills.h"

// Jiangqin strikes a whole row, and may stun.

namespace {

/// His normal attack is harder and may stun too.
class qyJiangqin_2 final : public qyBaseNamedPassive {};

class qyJiangqin_0 final : public qyBaseNormalAttack {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Default, ESubTargetType::Row);
        hitFrame = 12_f;
    }
    void onHurt(const Hit& hit) override {
        if (sibling<qyJiangqin_2>() && isSucceedRate(100))
            createControlBuff(hit.target, BUFF_TYPE_CONTROL_HUNMI);
    }
    double getDamageRatio(const qyHero&) override { return sibling<qyJiangqin_2>() ? 0.7 : 0.5; }
    double getDamageAbs(const qyHero&) override {
        const auto* more = sibling<qyJiangqin_2>();
        return getDamageAbsBase() + (more ? more->getDamageAbsBase() : 0);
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
