#include "battle/buff/kind/ControlBuffs.h"
#include "battle/skill/Skills.h"
#include "battle/skill/qyBaseRevival.h"

// Zhugeliang strikes all enemies with nearly everything he does, and hinders them in every way.

namespace {

/// A light blow on all enemies before each skill, which now and then stuns or disarms.
class qyZhugeliang_3 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_5);
        sequenceName = ANIMATION_SEQUENCE_SKILL2;
        damageRatio = 0.2;
    }
    void actionEx(Cast& cast) override {
        targetList.clear();
        cast.rise().at(22_f).bombEffect(skillRecord->targetEffectId).at(35_f).aimAnew().strike().rest();
    }
    void onHurt(const Hit& hit) override {
        if (!isSucceedRate(100)) return;
        isSucceedRate(500) ? createControlBuff(hit.target, BUFF_TYPE_CONTROL_HUNMI)
                           : createBuff(hit.target, BUFF_TYPE_MISC_JIAOXIE);
    }
};

/// Takes MP from all enemies, and may cripple them.
class qyZhugeliang_0 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_5);
        sequenceName = ANIMATION_SEQUENCE_SKILL3;
        damageRatio = 0.35;
    }
    void action(Cast& cast) override {
        cast.aim().weave<qyZhugeliang_3>().rise().at(12_f).bombEffect(skillRecord->targetEffectId);
        cast.sound("audio/sound/bomb_2.mp3").at(25_f).strike().rest().finish();
    }
    void onHurt(const Hit& hit) override {
        hit.target.addMpAndTell(-10);
        if (isSucceedRate(300)) createControlBuff(hit.target, BUFF_TYPE_CONTROL_CANFEI);
    }
};

/// Thunder on all enemies, which silences every other.
class qyZhugeliang_1 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_5);
        damageRatio = 0.7;
    }
    void action(Cast& cast) override {
        cast.aim().opening().weave<qyZhugeliang_3>().rise().at(35_f).bombEffect(skillRecord->targetEffectId);
        cast.sound("audio/sound/bomb_2.mp3").at(45_f).strike().rest().undark().finish();
    }
    void onHurt(const Hit& hit) override {
        if (isSucceedRate(500)) createControlBuff(hit.target, BUFF_TYPE_CONTROL_CHENMO);
    }
};

/// A gust that stuns anybody.
class qyZhugeliang_2 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_1);
        sequenceName = ANIMATION_SEQUENCE_PHYATTACK;
        damageRatio = 2;
    }
    void action(Cast& cast) override {
        cast.aim().weave<qyZhugeliang_3>().rise().at(11_f).volley().rest().finishMissile();
    }
    void onHurt(const Hit& hit) override { createControlBuff(hit.target, BUFF_TYPE_CONTROL_HUNMI); }
};

/// He stuns his killer and rises, untouchable for a turn.
class qyZhugeliang_4 final : public qyBaseRevival {
    void initMy() override { awaitsFall = false; }
    bool deathActionDue() const override { return !triggered; }
    void riseAgain() override {
        hero->curMp = 0;
        if (hero->lastAttacker) createControlBuff(*hero->lastAttacker, BUFF_TYPE_CONTROL_HUNMI);
        resurrect(*hero, cureValue());
        createWudiImmuneShield(*hero, 1);
    }
};

const bool added =
    qySkillSystem::add<qyZhugeliang_0, qyZhugeliang_1, qyZhugeliang_2, qyZhugeliang_3, qyZhugeliang_4>(
        2009, "Zhugeliang");

}  // namespace
