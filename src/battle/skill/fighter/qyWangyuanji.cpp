#include "battle/skill/Skills.h"
#include "battle/skill/qyBaseTroopSkills.h"

// Wangyuanji strikes everybody with her ultimate, and once more when she dies.

namespace {

class qyWangyuanji_0 final : public qyBaseMissileAttack {
    void initMy() override {
        hitFrame = 12_f;
        damageRatio = 0.7;
    }
};

class qyWangyuanji_1 final : public qyBaseMagicSuperSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_5);
        hitFrame = 33_f;
    }
};

class qyWangyuanji_2 final : public qyBaseDeathBlast {
    void initMy() override { damageRatio = 0.5; }
};

const bool added = qySkillSystem::add<qyWangyuanji_0, qyWangyuanji_1, qyWangyuanji_2>(1021, "Wangyuanji");

}  // namespace
