/*
 * Sets only the timing for fighter 6, one hit frame for the single throw and four shooting frames
 * for the scatter; the base classes do the rest.
 */
#include "battle/skill/Skills.h"
#include "battle/skill/qyBaseTroopSkills.h"

// A soldier who throws spears.

namespace {

class qyTouqiangbing_0 final : public qyBaseMissileAttack {
    void initMy() override { hitFrame = 8_f; }
};

class qyTouqiangbing_1 final : public qyBaseScatterSuperSkill {
    void initMy() override { shootsAt({27_f, 35_f, 44_f, 50_f}); }
};

const bool added = qySkillSystem::add<qyTouqiangbing_0, qyTouqiangbing_1>(6, "Touqiangbing");

}  // namespace
