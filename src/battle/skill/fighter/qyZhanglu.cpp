#include "battle/buff/kind/ControlBuffs.h"
#include "battle/skill/Skills.h"
#include "battle/skill/qyBaseRevival.h"

// Zhanglu throws talismans, calls five bolts that may stun, and comes back from the dead once.

namespace {

/// A talisman for everybody in a row.
class qyZhanglu_0 final : public qyBaseMissileAttack {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Default, ESubTargetType::Row);
        hitFrame = 12_f;
        damageRatio = 0.5;
    }
};

/// Five bolts, each on anybody; each may stun.
class qyZhanglu_1 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_1);
        damageRatio = 0.4;
    }
    void action(Cast& cast) override {
        cast.aim().opening().rise().at(27_f);
        for (int bolt = 0; bolt < 5; ++bolt) {
            // With nobody left, whom the last one struck.
            cast.aimAnew([this, isFirst = bolt == 0] {
                return isFirst || !enemies().empty() ? selectTarget(sideType, targetType) : targetList;
            });
            cast.targetEffect().strike().wait(12_f);
        }
        cast.undark().retreat().finish();
    }
    void onHurt(const Hit& hit) override {
        if (isSucceedRate(300)) createControlBuff(hit.target, BUFF_TYPE_CONTROL_HUNMI);
    }
};

/// He rises again.
class qyZhanglu_2 final : public qyBaseRevival {
    void initMy() override { hero->reviveSequence = sequenceName; }
};

const bool added = qySkillSystem::add<qyZhanglu_0, qyZhanglu_1, qyZhanglu_2>(4022, "Zhanglu");

}  // namespace
