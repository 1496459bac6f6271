#include "battle/skill/Skills.h"

// Zhangzhongjing heals the weakest and calls the fallen back.

namespace {

/// His normal attack may heal a second ally.
class qyZhangzhongjing_4 final : public qyBaseSkill {
    void initMy() override { damageRatio = 0.5; }
    void actionEx(Cast& cast) override {
        if (!isSucceedRate(200)) return;
        const HeroList others =
            allies().where([this](const qyHero& ally) { return &ally != srcSkill->targetList.first(); });
        if (others.empty()) return;
        cast.aim({others.least(&qyHero::getHpPercent)}).rise().at(5_f);
        cast.each([this](qyHero& ally) { ally.cure(hero, cureValue(), {.delay = 20_f}); })
            .targetEffect()
            .rest();
    }
};

/// Heals the weakest ally.
class qyZhangzhongjing_0 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Self, ETargetType::Condition_MinHpPercent);
        damageRatio = 0.5;
    }
    void action(Cast& cast) override {
        cast.aim()
            .rise()
            .at(22_f)
            .each([this](qyHero& ally) { ally.cure(hero, cureValue()); })
            .targetEffect();
        cast.rest().weave<qyZhangzhongjing_4>().finish();
    }
};

/// Revives a fallen ally, or else heals the weakest.
class qyZhangzhongjing_1 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Self, ETargetType::Random_1_Died);
        damageRatio = 1.5;
    }
    void action(Cast& cast) override {
        targetList.clear();
        cast.opening().rise().at(25_f).aimAnew([this] {
            // Asking whether anybody has fallen costs a throw of its own.
            const bool hasFallen = !selectTarget(sideType, targetType).empty();
            return selectTarget(sideType, hasFallen ? targetType : ETargetType::Condition_MinHpPercent);
        });
        cast.each([this](qyHero& ally) { ally.resurrect(hero, cureValue()); })
            .targetEffect()
            .rest()
            .undark()
            .finish();
    }
};

/// A needle whose damage heals the weakest ally.
class qyZhangzhongjing_2 final : public qyBaseMissileAttack {
    void initMy() override {
        hitFrame = 16_f;
        damageRatio = 2;
    }
    void onHurt(const Hit& hit) override {
        if (qyHero* weakest = selectAllies(ETargetType::Condition_MinHpPercent).first())
            cure(*weakest, hit.damage, skillRecord->targetEffectId);
    }
};

/// When he is hit he may heal himself.
class qyZhangzhongjing_3 final : public qyBaseSkill {
    void initMy() override {
        passiveTriggerType = EPassiveTriggerType::Beattacked;
        sequenceName = ANIMATION_SEQUENCE_SHOW;
        damageRatio = 0.1;
    }
    void action(Cast& cast) override {
        if (isSucceedRate(200))
            cast.rise().at(22_f).run([this] { hero->cure(hero, cureValue()); }).rest().finish();
    }
};

const bool added = qySkillSystem::add<qyZhangzhongjing_0, qyZhangzhongjing_1, qyZhangzhongjing_2,
                                      qyZhangzhongjing_3, qyZhangzhongjing_4>(4006, "Zhangzhongjing");

}  // namespace
