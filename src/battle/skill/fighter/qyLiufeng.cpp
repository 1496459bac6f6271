#include "battle/skill/Skills.h"
#include "battle/skill/qyBoostedSkill.h"

// Liufeng sweeps rows, mostly twice.

namespace {

/// Gives his normal attack a second, harder sweep.
class qyLiufeng_2 final : public qyBaseSkill {
    void initMy() override { damageRatio = 0.2; }
};

/// Sweeps the row before him.
class qyLiufeng_0 final : public qyBoostedSkill<qyLiufeng_2> {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Default, ESubTargetType::Row);
        damageRatio = 0.5;
    }
    void action(Cast& cast) override {
        if (cast.aim().charge(); targetList.empty()) return;
        isSecondSweep_ = false;
        const bool isTwice = !isQteRedoing() && booster() && isSucceedRate(800);
        if (isTwice) cast.run([this] { view().skillNamed(*booster()); });
        cast.rise().at(12_f).strike();
        if (isTwice) cast.run([this] { isSecondSweep_ = true; }).rise().at(12_f).strike();
        cast.rest().retreat().finish();
    }
    bool isBoosted(const qyHero&) override { return isSecondSweep_; }

    bool isSecondSweep_ = false;
};

/// Charges through the row before him.
class qyLiufeng_1 final : public qyBaseNormalAttackSuperSkill {
    void initMy() override {
        subTargetType = ESubTargetType::Row;
        hitFrame = 37_f;
    }
};

const bool added = qySkillSystem::add<qyLiufeng_0, qyLiufeng_1, qyLiufeng_2>(2021, "Liufeng");

}  // namespace
