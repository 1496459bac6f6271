#include "battle/buff/kind/MiscBuffs.h"
#include "battle/skill/Skills.h"

// PangtongSP heals and revives. Every phoenix cry that he gives makes his later heals stronger.

namespace {

/// Counts the cries.
class qyPangtongSP_4 final : public qyBaseSkill {
    void initMy() override { hero->energy.show(5); }
};

class qyPangtongSPHeal : public qyBaseSkill {
protected:
    double getDamageRatio(const qyHero&) override {
        return damageRatio + (counter() ? 0.1 * hero->energy.getCount() : 0);
    }
    double getDamageAbs(const qyHero&) override {
        return getDamageAbsBase() + (counter() ? counter()->getDamageAbsBase() * hero->energy.getCount() : 0);
    }
    void giveFengming(qyHero& ally) {
        createBuff(ally, BUFF_TYPE_MISC_FENGMING, hero->magicAttack, 0, 2);
        if (counter()) hero->energy.addCount();
    }

private:
    qyBaseSkill* counter() const { return sibling<qyPangtongSP_4>(); }
};

class qyPangtongSP_0 final : public qyPangtongSPHeal {
    void initMy() override { aimAt(ESideType::Self, ETargetType::Condition_MinHpPercent); }
    void action(Cast& cast) override {
        cast.aim().rise().at(19_f).each([this](qyHero& ally) {
            if (ally.curMp < 50) ally.addMpAndTell(20);
            cure(ally, cureValue(), skillRecord->targetEffectId);
        });
        cast.rest().finish();
    }
};

/// Heals everybody; the cry goes to the mightiest.
class qyPangtongSP_1 final : public qyPangtongSPHeal {
    void initMy() override { aimAt(ESideType::Self, ETargetType::Random_5); }
    void action(Cast& cast) override {
        cast.aim().opening().rise().bombEffect(skillRecord->targetEffectId).at(62_f);
        cast.each([this](qyHero& ally) {
            ally.resume();
            cure(ally, cureValue());
        });
        cast.run([this, mightiest = selectTarget(ESideType::Self, ETargetType::Condition_MaxFV)] {
            for (qyHero* ally : mightiest) giveFengming(*ally);
        });
        cast.undark().rest().finish();
    }
};

/// Brings back one of the fallen, or else heals the most wounded.
class qyPangtongSP_2 final : public qyPangtongSPHeal {
    void initMy() override {
        aimAt(ESideType::Self, ETargetType::Condition_MinHpPercent);
        damageRatio = 2;
    }
    void action(Cast& cast) override {
        const HeroList fallen = selectTarget(ESideType::Self, ETargetType::Random_1_Died);
        fallen.empty() ? cast.aim() : cast.aim(fallen);
        cast.rise().effect(skillRecord->targetEffectId).at(24_f).each([this](qyHero& ally) {
            ally.resurrect(hero, cureValue());
            giveFengming(ally);
        });
        cast.rest().finish();
    }
};

/// Rises again once, and frees the mightiest ally of its debuffs.
class qyPangtongSP_3 final : public qyPangtongSPHeal {
    void initMy() override {
        aimAt(ESideType::Self, ETargetType::Condition_MaxFV);
        passiveTriggerType = EPassiveTriggerType::DeathAttack;
    }
    bool deathActionDue() const override { return !triggered; }
    void action(Cast& cast) override {
        if (!isFirstTime()) return;
        targetList = selectTarget(sideType, targetType);
        cast.rise().sound(COMBAT_DEATHATTACK_SOUND).at(14_f).each([this](qyHero& ally) {
            buffs().removeHeroAllDebuff(ally);
            effect(*hero, skillRecord->targetEffectId);
        });
        cast.run([this] { hero->resurrect(hero, cureValue()); }).rest().finish();
    }
};

const bool added =
    qySkillSystem::add<qyPangtongSP_0, qyPangtongSP_1, qyPangtongSP_2, qyPangtongSP_3, qyPangtongSP_4>(
        2116, "PangtongSP");

}  // namespace
