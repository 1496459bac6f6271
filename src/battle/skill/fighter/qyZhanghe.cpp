#include "battle/buff/kind/ControlBuffs.h"
#include "battle/buff/kind/ShieldBuffs.h"
#include "battle/skill/Skills.h"
#include "battle/skill/qyBaseRevival.h"

// Zhanghe hunts the weakest enemies, and rises once behind a shield.

namespace {

/// A jab at the weakest before each attack. Awake and against more than three it is critical and twice as
/// hard.
class qyZhanghe_4 final : public qyBaseSkill {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Condition_MinHpPercent); }
    void actionEx(Cast& cast) override { cast.aim().rise().at(15_f).strike().rest().retreat(); }
    bool isMustViolent(const qyHero&) override { return hero->isAwake() && enemies().size() > 3; }
    double getDamageRatio(const qyHero& target) override { return isMustViolent(target) ? 0.4 : 0.2; }
    double getDamageAbs(const qyHero& target) override {
        return getDamageAbsBase() * (isMustViolent(target) ? 2 : 1);
    }
};

/// Strikes the two with the fewest hit points, the stronger of them twice as hard, and locks them; awake he
/// curses them instead.
class qyZhanghe_1 final : public qyBaseSkill {
    void initMy() override { sideType = ESideType::Enemy; }
    HeroList chooseTargets() override {
        HeroList weakest = enemies();
        std::ranges::stable_sort(weakest, {}, &qyHero::curHp);
        const HeroList chosen = heeding(weakest.size() > 2 ? HeroList{weakest[0], weakest[1]} : weakest);
        doubled_ = chosen.most(&qyHero::curHp);
        return chosen;
    }
    void action(Cast& cast) override {
        cast.aim().opening().weave<qyZhanghe_4>().rise().at(29_f).targetEffect().at(40_f).strike();
        cast.rest().undark().retreat().finish();
    }
    void onHurt(const Hit& hit) override {
        createBuff(hit.target, hero->isAwake() ? BUFF_TYPE_MISC_ZUZHOU : BUFF_TYPE_MISC_SUODING);
    }
    double getDamageRatio(const qyHero& target) override { return &target == doubled_ ? 2 : 1; }
    double getDamageAbs(const qyHero& target) override { return getDamageAbsBase() * getDamageRatio(target); }

    const qyHero* doubled_ = nullptr;
};

/// Awake, a kill releases his ultimate for whatever MP he has.
class qyZhanghe_0 final : public qyBaseSkill {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Condition_MinHpPercent); }
    void action(Cast& cast) override {
        cast.aim()
            .weave<qyZhanghe_4>()
            .charge()
            .rise()
            .at(12_f)
            .strike()
            .rest()
            .retreat()
            .offerInCombosToo<qyZhanghe_1>([this] {
                if (!hero->isAwake() || !hasKilled || hero->isKeptFromUltimate()) return false;
                hero->addMp(-hero->curMp);
                return true;
            });
        cast.finish();
    }
};

/// Cripples the weakest; awake he takes its MP too.
class qyZhanghe_2 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Condition_MinHpPercent);
        damageRatio = 1.5;
    }
    void action(Cast& cast) override {
        cast.aim().weave<qyZhanghe_4>().charge().rise().at(20_f).strike().rest().retreat().finish();
    }
    void onHurt(const Hit& hit) override {
        createControlBuff(hit.target, BUFF_TYPE_CONTROL_CANFEI);
        if (hero->isAwake()) hit.target.addMpAndTell(-20);
    }
};

/// Rises with ten hit points and a shield of half his maximum.
class qyZhanghe_3 final : public qyBaseRevival {
    void initMy() override { awaitsFall = false; }
    void riseAgain() override {
        resurrect(*hero, 10, 2003);
        createShield(*hero, BUFF_TYPE_SHIELD_PHYSICMAGIC_QIDUN,
                     hero->maxHp * damageRatio + getDamageAbsBase());
    }
};

const bool added =
    qySkillSystem::add<qyZhanghe_0, qyZhanghe_1, qyZhanghe_2, qyZhanghe_3, qyZhanghe_4>(1012, "Zhanghe");

}  // namespace
