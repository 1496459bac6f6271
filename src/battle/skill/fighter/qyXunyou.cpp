#include "battle/buff/kind/ControlBuffs.h"
#include "battle/buff/kind/PropertyBuffs.h"
#include "battle/skill/Skills.h"

// Xunyou gathers a plan with every blow given and taken. The twelfth is his master stroke on all enemies.

namespace {

constexpr int kPlans = 12;

/// Lets his own hits count, and adds to the master stroke.
class qyXunyou_3 final : public qyBaseSkill {
    void initMy() override { hero->energy.show(kPlans); }
};

class qyXunyouPlanning : public qyBaseSkill {
protected:
    void plan() {
        if (sibling<qyXunyou_3>()) hero->energy.addCount();
    }
    /// Those hit react, and the master stroke follows if it is ready.
    void close(Cast& cast);
};

/// Strikes everybody, lightly or with the master stroke. Awake, it may curse and is harder on the cursed.
class qyXunyou_0 final : public qyXunyouPlanning {
public:
    void masterStroke(Cast& cast) {
        isMasterStroke_ = true;
        cast.aim().rise({.sequence = ANIMATION_SEQUENCE_SKILL4, .effect = false}).effect(10170040);
        cast.at(0.5_s).each([this](qyHero& target) { effect(target, 10170041); });
        close(cast.wait(10_f).strike().rest());
    }

private:
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_5);
        hero->energy.maxCount = kPlans;
    }
    void action(Cast& cast) override {
        isMasterStroke_ = false;
        close(cast.aim()
                  .rise()
                  .at(8_f)
                  .bombEffect(skillRecord->targetEffectId)
                  .wait(10_f)
                  .strike()
                  .rest()
                  .retreat());
    }
    void onHurt(const Hit& hit) override {
        if (isMasterStroke_ || !isQteRedoing()) plan();
        if (isMasterStroke_ && sibling<qyXunyou_3>() && preysOn(hit.target))
            createBuff(hit.target, BUFF_TYPE_PROPERTY_DAMAMGE_PHYSIC, -0.5, 0, 2);
        if (hero->isAwake() && isSucceedRate(150)) createBuff(hit.target, BUFF_TYPE_MISC_ZUZHOU);
    }
    bool preysOn(const qyHero& target) const { return hero->isAwake() && target.has(BUFF_TYPE_MISC_ZUZHOU); }
    double getDamageRatio(const qyHero& target) override {
        return (isMasterStroke_ ? 0.5 : 0.3) * (preysOn(target) ? 1.5 : 1);
    }
    double getDamageAbs(const qyHero& target) override {
        const auto* plans = isMasterStroke_ ? sibling<qyXunyou_3>() : nullptr;
        return (getDamageAbsBase() + (plans ? plans->getDamageAbsBase() : 0)) * (preysOn(target) ? 1.5 : 1);
    }

    bool isMasterStroke_ = false;
};

void qyXunyouPlanning::close(Cast& cast) {
    cast.run([this] {
        srcSkill->checkHitedTargetPassiveSkill();
        if (!hero->energy.spendIfFull()) return;
        auto* first = sibling<qyXunyou_0>();
        first->actFor(*srcSkill, [first](Cast& stroke) { first->masterStroke(stroke); });
    });
    cast.finish();
}

/// Strikes the enemies with the lowest and the highest magic defence.
class qyXunyou_1 final : public qyXunyouPlanning {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Condition_MaxMagicDefend);
        damageRatio = 1.5;
    }
    void action(Cast& cast) override {
        HeroList both = selectTarget(ESideType::Enemy, ETargetType::Condition_MinMagicDefend);
        both.add(selectTarget(ESideType::Enemy, ETargetType::Condition_MaxMagicDefend));
        cast.aim(heeding(both)).opening().rise().at(13_f).bombEffect(skillRecord->targetEffectId);
        close(cast.wait(10_f).strike().rest().undark());
    }
    void onHurt(const Hit&) override { plan(); }
};

/// Silences the enemy with most MP.
class qyXunyou_2 final : public qyXunyouPlanning {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Condition_MaxMp);
        damageRatio = hero->isAwake() ? 2.25 : 1.5;
    }
    void action(Cast& cast) override {
        close(cast.aim().rise().at(13_f).targetEffect().wait(10_f).strike().rest());
    }
    void onHurt(const Hit& hit) override {
        createControlBuff(hit.target, BUFF_TYPE_CONTROL_CHENMO);
        plan();
    }
    double getDamageAbs(const qyHero&) override { return getDamageAbsBase() * (hero->isAwake() ? 1.5 : 1); }
};

/// A blow at him is a plan, and may heal him; awake, a cursed attacker's is two and surely does.
class qyXunyou_4 final : public qyBaseSkill {
    void initMy() override {
        passiveTriggerType = EPassiveTriggerType::Beattacked;
        damageRatio = 0.5;
    }
    void action(Cast& cast) override {
        cast.run([this] {
            popupSkillBubble();
            hero->energy.addCount();
        });
        cast.riseEffect().at(0.5_s).run([this] {
            const bool isSure =
                hero->isAwake() && hero->lastAttacker && hero->lastAttacker->has(BUFF_TYPE_MISC_ZUZHOU);
            if (isSure) hero->energy.addCount();
            if (isSucceedRate(isSure ? 1000 : 200)) cure(*hero, cureValue());
        });
        cast.at(hero->getAnimDuration(sequenceName)).run([this] { endCast(); });
    }
};

const bool added =
    qySkillSystem::add<qyXunyou_0, qyXunyou_1, qyXunyou_2, qyXunyou_3, qyXunyou_4>(1017, "Xunyou");

}  // namespace
