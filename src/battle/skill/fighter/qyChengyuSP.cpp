#include "battle/buff/kind/ControlBuffs.h"
#include "battle/skill/Skills.h"

// Chengyu who bears the sun drains the enemy's MP, and saves it up to call the fallen back.

namespace {

/// After a cast that has filled his store he spends it on a fallen ally, or else on the weakest.
class qyChengyuSP_3 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Self, ETargetType::Random_1_Died);
        hero->accumulator.max = 200;
    }
    void action(Cast& cast) override {
        if (hero->accumulator.value < hero->accumulator.max) return;
        const HeroList fallen = selectTarget(sideType, targetType);
        cast.aim(fallen.empty() ? selectTarget(sideType, ETargetType::Condition_MinHpPercent) : fallen);
        cast.run([this] { hero->accumulator.value = 0; }).rise({.effect = false}).targetEffect();
        cast.at(0.8_s).each([this](qyHero& ally) { ally.resurrect(hero, cureValue()); }).rest().finish();
    }
};

class qyChengyuSPDrain : public qyBaseSkill {
protected:
    void drain(qyHero& enemy, double most) {
        const double amount = std::min(enemy.curMp, most);
        if (amount <= 0) return;
        enemy.addMpAndTell(-amount);
        if (sibling<qyChengyuSP_3>()) hero->accumulator.value += amount;
    }
};

/// Strikes a row; one of it loses MP, and one of his own row gains some.
class qyChengyuSP_0 final : public qyChengyuSPDrain {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Default, ESubTargetType::Row);
        damageRatio = 0.5;
    }
    void action(Cast& cast) override {
        cast.aim();
        if (targetList.empty()) return;
        cast.move(ahead(hero->forceType, targetList.first()->position, -200), FIGHT_CHARGE_TIME)
            .rise()
            .at(29_f)
            .strike();
        cast.rest().run([this] { shiftMp(); }).retreat().offer<qyChengyuSP_3>().finish();
    }
    void shiftMp() {
        drain(anyOf(targetList), 20);
        const HeroList row = qyTargetHandler::rowHeros(*hero);
        if (row.empty()) return;
        if (qyHero& ally = anyOf(row); ally.curMp > 0) ally.addMpAndTell(std::min(ally.curMp, 20.0));
    }
    qyHero& anyOf(const HeroList& units) {
        return *units[static_cast<std::size_t>(battle().dice.random(0, static_cast<int>(units.size()) - 1))];
    }
};

/// Takes all the MP of the enemy who has most, and cripples or exhausts it.
class qyChengyuSP_1 final : public qyChengyuSPDrain {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Condition_MaxMp);
        damageRatio = 3;
    }
    void action(Cast& cast) override {
        cast.aim()
            .opening()
            .rise()
            .targetEffect()
            .at(1.4_s)
            .strike()
            .rest()
            .undark()
            .retreat()
            .offer<qyChengyuSP_3>()
            .finish();
    }
    void onHurt(const Hit& hit) override {
        hit.target.curMp > 50 ? createControlBuff(hit.target, BUFF_TYPE_CONTROL_CANFEI)
                              : createBuff(hit.target, BUFF_TYPE_CONTROL_LIJIE);
        drain(hit.target, hit.target.curMp);
    }
};

/// Drains all enemies and cleanses his side.
class qyChengyuSP_2 final : public qyChengyuSPDrain {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_5);
        damageRatio = 0.7;
    }
    void action(Cast& cast) override {
        cast.aim().rise().bombEffect(skillRecord->targetEffectId).run([this] {
            bombEffect(hero->forceType, getCombatHeroPos(hero->forceType, 5),
                       skillRecord->riseAttackEffectId);
        });
        cast.at(0.8_s).strike().run([this] {
            for (qyHero* ally : selectAllies(targetType)) buffs().removeHeroAllDebuff(*ally);
        });
        cast.rest().retreat().offer<qyChengyuSP_3>().finish();
    }
    void onHurt(const Hit& hit) override { drain(hit.target, 20); }
};

/// Once he returns from death, stronger for good, and drains all enemies.
class qyChengyuSP_4 final : public qyBaseSkill {
    void initMy() override { passiveTriggerType = EPassiveTriggerType::DeathAttack; }
    void action(Cast& cast) override {
        if (!isFirstTime()) return;
        cast.rise().at(0.8_s).run([this] {
            hero->resurrect(hero, hero->maxHp * 0.5);
            hero->addExtraDamage(0.3, getDamageAbsBase());
            bubble(*hero, ECombatBubble::MagicDamageUp);
        });
        cast.rest().offer<qyChengyuSP_2>().finish();
    }
};

const bool added =
    qySkillSystem::add<qyChengyuSP_0, qyChengyuSP_1, qyChengyuSP_2, qyChengyuSP_3, qyChengyuSP_4>(
        1115, "ChengyuSP");

}  // namespace
