#include "battle/buff/kind/ControlBuffs.h"
#include "battle/buff/kind/PropertyBuffs.h"
#include "battle/skill/Skills.h"

// HuangzhongSP's arrows tear every shield away; he shoots on after a shield and after a kill.

namespace {

/// His entrance makes his side stronger for good, and he gathers strength before each cast.
class qyHuangzhongSP_3 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Self, ETargetType::Random_5);
        passiveTriggerType = EPassiveTriggerType::InitShow;
    }
    void action(Cast& cast) override {
        cast.aim().rise({.effect = false}).each([this](const qyHero& ally) {
            effect(ally, skillRecord->riseEffectId);
        });
        cast.at(12_f).each([this](qyHero& ally) { ally.addExtraDamage(0.4, getDamageAbsBase()); });
        cast.sound("audio/sound/skill_buff1.mp3").rest().finish();
    }
    void actionEx(Cast& cast) override {
        targetList.clear();
        cast.rise().at(12_f).run(
            [this] { createBuff(*hero, BUFF_TYPE_PROPERTY_DAMAMGE_PHYSIC, 0.4, getDamageAbsBase(), 1); });
        cast.sound("audio/sound/skill_buff1.mp3").rest();
    }
};

/// Hits on the marked heal him, and a kill earns him another shot.
class qyHuangzhongSP_4 final : public qyBaseSkill {};

/// What his three shots have in common.
class qyHuangzhongSPShot : public qyBaseSkill {
protected:
    bool canClearImmuneShield(const qyHero&) override { return true; }
    bool isMustViolent(const qyHero& target) override {
        return sibling<qyHuangzhongSP_3>() && target.has(BUFF_TYPE_MISC_SUODING);
    }
    void recoverOn(const qyHero& target) {
        const auto* vigour = sibling<qyHuangzhongSP_4>();
        if (vigour && target.has(BUFF_TYPE_MISC_SUODING))
            hero->cure(hero, hero->physicAttack * 0.3 + vigour->getDamageAbsBase());
    }
    /// Of the cast that is ending.
    void rewardKill();
};

/// Marks his target.
class qyHuangzhongSP_0 final : public qyHuangzhongSPShot {
public:
    void shootAgain(qyBaseSkill& source) {
        isAgain_ = true;
        actFor(source, [this](Cast& cast) { shoot(cast.aim()); });
    }

private:
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Random_1); }
    void action(Cast& cast) override {
        isAgain_ = false;
        shoot(cast.aim().weave<qyHuangzhongSP_3>());
    }
    void shoot(Cast& cast) { cast.rise().at(31_f).volley().rest().finishMissile(); }
    void onHurt(const Hit& hit) override {
        recoverOn(hit.target);
        buffs().clearHeroShield(hit.target);
        createBuff(hit.target, BUFF_TYPE_MISC_SUODING);
        if (!isAgain_ && !isQteRedoing()) rewardKill();
    }

    bool isAgain_ = false;
};

void qyHuangzhongSPShot::rewardKill() {
    if (!hasKilled || !isActioning() || !sibling<qyHuangzhongSP_4>()) return;
    if (isUltimate()) battle().lighten(*hero);
    sibling<qyHuangzhongSP_0>()->shootAgain(*this);
}

/// Seeks out the shielded, and is cast again after each of them. Such a chain rids him of his debuffs.
class qyHuangzhongSP_1 final : public qyHuangzhongSPShot {
    /// Some enemies raise a new shield under every hit.
    static constexpr int kMostCasts = 10;

    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_1_Shield);
        damageRatio = 2;
    }
    void action(Cast& cast) override {
        casts_ = 0;
        shoot(cast.aim().opening().weave<qyHuangzhongSP_3>());
    }
    void shoot(Cast& cast) {
        ++casts_;
        wasShielded_ = !targetList.empty() && buffs().heroHasShield(*targetList.first());
        cast.rise().at(27_f).volley().rest().retreat().finishMissile().wait(FIGHT_RANGEWAIT_TIME).undark();
    }
    void onStruck(const Hit& hit) override {
        const bool metShield = hit.damage > 0 && (buffs().clearHeroShield(hit.target) > 0 || wasShielded_);
        if (metShield && casts_ < kMostCasts && isActioning()) {
            actFor(*this, [this](Cast& cast) { shoot(cast.aim().opening()); });
            return;
        }
        if (casts_ >= 2) buffs().removeHeroAllDebuff(*hero);
        rewardKill();
    }
    bool isMustViolent(const qyHero&) override { return false; }

    int casts_ = 0;
    bool wasShielded_ = false;
};

/// Strikes the weakest; a kill doubles his damage for the turn.
class qyHuangzhongSP_2 final : public qyHuangzhongSPShot {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Condition_MinHpPercent);
        damageRatio = 2;
    }
    void action(Cast& cast) override {
        cast.aim().weave<qyHuangzhongSP_3>().rise().targetEffect().at(46_f).strike().rest();
        cast.run([this] { rewardKill(); }).finish();
    }
    void onHurt(const Hit& hit) override {
        buffs().clearHeroShield(hit.target);
        recoverOn(hit.target);
        if (hit.killed) createBuff(*hero, BUFF_TYPE_PROPERTY_DAMAMGE_PHYSIC, 1, 0, 1);
    }
};

const bool added = qySkillSystem::add<qyHuangzhongSP_0, qyHuangzhongSP_1, qyHuangzhongSP_2, qyHuangzhongSP_3,
                                      qyHuangzhongSP_4>(2118, "HuangzhongSP");

}  // namespace
