#include "battle/buff/kind/ControlBuffs.h"
#include "battle/skill/Skills.h"
#include "battle/skill/qyBaseTroopSkills.h"
#include "battle/skill/qyBoostedSkill.h"

// Panzhang shoots, and once he has the knack his shots may silence.

namespace {

class qyPanzhang_2 final : public qyBaseHoning {};

class qyPanzhang_0 final : public qyBoostedSkill<qyPanzhang_2, qyBaseMissileAttack> {
    void initMy() override { hitFrame = 22_f; }
    void onHurt(const Hit& hit) override {
        if (booster() && isSucceedRate(100)) createControlBuff(hit.target, BUFF_TYPE_CONTROL_CHENMO);
    }
};

class qyPanzhang_1 final : public qyBaseScatterSuperSkill {
    void initMy() override {
        shootsAt({26_f, 32_f, 40_f});
        targetType = ETargetType::Default;
    }
};

const bool added = qySkillSystem::add<qyPanzhang_0, qyPanzhang_1, qyPanzhang_2>(3023, "Panzhang");

}  // namespace
