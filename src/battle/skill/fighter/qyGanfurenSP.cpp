#include "battle/buff/kind/ShieldBuffs.h"
#include "battle/skill/Skills.h"

// GanfurenSP heals with every skill and calls the fallen back, herself among them.

namespace {

/// Unless her side outnumbers the enemy, each cast begins with a shot that steals MP from the strongest mage.
class qyGanfurenSP_3 final : public qyBaseSkill {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Condition_MaxMagicAttack); }
    void actionEx(Cast& cast) override {
        if (enemies().size() >= allies().size()) cast.aim().rise().at(17_f).volley().rest();
    }
    void onHurt(const Hit& hit) override { stealMp(hit.target, 20); }
};

/// Heals the weakest, and cleanses him if he carries three debuffs or more.
class qyGanfurenSP_0 final : public qyBaseSkill {
    void initMy() override { aimAt(ESideType::Self, ETargetType::Condition_MinHpPercent); }
    void action(Cast& cast) override {
        cast.aim().weave<qyGanfurenSP_3>().rise().at(18_f).each([this](qyHero& ally) {
            ally.cure(hero, cureValue());
            if (buffs().heroHasDeBuffNum(ally) > 2) buffs().removeHeroAllDebuff(ally);
        });
        cast.targetEffect().rest().finish();
    }
};

/// Heals three: with MP on top if most of them are fighters, else with a shield.
class qyGanfurenSP_1 final : public qyBaseSkill {
    void initMy() override { aimAt(ESideType::Self, ETargetType::Random_3); }
    void action(Cast& cast) override {
        cast.aim().weave<qyGanfurenSP_3>().opening().rise().at(25_f);
        const bool isGreat = targetList.where(std::mem_fn(&qyHero::isPhysic)).size() >
                             targetList.where(std::mem_fn(&qyHero::isMagic)).size();
        cast.each([this, isGreat](qyHero& ally) {
            ally.resume();
            cure(ally, cureValue(), skillRecord->targetEffectId);
            if (isGreat) return encourage(ally);
            createShield(ally, BUFF_TYPE_SHIELD_PHYSICMAGIC, cureValue());
        });
        cast.rest().undark().retreat().finish();
    }
    void encourage(qyHero& ally) {
        ally.addMp(20);
        if (!ally.is(EStatus::Canfei)) bubble(ally, ECombatBubble::MpUp, 0.3_s);
    }
};

/// Calls one of the fallen back; while nobody has fallen, heals everybody.
class qyGanfurenSP_2 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Self, ETargetType::Random_1_Died);
        damageRatio = 0.7;
    }
    void action(Cast& cast) override {
        cast.weave<qyGanfurenSP_3>();
        const HeroList fallen = selectTarget(sideType, targetType);
        fallen.empty() ? healAll(cast) : callBack(cast.aim(fallen));
        cast.rest().finish();
    }
    void callBack(Cast& cast) {
        cast.rise({.sequence = "skill2_2", .lasts = 18_f, .effect = false})
            .effect(skillRecord->riseAttackEffectId);
        cast.at(18_f).each([this](qyHero& ally) { ally.resurrect(hero, 3 * cureValue()); });
        cast.effect(skillRecord->hitEffectId);
    }
    void healAll(Cast& cast) {
        cast.aim(selectTarget(sideType, ETargetType::Random_5));
        cast.rise({.sequence = "skill2_1", .lasts = 38_f}).bombEffect(skillRecord->flyEffectId);
        for (const BattleTime frame : {28_f, 33_f, 38_f})
            cast.at(frame).each([this](qyHero& ally) { ally.cure(hero, cureValue() / 3); });
    }
};

/// Once in a battle she rises again, and one of the fallen with her.
class qyGanfurenSP_4 final : public qyBaseSkill {
    void initMy() override { passiveTriggerType = EPassiveTriggerType::DeathAttack; }
    void action(Cast& cast) override {
        if (!isFirstTime()) return;
        HeroList fallen = battle().getHeros(hero->forceType).where([this](const qyHero& ally) {
            return ally.isDie() && &ally != hero && !ally.is(EStatus::Yanmie);
        });
        qyTargetHandler::randomTargetList(battle(), fallen);
        cast.aim({hero, fallen.first()}).run([this] { popupSkillBubble(); }).sound(COMBAT_DEATHATTACK_SOUND);
        cast.each([this](qyHero& ally) { effect(ally, skillRecord->riseEffectId); });
        cast.at(COMBAT_DEATHATTACK_HITFRAME).each([this](qyHero& ally) {
            ally.resurrect(hero, cureValue());
        });
        cast.targetEffect().at(COMBAT_DEATHATTACK_EFFECT_TIME).retreat().finish();
    }
};

const bool added =
    qySkillSystem::add<qyGanfurenSP_0, qyGanfurenSP_1, qyGanfurenSP_2, qyGanfurenSP_3, qyGanfurenSP_4>(
        2111, "GanfurenSP");

}  // namespace
