#include "battle/buff/kind/ControlBuffs.h"
#include "battle/skill/Skills.h"

// An archer who draws the enemy's blows, and may shoot back.

namespace {

/// Taunts the weakest enemy.
class qyCaozhang_0 final : public qyBaseMissileAttack {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Condition_MinHpPercent);
        hitFrame = 17_f;
    }
    void onHurt(const Hit& hit) override { createControlBuff(hit.target, BUFF_TYPE_CONTROL_CHAOFENG); }
};

/// A rain of arrows that taunts everybody.
class qyCaozhang_1 final : public qyBaseSkill {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Random_5); }
    void action(Cast& cast) override {
        cast.aim().opening().rise().run([this] {
            bombEffect(hero->forceType, getCombatHeroPos(enemySide(), 5), skillRecord->targetEffectId);
        });
        cast.at(38_f).undark().strike().rest().finish();
    }
    void onHurt(const Hit& hit) override { createControlBuff(hit.target, BUFF_TYPE_CONTROL_CHAOFENG); }
};

/// One time in five he answers a blow with an arrow.
class qyCaozhang_2 final : public qyBaseSkill {
    void initMy() override {
        passiveTriggerType = EPassiveTriggerType::Beattacked;
        sequenceName = ANIMATION_SEQUENCE_PHYATTACK;
        sideType = ESideType::Enemy;
    }
    void action(Cast& cast) override {
        if (!hero->lastAttacker || !isSucceedRate(200)) return;
        cast.rise().at(17_f).volley([this] { launch(*hero->lastAttacker, *hero); }).rest().finishMissile();
    }
};

const bool added = qySkillSystem::add<qyCaozhang_0, qyCaozhang_1, qyCaozhang_2>(1024, "Caozhang");

}  // namespace
