#include "battle/skill/Skills.h"

// Leitong leaves those he hits open to further blows.

namespace {

/// Makes his normal attack harder, and lets it lock on.
class qyLeitong_2 final : public qyBaseNamedPassive {
    void initMy() override { damageRatio = 0.2; }
};

/// Strikes the enemy before him.
class qyLeitong_0 final : public qyBaseNormalAttack {
    void initMy() override { hitFrame = 7_f; }
    void onHurt(const Hit& hit) override {
        if (sibling<qyLeitong_2>()) createBuff(hit.target, BUFF_TYPE_MISC_SUODING);
    }
    double getDamageRatio(const qyHero&) override {
        const auto* more = sibling<qyLeitong_2>();
        return damageRatio + (more ? more->damageRatio : 0);
    }
    double getDamageAbs(const qyHero&) override {
        const auto* more = sibling<qyLeitong_2>();
        return getDamageAbsBase() + (more ? more->getDamageAbsBase() : 0);
    }
};

/// Three blows on the enemy before him.
class qyLeitong_1 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Default);
        damageRatio = 3;
        damageSectionCount = 3;
    }
    void action(Cast& cast) override {
        cast.aim().opening().charge().rise();
        cast.at(27_f).strike().riseEffect().at(36_f).strike().riseEffect().at(47_f).strike();
        cast.rest().undark().retreat().finish();
    }
};

const bool added = qySkillSystem::add<qyLeitong_0, qyLeitong_1, qyLeitong_2>(2023, "Leitong");

}  // namespace
