#include "battle/buff/kind/ControlBuffs.h"
#include "battle/buff/kind/MiscBuffs.h"
#include "battle/buff/kind/PropertyBuffs.h"
#include "battle/buff/kind/ShieldBuffs.h"
#include "battle/skill/Skills.h"

// Caiwenji come home: she heals and shields, and her music calls the fallen back.

namespace {

/// After each of her casts the strongest ally sees through the enemy. Once it has heard her music three
/// times, a fallen ally returns.
class qyCaiwenjiSP_3 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Self, ETargetType::Condition_MaxFV);
        damageRatio = 0.5;
        hero->energy.show(3);
    }
    void action(Cast& cast) override {
        HeroList chosen = selectTarget(sideType, targetType);
        qyHero* strongest = chosen.first();
        qyHero* fallen = selectTarget(sideType, ETargetType::Random_1_Died).first();
        chosen.add(fallen);
        cast.aim(chosen).rise().at(0.7_s).run([this, strongest, fallen] {
            if (strongest) enlighten(*strongest);
            if (fallen && hero->energy.isFull()) callBack(*fallen);
        });
        cast.rest().finish();
    }
    void enlighten(qyHero& ally) {
        createBuff(ally, BUFF_TYPE_MISC_KANPO);
        effect(ally, skillRecord->targetEffectId);
        if (ally.has(BUFF_TYPE_MISC_QINYIN)) hero->energy.addCount();
    }
    void callBack(qyHero& ally) {
        resurrect(ally, cureValue(), skillRecord->targetEffectId);
        createShield(ally, BUFF_TYPE_SHIELD_PHYSICMAGIC_DAQIAO, cureValue());
        hero->energy.clearCount();
    }
};

/// A heal that counts more while she hears her own music.
class qyCaiwenjiSPHeal : public qyBaseSkill {
protected:
    double getDamageRatio(const qyHero& target) override { return damageRatio * encoreFor(target); }
    double getDamageAbs(const qyHero& target) override { return getDamageAbsBase() * encoreFor(target); }
    void playFor(qyHero& ally, double heal) {
        cure(ally, heal, skillRecord->targetEffectId);
        createBuff(ally, BUFF_TYPE_MISC_QINYIN, hero->magicAttack * 0.5 + getDamageAbs(ally), 0, 30);
    }

    double encore = 1;

private:
    double encoreFor(const qyHero& unit) const { return unit.has(BUFF_TYPE_MISC_QINYIN) ? encore : 1; }
};

/// Heals everybody, and shields them by as much.
class qyCaiwenjiSP_1 final : public qyCaiwenjiSPHeal {
    void initMy() override {
        aimAt(ESideType::Self, ETargetType::Random_5);
        encore = 1.5;
    }
    void action(Cast& cast) override {
        cast.aim().opening().rise().at(1.1_s).each([this](qyHero& ally) {
            cure(ally, cureValue(), skillRecord->hitEffectId);
            createShield(ally, BUFF_TYPE_SHIELD_PHYSICMAGIC_DAQIAO, cureValue());
        });
        cast.rest().undark().offer<qyCaiwenjiSP_3>().finish();
    }
};

/// Plays for three allies; the first time, her ultimate instead.
class qyCaiwenjiSP_0 final : public qyCaiwenjiSPHeal {
    void initMy() override {
        aimAt(ESideType::Self, ETargetType::Random_3);
        damageRatio = 0.3;
    }
    void action(Cast& cast) override {
        if (auto* ultimate = sibling<qyCaiwenjiSP_1>(); ultimate && !triggered) {
            triggered = ultimate->actFor(*this);
            if (triggered) return;
        }
        cast.aim().rise().at(23_f).each([this](qyHero& ally) { playFor(ally, cureValue()); });
        cast.rest().offer<qyCaiwenjiSP_3>().finish();
    }
};

/// Plays for the weakest ally.
class qyCaiwenjiSP_2 final : public qyCaiwenjiSPHeal {
    void initMy() override {
        aimAt(ESideType::Self, ETargetType::Condition_MinHpPercent);
        damageRatio = 2;
        encore = 1.2;
    }
    void action(Cast& cast) override {
        cast.aim().rise().at(34_f).each([this](qyHero& ally) { playFor(ally, cureValue()); });
        cast.rest().offer<qyCaiwenjiSP_3>().finish();
    }
};

/// Once she returns from death, with all the music on the field as her shield, and seals who killed her.
class qyCaiwenjiSP_4 final : public qyBaseSkill {
    void initMy() override { passiveTriggerType = EPassiveTriggerType::DeathAttack; }
    void action(Cast& cast) override {
        if (!isFirstTime()) return;
        cast.rise().sound(COMBAT_DEATHATTACK_SOUND).at(17_f).run([this] {
            double music = gatherMusic(enemies());
            music += gatherMusic(allies());
            if (hero->lastAttacker) createControlBuff(*hero->lastAttacker, BUFF_TYPE_CONTROL_FENGYIN);
            hero->resurrect(hero, cureValue());
            if (music > 0) createShield(*hero, BUFF_TYPE_SHIELD_PHYSICMAGIC_DAQIAO, music);
        });
        cast.rest().finish();
    }
    double gatherMusic(const HeroList& units) {
        double sum = 0;
        for (qyHero* unit : units) {
            const qyBaseBuff* music = buffs().getHeroHasBuff(*unit, BUFF_TYPE_MISC_QINYIN);
            if (!music) continue;
            sum += music->param1;
            buffs().removeHeroBuffById(*unit, BUFF_TYPE_MISC_QINYIN);
            createBuff(*unit, BUFF_TYPE_PROPERTY_DAMAMGE_PHYSICMAGIC, 0.1, 0, 1);
            unit->addMp(10);
        }
        return sum;
    }
};

const bool added =
    qySkillSystem::add<qyCaiwenjiSP_0, qyCaiwenjiSP_1, qyCaiwenjiSP_2, qyCaiwenjiSP_3, qyCaiwenjiSP_4>(
        4117, "CaiwenjiSP");

}  // namespace
