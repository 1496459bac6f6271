#include "battle/buff/kind/ControlBuffs.h"
#include "battle/skill/Skills.h"

// The war elephant tramples everybody from where it stands.

namespace {

/// It recovers a little after every normal attack.
class qyXiangbing_2 final : public qyBaseSkill {
    void initMy() override { sequenceName = ANIMATION_SEQUENCE_PHYATTACK; }
    void actionEx(Cast& cast) override {
        cast.rise().at(1_s).run([this] { cure(*hero, hero->maxHp * 0.05); }).rest();
    }
};

/// Taunts all whom it wounds.
class qyXiangbing_0 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_5);
        sequenceName = ANIMATION_SEQUENCE_SKILL3;
        damageRatio = 0.3;
    }
    void action(Cast& cast) override {
        cast.aim().rise().at(0.7_s).targetEffect().wait(5_f).strike().rest().weave<qyXiangbing_2>().finish();
    }
    void onHurt(const Hit& hit) override { createControlBuff(hit.target, BUFF_TYPE_CONTROL_CHAOFENG); }
};

/// Strikes three enemies and may stun them.
class qyXiangbing_1 final : public qyBaseMagicSuperSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_3);
        sequenceName = ANIMATION_SEQUENCE_SKILL2;
        hitFrame = 1.1_s;
    }
    void onHurt(const Hit& hit) override {
        if (isSucceedRate(500)) createControlBuff(hit.target, BUFF_TYPE_CONTROL_HUNMI);
    }
};

const bool added = qySkillSystem::add<qyXiangbing_0, qyXiangbing_1, qyXiangbing_2>(20, "Xiangbing");

}  // namespace
