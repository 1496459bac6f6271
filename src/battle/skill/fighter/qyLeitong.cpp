#include "battle/buff/kind/ControlBuffs.h"
#include "battle/skill/qyBaseTroopSkills.h"
#include "battle/skill/qyBoostedSkill.h"

// Leitong leaves those he hits open to further blows.

namespace {

/// Makes his normal attack harder, and lets it lock on.
class qyLeitong_2 final : public qyBaseHoning {};

/// Strikes the enemy before him.
class qyLeitong_0 final : public qyBoostedSkill<qyLeitong_2, qyBaseNormalAttack> {
    void initMy() override { hitFrame = 7_f; }
    void onHurt(const Hit& hit) override {
        if (sibling<qyLeitong_2>()) createBuff(hit.target, BUFF_TYPE_MISC_SUODING);
    }
};

/// Three blows on the enemy before him.
class qyLeitong_1 final : public qyBaseChopSuperSkill {};

const bool added = qySkillSystem::add<qyLeitong_0, qyLeitong_1, qyLeitong_2>(2023, "Leitong");

}  // namespace
