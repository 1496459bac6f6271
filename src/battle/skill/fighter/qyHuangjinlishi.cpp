/*
 * Two skills work side by side without sharing state: a strike at one random enemy, whose onHurt
 * puts the control on whoever was hurt, and a cast aimed at himself that deals no blow.
 */
#include "battle/buff/kind/ControlBuffs.h"
#include "battle/skill/Skills.h"

// A strongman of the Yellow Turbans, who draws the enemy's blows and heals himself.

namespace {

class qyHuangjinlishi_0 final : public qyBaseNormalAttack {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_1);
        hitFrame = 7_f;
    }
    void onHurt(const Hit& hit) override { createControlBuff(hit.target, BUFF_TYPE_CONTROL_CHAOFENG); }
};

class qyHuangjinlishi_1 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Self, ETargetType::Self);
        skillDurationTime = 88_f;
    }
    void action(Cast& cast) override {
        cast.aim().opening().rise().sound("audio/sound/rise_normal.mp3").at(53_f);
        // The amount depends on maximum life, not on what he has lost: with maxHp 1000 it asks for
        // 600.
        cast.run([this] { cure(*hero, hero->maxHp * 0.6, skillRecord->targetEffectId); });
        cast.rest().undark().retreat().finish();
    }
};

const bool added = qySkillSystem::add<qyHuangjinlishi_0, qyHuangjinlishi_1>(13, "Huangjinlishi");

}  // namespace
