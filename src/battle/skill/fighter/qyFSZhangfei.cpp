/*
 * Both skills end in the same roar: the normal attack only passes the turn to the ultimate through
 * actFor. The cast launches a volley, and the damage is dealt in hitTarget.
 */
#include "battle/skill/Skills.h"
#include "battle/skill/qyGroundBurst.h"

// The Zhangfei of the first battle of all: he roars in every turn.

namespace {

class qyFSZhangfei_1 final : public qyGroundBurst<> {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Random_5); }
    void action(Cast& cast) override {
        cast.aim().opening().rise().at(50_f).volley([this] { launchLevel(-20); });
        cast.rest().undark().retreat().finishMissile();
    }
    void hitTarget() override {
        endCast();
        burst();
        strike(targetList);
    }
};

class qyFSZhangfei_0 final : public qyBaseSkill {
    void initMy() override { damageRatio = 0.5; }
    // Passes itself along as the source of the roar.
    void action(Cast&) override { sibling<qyFSZhangfei_1>()->actFor(*this); }
};

const bool added = qySkillSystem::add<qyFSZhangfei_0, qyFSZhangfei_1>(20003, "FSZhangfei");

}  // namespace
