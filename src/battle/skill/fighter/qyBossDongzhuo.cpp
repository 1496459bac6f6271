#include "battle/buff/kind/ControlBuffs.h"
#include "battle/skill/Skills.h"

// A boss who is strongest in his second half: he hardens at half his hit points and rages at a fifth.

namespace {

/// Once, before the first cast at half his hit points, he hardens for good.
class qyBossDongzhuo_3 final : public qyBaseSkill {
    void actionEx(Cast& cast) override {
        if (hero->getHpPercent() > 50 || !isFirstTime()) return;
        cast.rise().run([this] {
            hero->addExtraDamageDefend(0.2, getDamageAbsBase());
            bubble(*hero, ECombatBubble::PhysicMagicDefendUp);
        });
        cast.rest(10_f);
    }
};

/// Once, before the first cast at a fifth of his hit points, he grows stronger for good.
class qyBossDongzhuo_4 final : public qyBaseSkill {
    void initMy() override { skillDurationTime = 44_f; }
    void actionEx(Cast& cast) override {
        if (hero->getHpPercent() > 20 || !isFirstTime()) return;
        cast.rise().run([this] {
            hero->addExtraDamage(0.3, getDamageAbsBase());
            bubble(*hero, ECombatBubble::PhysicMagicDamageUp);
        });
        cast.rest(0.8_s);
    }
};

Cast& lastReserves(Cast& cast) {
    return cast.weaveInCombosToo<qyBossDongzhuo_3>().weaveInCombosToo<qyBossDongzhuo_4>();
}

/// Leaps before the enemies, strikes them all and locks on to them.
class qyBossDongzhuo_0 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_5);
        sequenceName = "skill0";
        skillDurationTime = 127_f;
    }
    void action(Cast& cast) override {
        lastReserves(cast.aim()).rise().chargeAtFront(100, 25_f).at(59_f).strike().rest().retreat().finish();
    }
    void onHurt(const Hit& hit) override { createBuff(hit.target, BUFF_TYPE_MISC_SUODING); }
};

/// Taunts all enemies with a blow that hurts the healthy most.
class qyBossDongzhuo_1 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_5);
        damageRatio = 0.8;
    }
    void action(Cast& cast) override {
        lastReserves(cast.aim().opening())
            .rise()
            .at(40_f)
            .sound("audio/sound/rise_normal.mp3")
            .at(1.4_s)
            .strike();
        cast.rest().undark().retreat().finish();
    }
    void onHurt(const Hit& hit) override { createControlBuff(hit.target, BUFF_TYPE_CONTROL_CHAOFENG); }
    double getDamageAbs(const qyHero& target) override { return getDamageAbsBase() + target.curHp * 0.15; }
};

/// Every cast makes him stronger for good, and brings his ultimate nearer.
class qyBossDongzhuo_2 final : public qyBaseSkill {
    void action(Cast& cast) override {
        lastReserves(cast).rise().at(0.8_s).run([this] {
            hero->addExtraDamage(0.3, getDamageAbsBase());
            bubble(*hero, ECombatBubble::PhysicMagicDamageUp);
        });
        cast.at(37_f).run([this] { hero->addMpAndTell(30); }).rest().retreat().finish();
    }
};

const bool added = qySkillSystem::add<qyBossDongzhuo_0, qyBossDongzhuo_1, qyBossDongzhuo_2, qyBossDongzhuo_3,
                                      qyBossDongzhuo_4>(903, "BossDongzhuo");

}  // namespace
