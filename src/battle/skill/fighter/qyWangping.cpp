/*
 * Registers under id 2020 a missile attack that may add a control buff to whom it hurts, an
 * ultimate of four timed shots, and the honing skill that the attack names as its booster.
 */
#include "battle/buff/kind/ControlBuffs.h"
#include "battle/skill/Skills.h"
#include "battle/skill/qyBaseTroopSkills.h"
#include "battle/skill/qyBoostedSkill.h"

// Wangping shoots, and once he has the knack his shots may cripple.

namespace {

class qyWangping_2 final : public qyBaseHoning {};

class qyWangping_0 final : public qyBoostedSkill<qyWangping_2, qyBaseMissileAttack> {
    void initMy() override { hitFrame = 8_f; }
    void onHurt(const Hit& hit) override {
        // The booster is tested first, so without one no chance is rolled.
        if (booster() && isSucceedRate(200)) createControlBuff(hit.target, BUFF_TYPE_CONTROL_CANFEI);
    }
};

class qyWangping_1 final : public qyBaseScatterSuperSkill {
    void initMy() override { shootsAt({27_f, 35_f, 44_f, 50_f}); }
};

const bool added = qySkillSystem::add<qyWangping_0, qyWangping_1, qyWangping_2>(2020, "Wangping");

}  // namespace
