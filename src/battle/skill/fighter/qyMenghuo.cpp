#include "battle/buff/kind/ControlBuffs.h"
#include "battle/skill/Skills.h"

// Menghuo taunts and stuns, and the crippled can hardly hurt him.

namespace {

/// A quake that may stun each enemy. Awake, it surely stuns the one who has most of something.
class MenghuoQuake : public qyBaseSkill {
public:
    MenghuoQuake(double stunChance, double qyHero::* measure) : stunChance_(stunChance), measure_(measure) {
        aimAt(ESideType::Enemy, ETargetType::Random_5);
        damageRatio = 0.7;
    }

protected:
    Cast& quake(Cast& cast) {
        hurt_.clear();
        return cast.strike().run([this] {
            if (hero->isAwake() && !hurt_.empty())
                createControlBuff(*hurt_.most(measure_), BUFF_TYPE_CONTROL_HUNMI);
        });
    }

private:
    void onHurt(const Hit& hit) override {
        if (isSucceedRate(stunChance_)) createControlBuff(hit.target, BUFF_TYPE_CONTROL_HUNMI);
        hurt_.add(&hit.target);
    }

    double stunChance_;
    double qyHero::* measure_;
    HeroList hurt_;
};

/// Opens his first attack of the battle, and goes for the strongest.
class qyMenghuo_4 final : public MenghuoQuake {
public:
    qyMenghuo_4() : MenghuoQuake(300, &qyHero::force) {}

private:
    void actionEx(Cast& cast) override {
        if (isFirstTime()) quake(cast.rise().at(20_f).aimAnew()).rest();
    }
};

/// Taunts any enemy; awake, the one with most MP, whom he cripples too.
class qyMenghuo_0 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, hero->isAwake() ? ETargetType::Condition_MaxMp : ETargetType::Random_1);
    }
    void action(Cast& cast) override {
        cast.aim().weave<qyMenghuo_4>().charge().rise().at(12_f).strike().rest().retreat().finish();
    }
    void onHurt(const Hit& hit) override {
        createControlBuff(hit.target, BUFF_TYPE_CONTROL_CHAOFENG);
        if (hero->isAwake()) createControlBuff(hit.target, BUFF_TYPE_CONTROL_CANFEI);
    }
};

/// Leaps among the enemy, and goes for the one with most MP.
class qyMenghuo_1 final : public MenghuoQuake {
public:
    qyMenghuo_1() : MenghuoQuake(200, &qyHero::curMp) {}

private:
    void action(Cast& cast) override {
        cast.aim().opening().move(ahead(enemySide(), getCombatHeroPos(enemySide(), 5), 180),
                                  FIGHT_CHARGE_TIME);
        quake(cast.rise().at(53_f)).rest().undark().retreat().finish();
    }
};

/// Heals a fifth of his hit points.
class qyMenghuo_2 final : public qyBaseSkill {
    void action(Cast& cast) override {
        cast.rise({.effect = false}).at(21_f).run([this] {
            cure(*hero, hero->maxHp * 0.2 + getDamageAbsBase());
        });
        cast.rest().retreat().finish();
    }
};

/// The crippled do less to him. Awake, he answers every blow.
class qyMenghuo_3 final : public qyBaseSkill {
    void initMy() override {
        passiveTriggerType = EPassiveTriggerType::Beattacked;
        damageRatio = 0.2;
        changesHit({EHitStep::RoundShield, 50}, EHitRole::Target, [this](double damage, Hit& hit) {
            if (!hit.attacker.is(EStatus::Canfei)) return damage;
            if (hero->isAwake()) return hit.softened(std::max(damage * 0.5, 1.0));
            if (!hit.attacker.isPhysic()) return damage;
            return hit.softened(std::max(damage * 0.3 - getDamageAbsBase() / hit.sections(), 1.0),
                                ECombatBubble::JianMianPhysic);
        });
    }
    void action(Cast& cast) override {
        if (!hero->isAwake() || !hero->lastAttacker) return;
        cast.rise({.effectAfter = 13_f}).at(13_f).strike([this] {
            return HeroList{hero->lastAttacker}.where(std::not_fn(&qyHero::isDie));
        });
        cast.rest().retreat().finish();
    }
};

const bool added =
    qySkillSystem::add<qyMenghuo_0, qyMenghuo_1, qyMenghuo_2, qyMenghuo_3, qyMenghuo_4>(2010, "Menghuo");

}  // namespace
