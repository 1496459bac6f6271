#include "battle/buff/kind/ControlBuffs.h"
#include "battle/buff/kind/ShieldBuffs.h"
#include "battle/skill/Skills.h"

// ZhoutaiSP taunts, pays for his blows with his own blood, and rises again when he has given and taken
// enough.

namespace {

/// Costs a tenth of his hit points and adds twice that to its damage; taunts.
class qyZhoutaiSP_0 final : public qyBaseSkill {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Default); }
    void action(Cast& cast) override {
        cast.aim().rise({.effectAfter = 5_f}).charge(20_f).at(44_f).strike();
        cast.run([this] { hero->addHp(hero, -std::floor(hero->curHp * 0.1)); }).rest().retreat().finish();
    }
    void onHurt(const Hit& hit) override { createControlBuff(hit.target, BUFF_TYPE_CONTROL_CHAOFENG); }
    double getDamageAbs(const qyHero&) override {
        return getDamageAbsBase() + std::floor(hero->curHp * 0.1 * 2);
    }
};

/// Falls on the weakest, the harder the more he has lost himself; taunts, and a kill heals him.
class qyZhoutaiSP_1 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Condition_MinHpPercent);
        damageRatio = 3;
    }
    void action(Cast& cast) override {
        cast.aim().opening().rise().sound("audio/sound/vo_male.mp3").charge(20_f).at(77_f).strike();
        cast.rest().retreat().undark().finish();
    }
    void onHurt(const Hit& hit) override {
        createControlBuff(hit.target, BUFF_TYPE_CONTROL_CHAOFENG);
        if (hit.killed) hero->cure(hero, hit.damage);
    }
    double getDamageAbs(const qyHero&) override {
        return getDamageAbsBase() + std::floor((hero->maxHp - hero->curHp) * 0.3);
    }
};

/// A shield and MP; he sheds his debuffs and is healed for each.
class qyZhoutaiSP_2 final : public qyBaseSkill {
    void initMy() override { aimAt(ESideType::Self, ETargetType::Self); }
    void action(Cast& cast) override {
        cast.aim().rise().at(20_f).run([this] {
            createShield(*hero, BUFF_TYPE_SHIELD_PHYSICMAGIC, hero->maxHp * 0.4 + getDamageAbsBase());
            if (const int shed = buffs().removeHeroAllDebuff(*hero))
                hero->cure(hero, hero->maxHp * 0.05 * shed);
            hero->addMpAndTell(30);
        });
        cast.rest().retreat().finish();
    }
};

/// He rises once, if the damage that he dealt and took has reached his maximum of hit points.
class qyZhoutaiSP_3 final : public qyBaseSkill {
    void initMy() override {
        passiveTriggerType = EPassiveTriggerType::DeathAttack;
        changesHit(EHitStep::Landed, EHitRole::Attacker, [this](double damage, Hit&) {
            accumulated_ += damage;
            return damage;
        });
        changesHit(EHitStep::Landed, EHitRole::Target, [this](double damage, Hit& hit) {
            accumulated_ += damage - hit.absorbed;
            return damage;
        });
    }
    void action(Cast& cast) override {
        if (accumulated_ < hero->maxHp || !isFirstTime()) return;
        cast.rise().at(25_f).run([this] { hero->resurrect(hero, hero->maxHp * 0.5 + getDamageAbsBase()); });
        cast.rest().finish();
    }

    double accumulated_ = 0;
};

/// Takes MP from who hits him, and less damage from the taunted.
class qyZhoutaiSP_4 final : public qyBaseSkill {
    void initMy() override {
        passiveTriggerType = EPassiveTriggerType::Beattacked;
        damageRatio = 0.3;
        changesHit({EHitStep::DongBuff, 60}, EHitRole::Target, [this](double damage, Hit& hit) {
            return hit.attacker.isChaofeng() ? hit.softened(lessened(damage, hit)) : damage;
        });
    }
    void action(Cast& cast) override {
        if (!hero->lastAttacker) return;
        cast.rise().at(22_f).run([this] { stealMp(*hero->lastAttacker, 10); }).rest().finish();
    }
};

const bool added =
    qySkillSystem::add<qyZhoutaiSP_0, qyZhoutaiSP_1, qyZhoutaiSP_2, qyZhoutaiSP_3, qyZhoutaiSP_4>(
        3113, "ZhoutaiSP");

}  // namespace
