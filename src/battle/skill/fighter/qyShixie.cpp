/*
 * Registers three skills under id 3020. Two take their whole behaviour from base classes; the
 * third adds a damage defence once at setup and answers blows by chance.
 */
#include "battle/buff/kind/ControlBuffs.h"
#include "battle/skill/Skills.h"
#include "battle/skill/qyBaseTroopSkills.h"

// Shixie taunts and shields, and may silence those who hit him.

namespace {

class qyShixie_0 final : public qyBaseTauntAttack {};
class qyShixie_1 final : public qyBaseShieldSuperSkill {};

class qyShixie_2 final : public qyBaseSkill {
    void initMy() override {
        passiveTriggerType = EPassiveTriggerType::Beattacked;
        hero->addExtraDamageDefend(0.2, getDamageAbsBase());
    }
    void newBigRound(int) override {
        if (isFirstTime()) bubble(*hero, ECombatBubble::PhysicMagicDefendUp);
    }
    void action(Cast&) override {
        // The roll comes first, so it is made even without an attacker; the null test guards the
        // dereference below.
        if (!isSucceedRate(200) || !hero->lastAttacker) return;
        popupSkillBubble();
        createControlBuff(*hero->lastAttacker, BUFF_TYPE_CONTROL_CHENMO);
    }
};

const bool added = qySkillSystem::add<qyShixie_0, qyShixie_1, qyShixie_2>(3020, "Shixie");

}  // namespace
