/*
 * The three attacks share two helper skills, which act through actionEx alone. Each attack weaves
 * qyHuaxiong_3 in ahead of the charge and qyHuaxiong_4 behind the retreat, so the strength buff
 * precedes the strike and the guard follows it. Each helper checks his life for itself and adds
 * nothing to the cast when its condition fails.
 */
#include "battle/buff/kind/ControlBuffs.h"
#include "battle/buff/kind/PropertyBuffs.h"
#include "battle/skill/Skills.h"

// Huaxiong is bold while he is well, and wary when he is hurt.

namespace {

/// At half his life or more he gathers strength before each cast.
class qyHuaxiong_3 final : public qyBaseSkill {
    void initMy() override { sequenceName = ANIMATION_SEQUENCE_SHOW; }
    void actionEx(Cast& cast) override {
        // This must come before rise(), so that a refused helper leaves no animation or pause in
        // the attack. Exactly 50 passes here and in qyHuaxiong_4 too; 49 passes only there.
        if (hero->getHpPercent() < 50) return;
        cast.rise().sound("audio/sound/rise_normal.mp3").at(10_f).run([this] {
            createBuff(*hero, BUFF_TYPE_PROPERTY_DAMAMGE_PHYSICMAGIC, 0.2, getDamageAbsBase(), 1);
        });
        cast.rest();
    }
};

/// At half or less he guards himself after it.
class qyHuaxiong_4 final : public qyBaseSkill {
    void initMy() override { skillDurationTime = 0.1_s; }
    void actionEx(Cast& cast) override {
        if (hero->getHpPercent() > 50) return;
        cast.rise().sound("audio/sound/rise_normal.mp3").run([this] {
            createBuff(*hero, BUFF_TYPE_PROPERTY_DAMAMGE_DEFEND_PHYSICMAGIC, 0.3, getDamageAbsBase(), 2);
        });
        cast.rest();
    }
};

class qyHuaxiong_0 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Default, ESubTargetType::Column);
        damageRatio = 0.5;
    }
    void action(Cast& cast) override {
        // The weave has to stay ahead of strike(), or the buff would come too late for this blow.
        cast.aim().weave<qyHuaxiong_3>().charge().rise({.effectAfter = 5_f}).at(8_f).strike();
        cast.rest().retreat().weave<qyHuaxiong_4>().finish();
    }
};

class qyHuaxiong_1 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Default, ESubTargetType::Column);
        damageRatio = 0.5;
    }
    void action(Cast& cast) override {
        cast.aim().opening().weave<qyHuaxiong_3>().charge().rise().at(31_f).strike();
        cast.rest().undark().retreat().weave<qyHuaxiong_4>().finish();
    }
};

/// A heavy blow that stuns.
class qyHuaxiong_2 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Default);
        damageRatio = 2;
    }
    void action(Cast& cast) override {
        cast.aim().weave<qyHuaxiong_3>().charge().rise().at(17_f).strike();
        cast.rest().retreat().weave<qyHuaxiong_4>().finish();
    }
    // The control hangs on onHurt, so it is tied to the hit and not to the cast.
    void onHurt(const Hit& hit) override { createControlBuff(hit.target, BUFF_TYPE_CONTROL_HUNMI); }
};

const bool added = qySkillSystem::add<qyHuaxiong_0, qyHuaxiong_1, qyHuaxiong_2, qyHuaxiong_3, qyHuaxiong_4>(
    4018, "Huaxiong");

}  // namespace
