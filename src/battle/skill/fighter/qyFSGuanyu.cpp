/*
 * Gives him a plain blow and a volley that share their aim, the enemy of least physical defence,
 * and their rule for violent hits.
 */
#include "battle/skill/Skills.h"

// The Guanyu of the first battle of all.

namespace {

class qyFSGuanyuBlow : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Condition_MinPhyDefend);
        // One initMy serves both skills, so the ultimate is told apart here.
        damageRatio = isUltimate() ? 3 : 1;
    }
    // Either the skill's own flag or the hero's status is enough.
    bool isMustViolent(const qyHero&) override { return mustViolent || hero->is(EStatus::Wusheng); }
};

class qyFSGuanyu_0 final : public qyFSGuanyuBlow {
    void action(Cast& cast) override {
        cast.aim().charge().rise().at(6_f).strike().rest().retreat().finish();
    }
};

class qyFSGuanyu_1 final : public qyFSGuanyuBlow {
    void action(Cast& cast) override {
        cast.aim().opening().rise().at(38_f).volley().undark().rest().retreat().finishMissile();
    }
};

const bool added = qySkillSystem::add<qyFSGuanyu_0, qyFSGuanyu_1>(20001, "FSGuanyu");

}  // namespace
