#include "battle/skill/Skills.h"

// Liufeng sweeps rows, mostly twice.

namespace {

/// Gives his normal attack a second, harder sweep.
class qyLiufeng_2 final : public qyBaseSkill {};

/// Sweeps the row before him.
class qyLiufeng_0 final : public qyBaseSkill {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Default, ESubTargetType::Row); }
    void action(Cast& cast) override {
        if (cast.aim().charge(); targetList.empty()) return;
        boost_ = nullptr;
        const auto* second = sibling<qyLiufeng_2>();
        const bool isTwice = !isQteRedoing() && second && isSucceedRate(800);
        if (isTwice) cast.run([this, second] { view().skillNamed(*second); });
        cast.rise().at(12_f).strike();
        if (isTwice) cast.run([this, second] { boost_ = second; }).rise().at(12_f).strike();
        cast.rest().retreat().finish();
    }
    double getDamageRatio(const qyHero&) override { return boost_ ? 0.7 : 0.5; }
    double getDamageAbs(const qyHero&) override {
        return getDamageAbsBase() + (boost_ ? boost_->getDamageAbsBase() : 0);
    }

    /// In the second sweep.
    const qyBaseSkill* boost_ = nullptr;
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
