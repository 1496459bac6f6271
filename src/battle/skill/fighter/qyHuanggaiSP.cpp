#include "battle/buff/kind/ControlBuffs.h"
#include "battle/buff/kind/MiscBuffs.h"
#include "battle/buff/kind/ShieldBuffs.h"
#include "battle/skill/Skills.h"

// HuanggaiSP taunts and sets on fire, above all the sturdy, and rises once from his own flames.

namespace {

/// Throws on for as long as he meets the sturdy, three times at most.
class qyHuanggaiSP_0 final : public qyBaseSkill {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Random_1); }
    void action(Cast& cast) override {
        hitCount_ = 0;
        hurl(cast);
    }
    void hurl(Cast& cast) { cast.aim().rise().at(23_f).volley().rest().finishMissile(); }
    void onHurt(const Hit& hit) override { createControlBuff(hit.target, BUFF_TYPE_CONTROL_CHAOFENG); }
    void onStruck(const Hit& hit) override {
        if (++hitCount_ < 3 && hit.target.isTiliHero() && isActioning())
            actFor(*this, [this](Cast& cast) { hurl(cast); });
    }

    int hitCount_ = 0;
};

/// Burns off his debuffs and wraps himself in a shield of fire.
class qyHuanggaiSP_1 final : public qyBaseSkill {
    void action(Cast& cast) override {
        cast.opening().rise().at(10_f).run([this] {
            buffs().removeHeroAllDebuff(*hero);
            createShield(*hero, BUFF_TYPE_SHIELD_HUOYANDUN, 0.3 * hero->maxHp + getDamageAbsBase());
        });
        cast.rest().undark().finish();
    }
};

/// Taunts two: the sturdy catch fire, others are silenced.
class qyHuanggaiSP_2 final : public qyBaseSkill {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Random_2); }
    void action(Cast& cast) override { cast.aim().rise().at(48_f).volley().rest().finish(); }
    void onHurt(const Hit& hit) override {
        createControlBuff(hit.target, BUFF_TYPE_CONTROL_CHAOFENG);
        hit.target.isTiliHero() ? createBuff(hit.target, BUFF_TYPE_CONTROL_DIANRAN)
                                : createControlBuff(hit.target, BUFF_TYPE_CONTROL_CHENMO);
    }
    void onStruck(const Hit&) override { endCast(); }
};

/// Those worse off than he take more, the taunted twice as much more; all others grow stiff.
class qyHuanggaiSP_3 final : public qyBaseSkill {
    void initMy() override {
        damageRatio = 0.3;
        changesHit({EHitStep::Zhuling, 10}, EHitRole::Attacker, [this](double damage, const Hit& hit) {
            if (hero->getHpPercent() > hit.target.getHpPercent())
                return std::max(raised(damage, hit, hit.target.isChaofeng() ? 2 : 1), 1.0);
            createBuff(hit.target, BUFF_TYPE_MISC_JIANGZHI);
            return std::max(damage, 1.0);
        });
    }
};

/// Once in a battle he rises again and sets his killer on fire.
class qyHuanggaiSP_4 final : public qyBaseSkill {
    void initMy() override {
        passiveTriggerType = EPassiveTriggerType::DeathAttack;
        damageRatio = 0;
    }
    void action(Cast& cast) override {
        if (!isFirstTime()) return;
        cast.rise().run([this] {
            if (hero->lastAttacker) effect(*hero->lastAttacker, skillRecord->targetEffectId);
        });
        cast.at(10_f).run([this] { hero->resurrect(hero, 0.3 * hero->maxHp); });
        cast.at(35_f).strike([this] { return HeroList{hero->lastAttacker}; });
        cast.rest().wait(FIGHT_NORMAL_WAIT_TIME).finishMissile();
    }
    void onHurt(const Hit& hit) override { createBuff(hit.target, BUFF_TYPE_CONTROL_DIANRAN); }
    double getDamageAbs(const qyHero&) override { return 0.2 * hero->maxHp + getDamageAbsBase(); }
};

const bool added =
    qySkillSystem::add<qyHuanggaiSP_0, qyHuanggaiSP_1, qyHuanggaiSP_2, qyHuanggaiSP_3, qyHuanggaiSP_4>(
        3110, "HuanggaiSP");

}  // namespace
