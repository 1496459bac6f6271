/*
 * Registers two attacks and two passives under id 21. One passive strengthens his defence at the
 * entrance; the other answers a blow by chance with an arrow. That answer depends on lastAttacker,
 * which the hero holds and which is read twice, once to decide and once to shoot.
 */
#include "battle/skill/Skills.h"

// The hardy archers of Shu, who go for the weakest and shoot back.

namespace {

class qyWudangfeijun_0 final : public qyBaseMissileAttack {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Condition_MinHpPercent);
        hitFrame = 17_f;
    }
};

class qyWudangfeijun_1 final : public qyBaseSkill {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Random_5); }
    void action(Cast& cast) override {
        cast.aim().opening().rise().bombEffect(skillRecord->targetEffectId).at(38_f).undark().strike();
        cast.rest().retreat().finish();
    }
};

class qyWudangfeijun_2 final : public qyBaseSkill {
    void initMy() override { passiveTriggerType = EPassiveTriggerType::InitShow; }
    void action(Cast&) override {
        popupSkillBubble();
        hero->addExtraDamageDefend(0.2);
        bubble(*hero, ECombatBubble::PhysicMagicDefendUp);
    }
};

/// The arrow goes to who has hit him last when it leaves.
class qyWudangfeijun_3 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Default);
        passiveTriggerType = EPassiveTriggerType::Beattacked;
        sequenceName = ANIMATION_SEQUENCE_PHYATTACK;
    }
    void action(Cast& cast) override {
        // With no attacker on record there is nobody to answer, and the chance isn't rolled.
        if (!hero->lastAttacker || !isSucceedRate(200)) return;
        cast.rise().at(17_f).volley([this] {
            // Read anew at frame 17, as the field may have changed or been emptied since the first
            // test, and it is dereferenced here.
            if (hero->lastAttacker) launch(*hero->lastAttacker, *hero);
        });
        cast.rest().finishMissile();
    }
};

const bool added = qySkillSystem::add<qyWudangfeijun_0, qyWudangfeijun_1, qyWudangfeijun_2, qyWudangfeijun_3>(
    21, "Wudangfeijun");

}  // namespace
