#include "battle/buff/kind/MiscBuffs.h"
#include "battle/buff/kind/PropertyBuffs.h"
#include "battle/skill/Skills.h"

// HuaxiongSP gains energy from the enemies that he pins down, and rises once from the dead without it.

namespace {

/// Three points make him keen and nimble, four stronger; at five he spends three on a heal and a turn of
/// safety.
class qyHuaxiongSP_3 final : public qyBaseSkill {
    void initMy() override {
        hero->energy.show(5);
        changesHit(EHitStep::ViolentRate, EHitRole::Attacker,
                   [this](double chance, const Hit&) { return hero->energy.has(3) ? chance + 100 : chance; });
        changesHit(EHitStep::Dodge, EHitRole::Target, [this](double dodge, const Hit&) {
            return hero->energy.has(3) ? dodge + hero->dodge.base * 0.15 : dodge;
        });
        changesHit({EHitStep::Zhuling, 70}, EHitRole::Attacker,
                   [this](double damage, const Hit&) { return hero->energy.has(4) ? damage * 1.5 : damage; });
    }
    void actionEx(Cast&) override {
        if (!hero->energy.isFull()) return;
        hero->cure(hero, hero->physicAttack * 0.5 + getDamageAbsBase());
        for (int spent = 0; spent < 3; ++spent) hero->energy.decCount();
        createWudiImmuneShield(*hero, 1);
    }
};

/// Once in a battle he rises again, stronger and nimbler.
class qyHuaxiongSP_4 final : public qyBaseSkill {
    void initMy() override { passiveTriggerType = EPassiveTriggerType::DeathAttack; }
    void action(Cast& cast) override {
        if (!isFirstTime()) return;
        hero->energy.clearCount();
        cast.rise().at(30_f).run([this] {
            hero->resurrect(hero, hero->physicAttack + getDamageAbsBase());
            createBuff(*hero, BUFF_TYPE_PROPERTY_DAMAMGE_PHYSICMAGIC, 0.3, 0, 99);
            hero->dodge += hero->dodge.base * 0.3;
        });
        cast.rest().wait(FIGHT_NORMAL_WAIT_TIME).finishMissile();
    }
};

/// Pinning an enemy down gives him energy, in his first life.
class qyHuaxiongSPPin : public qyBaseSkill {
protected:
    void onHurt(const Hit& hit) override {
        createBuff(hit.target, BUFF_TYPE_MISC_SUODI);
        const auto* rebirth = sibling<qyHuaxiongSP_4>();
        if (sibling<qyHuaxiongSP_3>() && !(rebirth && rebirth->triggered)) hero->energy.addCount();
    }
};

/// Pins down an enemy who isn't yet.
class qyHuaxiongSP_0 final : public qyHuaxiongSPPin {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Random_1); }
    void action(Cast& cast) override {
        cast.aim().weave<qyHuaxiongSP_3>().rise({.effectAfter = 5_f}).charge(20_f).at(39_f).strike();
        cast.rest().retreat().finish();
    }
    void onHurt(const Hit& hit) override {
        if (!hit.target.has(BUFF_TYPE_MISC_SUODI)) qyHuaxiongSPPin::onHurt(hit);
    }
};

/// Falls on the weakest, and on the next after every kill.
class qyHuaxiongSP_1 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Condition_MinHpPercent);
        damageRatio = 3;
    }
    void action(Cast& cast) override {
        cast.aim().weave<qyHuaxiongSP_3>().opening().rise().charge(20_f).at(50_f).strike().rest().retreat();
        cast.undark().offer<qyHuaxiongSP_1>([this] { return hasKilled; }).finish();
    }
};

/// Pins down two, one after the other.
class qyHuaxiongSP_2 final : public qyHuaxiongSPPin {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Random_2); }
    void action(Cast& cast) override {
        cast.aim().weave<qyHuaxiongSP_3>().rise().at(47_f).volley([this] { throwAt(0); });
        cast.at(57_f).volley([this] { throwAt(1); }).rest().finishMissile(ECastEnd::LastMissile);
    }
    void throwAt(std::size_t place) {
        if (place < targetList.size()) launch(*targetList[place], *hero);
    }
};

const bool added =
    qySkillSystem::add<qyHuaxiongSP_0, qyHuaxiongSP_1, qyHuaxiongSP_2, qyHuaxiongSP_3, qyHuaxiongSP_4>(
        4115, "HuaxiongSP");

}  // namespace
