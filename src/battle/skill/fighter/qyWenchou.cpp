/*
 * Registers five skills under id 4014: two attacks that put CHAOFENG on those they hurt, and three
 * skills that heal him or shield his side. Each action first settles whether it goes ahead, then
 * queues steps whose lambdas do the work at their frame. Heals and shields are all a share of his
 * own maxHp plus getDamageAbsBase.
 */
#include "battle/buff/kind/ControlBuffs.h"
#include "battle/buff/kind/ShieldBuffs.h"
#include "battle/skill/Skills.h"

// Wenchou taunts whole ranks and mends himself.

namespace {

class qyWenchou_0 final : public qyBaseNormalAttack {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Default, ESubTargetType::Column);
        hitFrame = 12_f;
        damageRatio = 0.5;
    }
    void onHurt(const Hit& hit) override {
        // A hit redone in a combo lays no taunt, whereas the ultimate below taunts with each hit.
        if (!isQteRedoing()) createControlBuff(hit.target, BUFF_TYPE_CONTROL_CHAOFENG);
    }
};

class qyWenchou_1 final : public qyBaseNormalAttackSuperSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_5);
        hitFrame = 30_f;
    }
    void onHurt(const Hit& hit) override { createControlBuff(hit.target, BUFF_TYPE_CONTROL_CHAOFENG); }
};

class qyWenchou_2 final : public qyBaseSkill {
    void initMy() override { sequenceName = ANIMATION_SEQUENCE_SHOW; }
    void action(Cast& cast) override {
        cast.rise()
            .at(21_f)
            .run([this] { cure(*hero, hero->maxHp * 0.2 + getDamageAbsBase()); })
            .rest()
            .finish();
    }
};

/// His entrance shields all but the strategists.
class qyWenchou_3 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Self, ETargetType::Random_5);
        passiveTriggerType = EPassiveTriggerType::InitShow;
        sequenceName = ANIMATION_SEQUENCE_SHOW;
    }
    void action(Cast& cast) override {
        cast.rise().at(10_f).aimAnew().each([this](qyHero& ally) {
            // The size rests on Wenchou's maxHp and not on the ally's, so all who pass get the
            // same: 10000 maxHp and a base of 100 give 400.
            if (ally.isForceHero() || ally.isTiliHero())
                createShield(ally, BUFF_TYPE_SHIELD_PHYSICMAGIC, hero->maxHp * 0.03 + getDamageAbsBase());
        });
        cast.rest().finish();
    }
};

/// A blow on him may heal him.
class qyWenchou_4 final : public qyBaseSkill {
    void initMy() override {
        passiveTriggerType = EPassiveTriggerType::Beattacked;
        sequenceName = ANIMATION_SEQUENCE_SHOW;
    }
    void action(Cast& cast) override {
        // The roll comes before any step is queued, so a failed one shows no animation and heals
        // nothing.
        if (!isSucceedRate(200)) return;
        cast.rise().at(15_f).run([this] { cure(*hero, hero->maxHp * 0.1 + getDamageAbsBase()); });
        cast.rest().retreat().settle();
    }
};

const bool added =
    qySkillSystem::add<qyWenchou_0, qyWenchou_1, qyWenchou_2, qyWenchou_3, qyWenchou_4>(4014, "Wenchou");

}  // namespace
