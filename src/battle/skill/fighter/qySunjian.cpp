/*
 * qySunjian_3 sets up a guard and a store at the start of the fight, and from then on banks half
 * of what he loses. The skills 0, 1 and 2 weave it in, so the store is paid out as healing before
 * their own blows. Those skills add a taunt, an MP loss and a weaker attack to their hits.
 * qySunjian_4 acts on his death and picks one ally of Wu to strengthen.
 */
#include "battle/buff/kind/ControlBuffs.h"
#include "battle/buff/kind/PropertyBuffs.h"
#include "battle/skill/Skills.h"

// Sunjian taunts everybody, and gets half of what they do to him back.

namespace {

/// A guard by chance, and a store of his wounds that heals him before his next skill.
class qySunjian_3 final : public qyBaseSkill {
    void initMy() override {
        passiveTriggerType = EPassiveTriggerType::InitShow;
        sequenceName = ANIMATION_SEQUENCE_BLOCK;
        skillDurationTime = 1_s;
    }
    void action(Cast&) override {
        ChanceReduce& guard = hero->pmReduce;
        // Adds to the guard that is already there instead of replacing it: a rate of 0.1 becomes
        // 0.6. Only the skill named as its source is overwritten.
        guard = {guard.rate + 0.5, guard.ratio + 0.4, guard.abs + getDamageAbsBase(), this};
        popupSkillBubble();
        hero->accumulator = {.max = 0.5 * hero->maxHp};
        stores_ = true;
    }
    void onHpChanged(const qyHero*, double change, double absorbed) override {
        // Losses before the store has its size are not banked. The change is negative, so
        // subtracting it adds: 100 absorbed and a change of -300 store 200.
        if (stores_ && change < 0) hero->accumulator.add((absorbed - change) / 2);
    }
    void actionEx(Cast& cast) override {
        static constexpr int kGlow = 2004;
        // Less than 5 is not worth a step and stays in the store for a later skill.
        if (hero->accumulator.value < 5) return;
        cast.rise({.effect = false}).at(6_f).run([this] {
            // Reads and empties the store in one go as the step runs, so the same wounds aren't
            // healed twice.
            cure(*hero, std::exchange(hero->accumulator.value, 0), kGlow);
        });
        cast.rest();
    }

    bool stores_ = false;
};

class qySunjian_0 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_5);
        damageRatio = 0.35;
        // One section for each of the two strikes below.
        damageSectionCount = 2;
    }
    void action(Cast& cast) override {
        cast.aim()
            .weaveInCombosToo<qySunjian_3>()
            .rise()
            .at(10_f)
            .strike()
            .at(17_f)
            .strike()
            .rest()
            .retreat()
            .finish();
    }
    void onHurt(const Hit& hit) override { createControlBuff(hit.target, BUFF_TYPE_CONTROL_CHAOFENG); }
};

/// Four blows on everybody; whom any of them hurt loses MP.
class qySunjian_1 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_5);
        damageRatio = 0.7;
        damageSectionCount = 4;
    }
    void action(Cast& cast) override {
        // The list is a member and outlives the cast; without this, enemies hurt by an earlier
        // cast would lose MP again.
        battered_.clear();
        cast.aim().opening().weave<qySunjian_3>().rise().at(27_f).sound("audio/sound/vo_male.mp3");
        cast.bombEffect(skillRecord->targetEffectId).undark();
        cast.at(37_f).strike().at(48_f).strike().at(59_f).strike().at(72_f).strike();
        cast.run([this] {
            for (qyHero* enemy : battered_) enemy->addMpAndTell(-30);
        });
        cast.wait(16_f).retreat().finish();
    }
    // Only gathers the hurt, so the MP is taken in a single step after the fourth blow.
    void onHurt(const Hit& hit) override { battered_.add(&hit.target); }

    HeroList battered_;
};

/// Halves the blows of the strongest enemy.
class qySunjian_2 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Condition_MaxPhyAttack);
        damageRatio = 2;
    }
    void action(Cast& cast) override {
        cast.aim().weave<qySunjian_3>().charge().rise({.name = false, .effectAfter = 15_f}).at(18_f).strike();
        cast.rest().retreat().finish();
    }
    void onHurt(const Hit& hit) override {
        createBuff(hit.target, BUFF_TYPE_PROPERTY_DAMAMGE_PHYSIC, -0.5, 0, 2);
    }
};

/// His first death leaves his strength to an heir of Wu.
class qySunjian_4 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Self, ETargetType::Random_5);
        passiveTriggerType = EPassiveTriggerType::DeathAttack;
    }
    void action(Cast& cast) override {
        if (!isFirstTime()) return;
        cast.aim().lastBreath().riseEffect().at(COMBAT_DEATHATTACK_HITFRAME);
        cast.run([this] {
            if (qyHero* heir = chooseHeir()) empower(*heir);
        });
        cast.rest().finish();
    }
    // Each heir is rolled for in turn, at 333.3 when there are three. If all rolls fail the first
    // one inherits, so a choice is sure as long as there is an heir. Without any the loop is
    // skipped, nothing is divided by zero, and the caller tests the result for null.
    qyHero* chooseHeir() {
        const HeroList heirs =
            targetList.where([this](const qyHero& ally) { return &ally != hero && ally.isCountryWu(); });
        for (qyHero* heir : heirs) {
            if (isSucceedRate(1000 / static_cast<double>(heirs.size()))) return heir;
        }
        return heirs.first();
    }
    // The limit is raised before the healing, so that the HP has room. The amount follows the
    // dying hero's own maxHp: 2000 gives 600 plus the flat base.
    void empower(qyHero& heir) {
        heir.addExtraDamage(0.5);
        heir.addBuffMaxHp(hero, 0.5);
        bubble(heir, ECombatBubble::PhysicMagicDamageUp);
        heir.addHp(hero, 0.3 * hero->maxHp + getDamageAbsBase());
        effect(heir, skillRecord->riseEffectId);
    }
};

const bool added =
    qySkillSystem::add<qySunjian_0, qySunjian_1, qySunjian_2, qySunjian_3, qySunjian_4>(3002, "Sunjian");

}  // namespace
