#include "battle/skill/qyBoostedSkill.h"

// Dengai throws spears that break shields.

namespace {

/// Adds to his normal attack, and lets that break shields too.
class qyDengai_2 final : public qyBaseSkill {
    void initMy() override { damageRatio = 0.2; }
    void action(Cast&) override { popupSkillBubble(); }
};

class qyDengai_0 final : public qyBoostedSkill<qyDengai_2, qyBaseMissileAttack> {
    void initMy() override { hitFrame = 17_f; }
    bool canClearImmuneShield(const qyHero&) override { return sibling<qyDengai_2>(); }
    void onHurt(const Hit& hit) override {
        if (sibling<qyDengai_2>()) buffs().clearHeroShield(hit.target);
    }
};

/// Strikes the weakest enemy, through whatever shields it has.
class qyDengai_1 final : public qyBaseMissileSuperSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Condition_MinHpPercent);
        hitFrame = 27_f;
        damageRatio = 2;
    }
    bool canClearImmuneShield(const qyHero&) override { return true; }
    void onHurt(const Hit& hit) override { buffs().clearHeroShield(hit.target); }
};

const bool added = qySkillSystem::add<qyDengai_0, qyDengai_1, qyDengai_2>(1023, "Dengai");

}  // namespace
