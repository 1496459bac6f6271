/*
 * Two of her skills heal through one shared helper, which adds a point of energy for each ally
 * healed and then offers the passive. At full energy the passive heals and cleanses her, empties
 * the store and leaves a flag that doubles the next heal made through the helper. Energy lives on
 * the hero and the flag on the passive, so without the passive nothing is counted or doubled. The
 * shield for everybody stands outside this cycle, and her return from death leads into it.
 */
#include "battle/buff/kind/ShieldBuffs.h"
#include "battle/skill/Skills.h"

// Daqiao the bride heals, shields and raises the fallen, herself among them.

namespace {

/// After five heals she heals and cleanses herself, and her next heal counts twice.
class qyDaqiaoSP_3 final : public qyBaseSkill {
public:
    bool nextCureDouble = false;

private:
    void initMy() override { hero->energy.show(5); }
    void action(Cast& cast) override {
        if (!hero->energy.isFull()) return;
        cast.rise().at(15_f).run([this] {
            // The old flag is read and the new one set in one step: this heal doubles only if a
            // doubling was still unspent, and one is left waiting either way.
            hero->cure(hero, cureValue() * (std::exchange(nextCureDouble, true) ? 2 : 1));
            buffs().removeHeroAllDebuff(*hero);
            hero->energy.clearCount();
        });
        cast.rest().finish();
    }
};

class qyDaqiaoSPHeal : public qyBaseSkill {
protected:
    void healTargets(void (qyHero::*heal)(qyHero*, double, HpShow)) {
        auto* tide = sibling<qyDaqiaoSP_3>();
        // The flag is spent once, before the loop, so the whole cast shares it: with a cure value
        // of 300 both allies get 600, and the next cast gives 300 again.
        const double amount = cureValue() * (tide && std::exchange(tide->nextCureDouble, false) ? 2 : 1);
        for (qyHero* ally : targetList) {
            (ally->*heal)(hero, amount, {});
            // Points go by ally, not by cast: from zero, two allies a cast bring the fifth point
            // in the third cast.
            if (tide) hero->energy.addCount();
        }
    }
};

/// Heals two allies and gains MP.
class qyDaqiaoSP_0 final : public qyDaqiaoSPHeal {
    void initMy() override {
        aimAt(ESideType::Self, ETargetType::Random_2);
        damageRatio = 0.5;
    }
    void action(Cast& cast) override {
        cast.aim().rise().at(20_f).targetEffect().run([this] {
            healTargets(&qyHero::cure);
            hero->addMpAndTell(10);
        });
        cast.rest().offer<qyDaqiaoSP_3>().finish();
    }
};

/// The sea's shield for everybody.
class qyDaqiaoSP_1 final : public qyBaseSkill {
    void initMy() override { aimAt(ESideType::Self, ETargetType::Random_5); }
    void action(Cast& cast) override {
        cast.aim().opening().rise().each([this](qyHero& ally) { effect(ally, skillRecord->hitEffectId); });
        cast.bombEffect(skillRecord->targetEffectId).at(35_f).each([this](qyHero& ally) {
            ally.resume();
            createShield(ally, BUFF_TYPE_SHIELD_CANGHAIDUN, cureValue());
        });
        cast.rest().retreat().undark().finish();
    }
};

/// Heals and shields a fallen ally, or else the weakest.
class qyDaqiaoSP_2 final : public qyDaqiaoSPHeal {
    void initMy() override {
        aimAt(ESideType::Self, ETargetType::Random_1_Died);
        damageRatio = 2;
    }
    void action(Cast& cast) override {
        const HeroList fallen = selectTarget(sideType, targetType);
        cast.aim(fallen.empty() ? selectTarget(sideType, ETargetType::Condition_MinHpPercent) : fallen);
        cast.rise().targetEffect().at(15_f).run([this] { healTargets(&qyHero::resurrect); });
        // The shield follows the heal, so a fallen ally is raised first. Its strength is never
        // doubled.
        cast.each(
            [this](qyHero& ally) { createShield(ally, BUFF_TYPE_SHIELD_PHYSICMAGIC_DAQIAO, cureValue()); });
        cast.rest().retreat().offer<qyDaqiaoSP_3>().finish();
    }
};

/// Once she returns from death, strips who killed her of its buffs, and casts her ultimate.
class qyDaqiaoSP_4 final : public qyBaseSkill {
    void initMy() override {
        passiveTriggerType = EPassiveTriggerType::DeathAttack;
        damageRatio = 2;
        hero->set(EStatus::ActsWhileControlled | EStatus::AnswersControl, true);
        hero->set(EStatus::KeepsControlBuffs);
    }
    void action(Cast& cast) override {
        if (!isFirstTime()) return;
        cast.rise().at(35_f).run([this] {
            if (hero->lastAttacker) strip(*hero->lastAttacker);
            hero->resurrect(hero, cureValue());
        });
        cast.rest().retreat().offer<qyDaqiaoSP_1>().finish();
    }
    void strip(qyHero& killer) {
        // Takes ten buffs at most, and stops sooner when a removal reports failure.
        for (int taken = 0; taken < 10; ++taken) {
            if (!buffs().removeHeroOneOKbuff(killer)) break;
        }
        effect(killer, skillRecord->targetEffectId);
    }
};

const bool added = qySkillSystem::add<qyDaqiaoSP_0, qyDaqiaoSP_1, qyDaqiaoSP_2, qyDaqiaoSP_3, qyDaqiaoSP_4>(
    3117, "DaqiaoSP");

}  // namespace
