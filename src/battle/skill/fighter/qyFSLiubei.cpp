/*
 * Pairs an ordinary attack on a random enemy, which only tunes the base class, with an ultimate
 * that heals.
 */
#include "battle/skill/Skills.h"

// The Liubei of the first battle of all.

namespace {

class qyFSLiubei_0 final : public qyBaseNormalAttack {
    void initMy() override {
        targetType = ETargetType::Random_1;
        hitFrame = 9_f;
        riseEffectDelayTime = 0.1_s;
    }
};

/// Heals his whole side.
class qyFSLiubei_1 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Self, ETargetType::Random_5);
        damageRatio = 0.1;
    }
    void action(Cast& cast) override {
        cast.aim().opening().rise().effect(skillRecord->targetEffectId).at(25_f).each([this](qyHero& ally) {
            // A fixed amount for each ally, whatever his max HP. The heal and its effects wait for
            // frame 25, after the rise has begun.
            cure(ally, 1'888'888, skillRecord->riseEffectId);
            effect(ally, skillRecord->targetEffectId);
        });
        cast.undark().rest(19_f).retreat().finish();
    }
};

const bool added = qySkillSystem::add<qyFSLiubei_0, qyFSLiubei_1>(20004, "FSLiubei");

}  // namespace
