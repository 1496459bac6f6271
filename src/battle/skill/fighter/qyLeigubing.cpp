/*
 * A normal attack that changes only its hit frame, and a cast on his own side that strikes nobody
 * and hands out MP instead.
 */
#include "battle/skill/Skills.h"

// A war drummer.

namespace {

class qyLeigubing_0 final : public qyBaseMagicAttack {
    void initMy() override { hitFrame = 11_f; }
};

/// Raises the morale of the whole side.
class qyLeigubing_1 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Self, ETargetType::Random_5);
        sequenceName = ANIMATION_SEQUENCE_SKILL2;
    }
    void action(Cast& cast) override {
        cast.aim().opening().rise().targetEffect().sound("audio/sound/rise_normal.mp3");
        // Each ally is given the same 10, whatever the drummer's own strength.
        cast.each([](qyHero& ally) {
            ally.resume();
            ally.addMpAndTell(10);
        });
        cast.rest(25_f).undark().retreat().finish();
    }
};

const bool added = qySkillSystem::add<qyLeigubing_0, qyLeigubing_1>(7, "Leigubing");

}  // namespace
