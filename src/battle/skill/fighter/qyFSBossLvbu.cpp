#include "battle/skill/Skills.h"

// The demon that Lvbu becomes in the first battle of all. One blow for everybody is all that he strikes.

namespace {

class qyFSBossLvbu_0 final : public qyBaseSkill {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Random_1); }
};

/// Appears before one enemy after the other.
class qyFSBossLvbu_1 final : public qyBaseSkill {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Random_5); }
    void action(Cast& cast) override {
        cast.aim().opening().rise({.effect = false}).rest();
        for (qyHero* target : HeroList(targetList)) {
            cast.aimAnew([target] { return HeroList{target}; })
                .rise({.sequence = "skill1_1", .name = false, .effect = false});
            cast.charge({}).at(13_f).strike().wait(10_f);
        }
        cast.undark().animate("skill1_2").move(hero->getFixPosition(), 13_f).wait(32_f).finish();
    }
};

const bool added = qySkillSystem::add<qyFSBossLvbu_0, qyFSBossLvbu_1>(20008, "FSBossLvbu");

}  // namespace
