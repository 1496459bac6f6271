#include "battle/buff/kind/ControlBuffs.h"
#include "battle/buff/kind/MiscBuffs.h"
#include "battle/skill/Skills.h"

// SunshangxiangSP breaks armour and gathers energy, and her ultimate goes on for as long as it kills.

namespace {

/// Heals her with each broken armour. Her energy makes critical hits likelier and harder.
class qySunshangxiangSP_3 final : public qyBaseSkill {
    void initMy() override {
        hero->energy.show(5);
        changesHit(EHitStep::ViolentRate, EHitRole::Attacker,
                   [this](double chance, Hit&) { return chance + 30 * hero->energy.getCount(); });
        changesHit(EHitStep::ViolentFactor, EHitRole::Attacker,
                   [this](double factor, Hit&) { return factor * (1 + 0.1 * hero->energy.getCount()); });
    }
};

/// A twentieth of her hit points comes on top of every hit, and her ultimate spends the energy.
class qySunshangxiangSP_4 final : public qyBaseSkill {
    void initMy() override {
        changesHit(EHitStep::LandingExtra, EHitRole::Attacker, [this](double extra, Hit& hit) {
            return extra + std::max(hero->curHp * 0.05, hit.target.isBigBoss() ? hero->physicAttack * 2 : 0);
        });
    }
};

class qySunshangxiangSPBlow : public qyBaseSkill {
protected:
    static Cast& leap(Cast& cast, BattleTime lands) {
        return cast.rise().charge(20_f).at(lands).strike().rest();
    }
    void breakArmour(qyHero& target) {
        createBuff(target, BUFF_TYPE_MISC_POJIA);
        const auto* spirit = sibling<qySunshangxiangSP_3>();
        if (!spirit) return;
        hero->cure(hero, hero->physicAttack * getDamageRatio(*hero) + getDamageAbs(*hero) +
                             spirit->getDamageAbsBase());
        hero->energy.addCount();
    }
};

class qySunshangxiangSP_1 final : public qySunshangxiangSPBlow {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Condition_MinPhyDefend); }
    void action(Cast& cast) override {
        leap(cast.aim().opening(), 53_f).undark().retreat();
        cast.offer<qySunshangxiangSP_1>([this] { return hasKilled; }).finish();
        if (targetList.empty() || !sibling<qySunshangxiangSP_4>()) return;
        energyCount_ = hero->energy.getCount();
        hero->energy.clearCount();
    }
    void onHurt(const Hit& hit) override { breakArmour(hit.target); }
    double getDamageRatio(const qyHero&) override { return 3 * (1 + 0.2 * energyCount_); }
    double getDamageAbs(const qyHero&) override {
        const auto* spending = sibling<qySunshangxiangSP_4>();
        return getDamageAbsBase() + (spending ? energyCount_ * spending->getDamageAbsBase() : 0);
    }

    int energyCount_ = 0;
};

/// Twice against broken armour. Her first turn goes to the ultimate, for nothing.
class qySunshangxiangSP_0 final : public qySunshangxiangSPBlow {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Random_1); }
    void action(Cast& cast) override {
        if (auto* ultimate = sibling<qySunshangxiangSP_1>(); ultimate && !triggered) {
            triggered = ultimate->actFor(*this);
            if (triggered) return;
        }
        leap(cast.aim(), 36_f).retreat();
        if (!targetList.empty() && targetList.first()->has(BUFF_TYPE_MISC_POJIA)) leap(cast, 36_f).retreat();
        cast.finish();
    }
};

/// Breaks the armour of a row, and stuns those whose armour was broken before.
class qySunshangxiangSP_2 final : public qySunshangxiangSPBlow {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::RandomRow); }
    void action(Cast& cast) override { leap(cast.aim(), 36_f).retreat().finish(); }
    void onHurt(const Hit& hit) override {
        if (hit.target.has(BUFF_TYPE_MISC_POJIA)) createControlBuff(hit.target, BUFF_TYPE_CONTROL_HUNMI);
        breakArmour(hit.target);
    }
};

const bool added = qySkillSystem::add<qySunshangxiangSP_0, qySunshangxiangSP_1, qySunshangxiangSP_2,
                                      qySunshangxiangSP_3, qySunshangxiangSP_4>(3116, "SunshangxiangSP");

}  // namespace
