/*
 * Two attacks and two heals. The normal attack strikes, then weaves in qyLianyaoshi_2, whose
 * actionEx heals an ally; the ultimate strikes without that heal. qyLianyaoshi_3 is set off by his
 * death and runs apart from the others.
 */
#include "battle/skill/Skills.h"

// A healer who mixes poison and medicine.

namespace {

/// Follows each normal attack: heals the weakest of the side.
class qyLianyaoshi_2 final : public qyBaseSkill {
    void initMy() override { damageRatio = 0.1; }
    void actionEx(Cast& cast) override {
        cast.rise().at(19_f).run([this] {
            // The ally is picked when this frame is reached, not when the cast is built, so the
            // choice goes by hit points after the blow.
            for (qyHero* ally : selectTarget(ESideType::Self, ETargetType::Condition_MinHpPercent))
                cure(*ally, cureValue());
        });
        cast.rest();
    }
};

class qyLianyaoshi_0 final : public qyBaseSkill {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Default); }
    void action(Cast& cast) override {
        cast.aim().rise().at(9_f).targetEffect().at(16_f).strike().rest();
        // Woven in after rest(), so the heal comes behind the strike and not before it.
        cast.weave<qyLianyaoshi_2>().finish();
    }
};

class qyLianyaoshi_1 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Condition_MaxHp);
        damageRatio = 1.5;
    }
    void action(Cast& cast) override {
        cast.aim().opening().rise().at(28_f).targetEffect().at(48_f).strike();
        cast.rest().undark().retreat().finish();
    }
};

/// Its last medicine, once in a battle, for the weakest of the side.
class qyLianyaoshi_3 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Self, ETargetType::Condition_MinHpPercent);
        passiveTriggerType = EPassiveTriggerType::DeathAttack;
        damageRatio = 0.2;
    }
    void action(Cast& cast) override {
        // Leaves before anything is put on the cast, so a second death brings neither heal nor
        // smoke.
        if (!isFirstTime()) return;
        cast.aim().lastBreath().at(COMBAT_DEATHATTACK_HITFRAME).each([this](qyHero& ally) {
            constexpr int kSmoke = 2003;
            cure(ally, cureValue(), 0);
            effect(*hero, kSmoke);
        });
        cast.rest().finish();
    }
};

const bool added =
    qySkillSystem::add<qyLianyaoshi_0, qyLianyaoshi_1, qyLianyaoshi_2, qyLianyaoshi_3>(22, "Lianyaoshi");

}  // namespace
