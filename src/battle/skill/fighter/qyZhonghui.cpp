#include "battle/skill/Skills.h"
#include "battle/skill/qyBoostedSkill.h"

// Zhonghui shoots, now and then twice, and breaks shields.

namespace {

/// His normal attack may shoot a second time, and harder.
class qyZhonghui_2 final : public qyBaseSkill {
    void initMy() override { damageRatio = 0.2; }
};

/// Shoots at the enemy before him.
class qyZhonghui_0 final : public qyBoostedSkill<qyZhonghui_2> {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Default); }
    void action(Cast& cast) override {
        hasLanded_ = false;
        cast.aim().rise().at(19_f).volley();
        const auto* twice = sibling<qyZhonghui_2>();
        if (!targetList.empty() && !isQteRedoing() && twice && isSucceedRate(200))
            cast.run([this, twice] { view().skillNamed(*twice); }).at(28_f).volley();
        cast.rest().finishMissile(ECastEnd::LastMissile);
    }
    void onStruck(const Hit&) override { hasLanded_ = true; }
    bool isBoosted(const qyHero&) override { return hasLanded_; }

    bool hasLanded_ = false;
};

/// Shoots at all enemies, and may break their shields.
class qyZhonghui_1 final : public qyBaseMissileSuperSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_5);
        hitFrame = 34_f;
        damageRatio = 0.7;
    }
    void onHurt(const Hit& hit) override {
        if (isSucceedRate(300)) buffs().clearHeroShield(hit.target);
    }
};

const bool added = qySkillSystem::add<qyZhonghui_0, qyZhonghui_1, qyZhonghui_2>(1022, "Zhonghui");

}  // namespace
