#include "battle/buff/kind/ControlBuffs.h"
#include "battle/skill/Skills.h"
#include "battle/skill/qyBoostedSkill.h"

// Zhangliao often strikes twice, stuns, and is at his best against heroes of force and of stamina.

namespace {

/// May add a heavy blow to his normal attack, and heals him after it.
class qyZhangliao_3 final : public qyBaseSkill {
public:
    bool isCanTrigger() const { return isSucceedRate(hero->isAwake() ? 250 : 200); }

private:
    void actionEx(Cast& cast) override {
        cast.run([this] { hero->addHp(hero, hero->maxHp * 0.1 + getDamageAbsBase()); });
    }
};

/// His attacks are harder on heroes of force and of stamina.
class qyZhangliao_4 final : public qyBaseNamedPassive {
    void initMy() override { damageRatio = 0.3; }
};

class Attack : public qyBoostedSkill<qyZhangliao_4> {
public:
    Attack() { aimAt(ESideType::Enemy, ETargetType::Default); }

private:
    bool isBoosted(const qyHero& target) override { return target.isForceHero() || target.isTiliHero(); }
};

/// A blow that may be followed by a heavy one, with the numbers of his second skill, or awake by another
/// plain one.
class qyZhangliao_0 final : public Attack {
    void action(Cast& cast) override {
        actionEx(cast);
        if (targetList.empty() || isQteRedoing()) return void(cast.finish());
        if (const auto* passive = sibling<qyZhangliao_3>(); passive && passive->isCanTrigger()) {
            heavyBlow(cast);
        } else if (hero->isAwake() && isSucceedRate(200)) {
            actionEx(cast);
        }
        cast.weave<qyZhangliao_3>().finish();
    }
    void actionEx(Cast& cast) override {
        cast.aim().charge().rise({.effectAfter = 10_f}).run([this] { heavy_ = nullptr; });
        cast.at(13_f).strike().rest().retreat();
    }
    void heavyBlow(Cast& cast) {
        cast.charge()
            .rise({.sequence = ANIMATION_SEQUENCE_SKILL2, .effect = false})
            .effect(skillRecord->riseAttackEffectId)
            .run([this] {
                view().skillNamed(*sibling<qyZhangliao_3>());
                heavy_ = hero->skill(2);
            });
        cast.at(14_f).strike().rest().retreat();
    }
    double getDamageRatio(const qyHero& target) override {
        return heavy_ ? heavy_->getDamageRatio(target) : Attack::getDamageRatio(target);
    }
    double getDamageAbs(const qyHero& target) override {
        return heavy_ ? heavy_->getDamageAbs(target) : Attack::getDamageAbs(target);
    }

    qyBaseSkill* heavy_ = nullptr;
};

/// Three blows, each of which stuns when he is awake.
class qyZhangliao_1 final : public Attack {
    void initMy() override {
        damageRatio = 3;
        damageSectionCount = 3;
    }
    void action(Cast& cast) override {
        cast.aim().opening().charge().rise().at(32_f).strike().at(35_f).strike().at(41_f).strike();
        cast.rest().undark().retreat().finish();
    }
    void onHurt(const Hit& hit) override {
        if (hero->isAwake()) createControlBuff(hit.target, BUFF_TYPE_CONTROL_HUNMI);
    }
};

/// Stuns, and adds a plain blow for an enemy who already had a debuff.
class qyZhangliao_2 final : public Attack {
    void initMy() override { damageRatio = 2; }
    void action(Cast& cast) override {
        cast.aim().charge().rise({.effectAfter = 6_f}).at(14_f).strike().rest().retreat();
        const auto isDebuffed = [this](const qyHero* target) {
            return buffs().heroHasDebuffThisRound(*target);
        };
        if (std::ranges::any_of(targetList, isDebuffed)) cast.weave<qyZhangliao_0>();
        cast.finish();
    }
    void onHurt(const Hit& hit) override { createControlBuff(hit.target, BUFF_TYPE_CONTROL_HUNMI); }
};

const bool added =
    qySkillSystem::add<qyZhangliao_0, qyZhangliao_1, qyZhangliao_2, qyZhangliao_3, qyZhangliao_4>(
        1011, "Zhangliao");

}  // namespace
