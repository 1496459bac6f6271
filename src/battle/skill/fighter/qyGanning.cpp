#include "battle/buff/kind/ControlBuffs.h"
#include "battle/buff/kind/PropertyBuffs.h"
#include "battle/skill/qyBaseControlReturn.h"

// Ganning stuns and silences, and passes on whatever control is laid on himself.

namespace {

/// Those he hurts lose MP and their guard.
class qyGanning_4 final : public qyBaseSkill {
public:
    void plunder(qyHero& target) {
        target.addMp(-20);
        bubble(target, ECombatBubble::MpDown, 10_f);
        createBuff(target, BUFF_TYPE_PROPERTY_DAMAMGE_DEFEND_PHYSIC, -0.2, -getDamageAbsBase(), 2, 1_s);
    }
};

/// What his three blows have in common.
class qyGanningBlow : public qyBaseSkill {
protected:
    void onHurt(const Hit& hit) override {
        if (auto* raid = sibling<qyGanning_4>()) raid->plunder(hit.target);
    }
    /// He steps before his own side, into the target's row.
    void lash(Cast& cast, BattleTime frame) {
        cast.aim();
        if (targetList.empty()) return;
        cast.move(getFormationRowFrontPos(hero->forceType, targetList.first()->getFormationIndex()),
                  FIGHT_CHARGE_TIME);
        cast.rise().at(frame).strike().rest().retreat().finish();
    }
};

/// Strikes a column, and may stun.
class qyGanning_0 final : public qyGanningBlow {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Default, ESubTargetType::Column);
        damageRatio = 0.5;
    }
    void action(Cast& cast) override { lash(cast, 15_f); }
    void onHurt(const Hit& hit) override {
        if (isSucceedRate(500)) createControlBuff(hit.target, BUFF_TYPE_CONTROL_HUNMI);
        qyGanningBlow::onHurt(hit);
    }
};

/// A throw at the wisest enemy, critical if he is silenced or stunned.
class qyGanning_1 final : public qyGanningBlow {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Condition_MaxIntelligence);
        damageRatio = 3;
    }
    void action(Cast& cast) override {
        cast.aim().opening().rise().at(30_f).volley().rest().undark().retreat().finishMissile();
    }
    bool isMustViolent(const qyHero& target) override {
        return target.is(EStatus::Chenmo) || target.is(EStatus::Hunmi);
    }
};

/// Silences the wisest enemy.
class qyGanning_2 final : public qyGanningBlow {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Condition_MaxIntelligence);
        damageRatio = 1.5;
    }
    void action(Cast& cast) override { lash(cast, 12_f); }
    void onHurt(const Hit& hit) override {
        createControlBuff(hit.target, BUFF_TYPE_CONTROL_CHENMO);
        qyGanningBlow::onHurt(hit);
    }
};

/// He throws control back at an enemy.
class qyGanning_3 final : public qyBaseControlReturn {
public:
    qyGanning_3() : qyBaseControlReturn(ANIMATION_SEQUENCE_SKILL4, 18_f) {}
};

const bool added =
    qySkillSystem::add<qyGanning_0, qyGanning_1, qyGanning_2, qyGanning_3, qyGanning_4>(3004, "Ganning");

}  // namespace
