#include "battle/skill/Skills.h"

// The Zhangfei of the first battle of all: he roars in every turn.

namespace {

class qyFSZhangfei_1 final : public qyBaseSkill {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Random_5); }
    void action(Cast& cast) override {
        cast.aim().opening().rise().at(50_f).volley([this] {
            const CombatPos mouth{hero->position.x + 30, hero->position.y - 20};
            launchAt(mouth, {getCombatHeroPos(enemySide(), 5).x, mouth.y});
        });
        cast.rest().undark().retreat().finishMissile();
    }
    void hitTarget() override {
        endCast();
        sound("audio/sound/bomb_2.mp3");
        strike(targetList);
    }
};

class qyFSZhangfei_0 final : public qyBaseSkill {
    void initMy() override { damageRatio = 0.5; }
    void action(Cast&) override { sibling<qyFSZhangfei_1>()->actFor(*this); }
};

const bool added = qySkillSystem::add<qyFSZhangfei_0, qyFSZhangfei_1>(20003, "FSZhangfei");

}  // namespace
