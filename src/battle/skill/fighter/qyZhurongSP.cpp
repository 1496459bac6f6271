#include "battle/buff/kind/ControlBuffs.h"
#include "battle/skill/Skills.h"
#include "battle/skill/qyBoostedSkill.h"

// ZhurongSP finds the weaker of her enemies' defences, and comes back from the dead with a free ultimate.

namespace {

/// Her skills are harder on those better armoured against blades than against magic, and halve their MP.
class qyZhurongSP_3 final : public qyBaseSkill {
    void initMy() override { damageRatio = 0.3; }
};

/// She rises once, and her next turn is her ultimate.
class qyZhurongSP_4 final : public qyBaseSkill {
public:
    bool nextFight = false;

private:
    void initMy() override { passiveTriggerType = EPassiveTriggerType::DeathAttack; }
    bool deathActionDue() const override { return !triggered; }
    void action(Cast& cast) override {
        if (!isFirstTime()) return;
        nextFight = true;
        cast.run([this] { popupSkillBubble(); }).riseEffect().sound(COMBAT_DEATHATTACK_SOUND);
        cast.at(COMBAT_DEATHATTACK_HITFRAME).run([this] {
            hero->resurrect(hero, hero->physicAttack + getDamageAbsBase());
        });
        cast.at(COMBAT_DEATHATTACK_EFFECT_TIME).retreat().finish();
    }
};

/// True when the ultimate of her return takes that skill's turn.
bool givesWayToUltimate(qyBaseSkill& skill) {
    auto* revival = siblingOf<qyZhurongSP_4>(*skill.hero);
    if (skill.isQteRedoing() || !revival || !revival->nextFight || !skill.hero->bigSkill->actFor(skill))
        return false;
    revival->nextFight = false;
    return true;
}

class PiercingSkill : public qyBoostedSkill<qyZhurongSP_3> {
public:
    PiercingSkill() { weakDefendFormula = true; }

protected:
    bool isBoosted(const qyHero& target) override {
        return booster() && target.physicDefend > target.magicDefend;
    }
    /// What the passive adds to the ratio, under its name.
    double bonus(const qyHero& target) {
        if (!isBoosted(target)) return 0;
        view().skillNamed(*booster());
        return booster()->damageRatio;
    }
    void onHurt(const Hit& hit) override {
        if (isBoosted(hit.target) && hit.target.curMp > 0) hit.target.addMpAndTell(-hit.target.curMp / 2);
    }
};

/// Melts the shields of whom she hits.
class qyZhurongSP_0 final : public qyBaseSkill {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Random_1); }
    void action(Cast& cast) override {
        if (givesWayToUltimate(*this)) return;
        cast.aim()
            .rise({.effect = false})
            .charge(17_f)
            .riseEffect()
            .at(37_f)
            .strike()
            .rest()
            .retreat()
            .finish();
    }
    void onHurt(const Hit& hit) override { createBuff(hit.target, BUFF_TYPE_MISC_RONGJIE); }
};

/// A knife for the weakest enemy; its death makes her untouchable for a turn.
class qyZhurongSP_1 final : public PiercingSkill {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Condition_MinHpPercent); }
    void action(Cast& cast) override {
        cast.aim().opening().rise().at(37_f).volley().rest().retreat().undark().finishMissile();
    }
    void onStruck(const Hit& hit) override {
        if (!hit.killed) return;
        view().animated(*hero, ANIMATION_SEQUENCE_SKILL4, false);
        createWudiImmuneShield(*hero, 1);
        effect(*hero, skillRecord->riseAttackEffectId);
    }
    double getDamageRatio(const qyHero& target) override { return 3 + bonus(target); }
};

/// Strikes all enemies and stuns the mightiest.
class qyZhurongSP_2 final : public PiercingSkill {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Random_5); }
    void action(Cast& cast) override {
        if (givesWayToUltimate(*this)) return;
        wounded_.clear();
        cast.aim()
            .rise({.effect = false})
            .move(ahead(enemySide(), getCombatHeroPos(enemySide(), 5), 300), 17_f);
        cast.riseEffect().at(37_f).strike().run([this] {
            const auto fightValue = [](const qyHero& enemy) { return enemy.heroBattleData.HeroBaseInfo.FV; };
            if (!wounded_.empty()) createControlBuff(*wounded_.most(fightValue), BUFF_TYPE_CONTROL_HUNMI);
        });
        cast.rest().retreat().finish();
    }
    void onHurt(const Hit& hit) override {
        PiercingSkill::onHurt(hit);
        wounded_.add(&hit.target);
    }
    double getDamageRatio(const qyHero& target) override { return 0.7 * (1 + bonus(target)); }

    HeroList wounded_;
};

const bool added =
    qySkillSystem::add<qyZhurongSP_0, qyZhurongSP_1, qyZhurongSP_2, qyZhurongSP_3, qyZhurongSP_4>(
        2114, "ZhurongSP");

}  // namespace
