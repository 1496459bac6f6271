#include "battle/buff/kind/LayerBuffs.h"
#include "battle/skill/Skills.h"

// LusuSP cleanses his side. Eight debuffs taken off bring a fallen ally back.

namespace {

/// Before his skills, a full count calls an ally back, whom nothing can hurt for a turn.
class qyLusuSP_3 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Self, ETargetType::Random_1_Died);
        damageRatio = 0.5;
        hero->energy.show(8);
        hero->set(EStatus::KeepsEnergyOnDeath);
    }
    void actionEx(Cast& cast) override {
        if (!hero->energy.has(8)) return;
        if (cast.aim(); targetList.empty()) return;
        hero->energy.clearCount();
        cast.rise().targetEffect().at(0.5_s).each([this](qyHero& fallen) {
            resurrect(fallen, cureValue());
            createWudiImmuneShield(fallen, 1);
        });
        cast.rest();
    }
};

/// A heal that turns debuffs into as many guards against new ones, and counts them.
class LusuSPCleansing : public qyBaseSkill {
protected:
    int cleanse(qyHero& ally) {
        const int removed = buffs().removeHeroAllDebuff(ally);
        if (removed > 0) createLayers(ally, BUFF_TYPE_MISC_QINGCHE, removed);
        hero->energy.addCount(removed);
        return removed;
    }
};

/// Cleanses himself and an ally, for 10 MP a debuff, and heals the ally; alone, himself.
class qyLusuSP_0 final : public LusuSPCleansing {
    void initMy() override { aimAt(ESideType::Self, ETargetType::Random_1_EXCLUDESELF); }
    void action(Cast& cast) override {
        targetList = selectTarget(sideType, targetType);
        cast.weave<qyLusuSP_3>().rise().each(
            [this](qyHero& ally) { effect(ally, skillRecord->riseEffectId); });
        cast.at(0.4_s).run([this] {
            refresh(*hero);
            if (targetList.empty()) hero->cure(hero, cureValue());
        });
        cast.each([this](qyHero& ally) {
            refresh(ally);
            ally.cure(hero, cureValue());
        });
        cast.rest().finish();
    }
    void refresh(qyHero& ally) {
        if (const int removed = cleanse(ally)) ally.addMpAndTell(10 * removed);
    }
};

/// Shoots the weakest enemy and heals the weakest ally by as much; again for as long as it kills.
class qyLusuSP_1 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Condition_MinHpPercent);
        damageRatio = 3;
        skillDurationTime = hero->getAnimDuration(sequenceName) + 10_f;
    }
    void action(Cast& cast) override {
        cast.aim().weave<qyLusuSP_3>().opening().rise().at(38_f).volley().rest().undark().finishMissile();
    }
    void onHurt(const Hit& hit) override {
        for (qyHero* ally : selectAllies(targetType)) cure(*ally, hit.damage, skillRecord->targetEffectId);
        if (hit.killed) actFor(*this);
    }
};

/// Cleanses and heals his whole side.
class qyLusuSP_2 final : public LusuSPCleansing {
    void initMy() override {
        aimAt(ESideType::Self, ETargetType::Random_5);
        damageRatio = 0.7;
    }
    void action(Cast& cast) override {
        cast.aim().weave<qyLusuSP_3>().rise().groundEffect(getCombatHeroPos(hero->forceType, 5));
        cast.at(17_f).each([this](qyHero& ally) {
            cleanse(ally);
            ally.cure(hero, cureValue());
        });
        cast.rest().finish();
    }
};

/// Rises once, and tends his side at once.
class qyLusuSP_4 final : public qyBaseSkill {
    void initMy() override { passiveTriggerType = EPassiveTriggerType::DeathAttack; }
    bool deathActionDue() const override { return !triggered; }
    void action(Cast& cast) override {
        if (!isFirstTime()) return;
        cast.rise().sound(COMBAT_DEATHATTACK_SOUND);
        cast.at(0.6_s).run([this] { hero->resurrect(hero, hero->physicAttack + getDamageAbsBase()); });
        cast.rest().retreat().offer<qyLusuSP_2>().finish();
    }
};

const bool added =
    qySkillSystem::add<qyLusuSP_0, qyLusuSP_1, qyLusuSP_2, qyLusuSP_3, qyLusuSP_4>(3111, "LusuSP");

}  // namespace
