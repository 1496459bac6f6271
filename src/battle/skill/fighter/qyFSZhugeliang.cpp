/*
 * Both skills build their cast from the same parts: the base sets the aim and hangs a bomb effect
 * with its sound on the cast, and each skill places that ahead of its strike and sets its own
 * damage ratio.
 */
#include "battle/skill/Skills.h"

// The Zhugeliang of the first battle of all. He calls thunder down on all enemies and never leaves his place.

namespace {

class qyFSZhugeliangThunder : public qyBaseSkill {
protected:
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Random_5); }
    Cast& thunder(Cast& cast) const {
        return cast.bombEffect(skillRecord->targetEffectId).sound("audio/sound/bomb_2.mp3");
    }
};

class qyFSZhugeliang_0 final : public qyFSZhugeliangThunder {
    void initMy() override {
        // This override replaces the base one, so without the call the shared aim would be lost.
        qyFSZhugeliangThunder::initMy();
        sequenceName = ANIMATION_SEQUENCE_SKILL3;
        damageRatio = 0.35;
    }
    void action(Cast& cast) override {
        thunder(cast.aim().rise().at(12_f)).at(25_f).strike().rest().finish();
    }
};

class qyFSZhugeliang_1 final : public qyFSZhugeliangThunder {
    void initMy() override {
        qyFSZhugeliangThunder::initMy();
        damageRatio = 0.7;
    }
    void action(Cast& cast) override {
        thunder(cast.aim().opening().rise().at(35_f)).at(45_f).strike().rest().undark().wait(2.5_s).finish();
    }
};

const bool added = qySkillSystem::add<qyFSZhugeliang_0, qyFSZhugeliang_1>(20005, "FSZhugeliang");

}  // namespace
