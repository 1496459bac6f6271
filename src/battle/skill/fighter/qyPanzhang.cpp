#include "battle/skill/Skills.h"
#include "battle/skill/qyBaseTroopSkills.h"

// Panzhang shoots, and once he has the knack his shots may silence.

namespace {

class qyPanzhang_2 final : public qyBaseHoning {};

class qyPanzhang_0 final : public Honed<qyBaseMissileAttack, qyPanzhang_2> {
    void initMy() override { hitFrame = 22_f; }
    void onHurt(const Hit& hit) override {
        if (honing() && isSucceedRate(100)) createControlBuff(hit.target, BUFF_TYPE_CONTROL_CHENMO);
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
