#include "battle/buff/kind/ControlBuffs.h"
#include "battle/buff/kind/PropertyBuffs.h"
#include "battle/skill/Manoeuvres.h"

// Xiahouyuan shoots volleys that finish the wounded.

namespace {

/// He enters stronger, and his hits on the badly wounded are critical.
class qyXiahouyuan_3 final : public qyBaseSkill {
    void initMy() override { passiveTriggerType = EPassiveTriggerType::InitShow; }
    void action(Cast&) override {
        popupSkillBubble();
        strengthen(*hero, EAttackType::Physic, 0.2, getDamageAbsBase());
    }
};

class qyXiahouyuanShot : public qyBaseSkill {
    bool isMustViolent(const qyHero& target) override {
        return sibling<qyXiahouyuan_3>() && target.getHpPercent() <= 30;
    }
};

/// Three arrows that strip shields: one straight ahead, two at random.
class qyXiahouyuan_0 final : public qyXiahouyuanShot {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Default);
        damageRatio = 0.4;
        missilePathType = EPathType::Bezier;
    }
    void action(Cast& cast) override {
        using enum ETargetType;
        cast.aim().rise().at(9_f);
        for (const ETargetType rule : {Default, Random_1, Random_1})
            cast.wait(5_f).run([this, rule] { targetType = rule; }).aimAnew().volley();
        cast.rest().retreat().finishMissile(ECastEnd::LastMissile);
    }
    void onHurt(const Hit& hit) override { buffs().clearHeroShield(hit.target); }
    bool canClearImmuneShield(const qyHero&) override { return true; }
};

/// Stuns all who have less force than he, or else the weakest enemy.
class qyXiahouyuan_1 final : public qyXiahouyuanShot {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Condition_MinHpPercent);
        damageRatio = 1.5;
    }
    void action(Cast& cast) override {
        const HeroList weaker =
            enemies().where([this](const qyHero& enemy) { return enemy.force < hero->force; });
        weaker.empty() ? cast.aim() : cast.aim(heeding(weaker));
        cast.opening().rise().at(25_f).targetEffect().at(32_f).strike().rest().undark().retreat().finish();
    }
    void onHurt(const Hit& hit) override { createControlBuff(hit.target, BUFF_TYPE_CONTROL_HUNMI); }
};

/// One heavy arrow for the weakest enemy.
class qyXiahouyuan_2 final : public qyXiahouyuanShot {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Condition_MinHpPercent);
        damageRatio = 2;
        missilePathType = EPathType::Bezier;
    }
    void action(Cast& cast) override { cast.aim().rise().at(22_f).volley().rest().finishMissile(); }
};

/// His fall takes all the enemies' MP and weakens them, once in a battle.
class qyXiahouyuan_4 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_5);
        passiveTriggerType = EPassiveTriggerType::DeathAttack;
    }
    bool deathActionDue() const override { return !triggered; }
    void action(Cast& cast) override {
        if (!isFirstTime()) return;
        cast.aim().lastBreath().at(COMBAT_DEATHATTACK_HITFRAME / 2).each([](qyHero& enemy) {
            enemy.addMpAndTell(-enemy.curMp);
        });
        cast.at(COMBAT_DEATHATTACK_HITFRAME).each([this](qyHero& enemy) {
            createBuff(enemy, BUFF_TYPE_PROPERTY_DAMAMGE_PHYSICMAGIC, -0.25, -getDamageAbsBase(), 2);
        });
        cast.rest().retreat().finish();
    }
};

const bool added =
    qySkillSystem::add<qyXiahouyuan_0, qyXiahouyuan_1, qyXiahouyuan_2, qyXiahouyuan_3, qyXiahouyuan_4>(
        1006, "Xiahouyuan");

}  // namespace
