#include "battle/skill/Skills.h"

// The Zhaoyun of the first battle of all.

namespace {

class qyFSZhaoyun_0 final : public qyBaseNormalAttack {
    void initMy() override {
        subTargetType = ESubTargetType::Column;
        hitFrame = 3_f;
        damageRatio = 0.7;
    }
};

/// A dragon comes down on all enemies and strikes three times.
class qyFSZhaoyun_1 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_5);
        damageSectionCount = 3;
    }
    void action(Cast& cast) override {
        cast.aim().opening().rise().at(37_f).run([this] {
            bombEffect(enemySide(), getCombatHeroPos(enemySide(), 5), skillRecord->targetEffectId);
        });
        cast.at(39_f).strike().at(45_f).strike().at(50_f).strike().rest().retreat().undark().finish();
    }
};

const bool added = qySkillSystem::add<qyFSZhaoyun_0, qyFSZhaoyun_1>(20002, "FSZhaoyun");

}  // namespace
