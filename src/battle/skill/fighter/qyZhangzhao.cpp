#include "battle/buff/kind/ControlBuffs.h"
#include "battle/skill/Manoeuvres.h"
#include "battle/skill/Skills.h"

// Zhangzhao stuns and silences, stands firm when outnumbered, and grows stronger as the battle goes on.

namespace {

/// Five times his magic grows before an attack: from the fourth round on, or awake from his first ultimate
/// on.
class qyZhangzhao_4 final : public qyBaseSkill {
    void initMy() override { sequenceName = ANIMATION_SEQUENCE_SHOW; }
    void actionEx(Cast& cast) override {
        const bool isTime = hero->isAwake() ? hero->bigSkill->triggered : battle().round.getCurRound() > 3;
        if (!isTime || ++triggerCount_ > 5) return;
        cast.rise().at(20_f).run([this] { strengthen(*hero, EAttackType::Magic, 0.1, getDamageAbsBase()); });
        cast.rest();
    }

    int triggerCount_ = 0;
};

/// Strikes a column; awake he takes its MP.
class qyZhangzhao_0 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Default, ESubTargetType::Column);
        damageRatio = 0.5;
    }
    void action(Cast& cast) override {
        cast.aim().weave<qyZhangzhao_4>().charge().rise().at(15_f).strike().rest().retreat().finish();
    }
    void onHurt(const Hit& hit) override {
        if (hero->isAwake()) hit.target.addMpAndTell(-10);
    }
};

/// May stun every enemy; awake he is sure to stun the one of the greatest force.
class qyZhangzhao_1 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_5);
        damageRatio = 0.7;
        skillDurationTime = hero->getAnimDuration(sequenceName) + 8_f;
    }
    void action(Cast& cast) override {
        triggered = true;
        cast.aim().opening().weave<qyZhangzhao_4>().rise().at(27_f).bombEffect(skillRecord->targetEffectId);
        cast.at(37_f).strike().rest().undark().retreat().finish();
    }
    void onHurt(const Hit& hit) override {
        const bool isStrongest = &hit.target == targetList.most(&qyHero::force);
        if (isSucceedRate(300) || (hero->isAwake() && isStrongest))
            createControlBuff(hit.target, BUFF_TYPE_CONTROL_HUNMI);
    }
};

/// Silences anybody.
class qyZhangzhao_2 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_1);
        damageRatio = 1.5;
        skillDurationTime = hero->getAnimDuration(sequenceName) + 12_f;
    }
    void action(Cast& cast) override {
        cast.aim().weave<qyZhangzhao_4>().rise().at(0.92_s).targetEffect().at(29_f).strike().rest();
        cast.settle(ECastEnd::NoMissile).retreat().wait(FIGHT_NORMAL_WAIT_TIME).run([this] { endCast(); });
    }
    void onHurt(const Hit& hit) override { createControlBuff(hit.target, BUFF_TYPE_CONTROL_CHENMO); }
};

/// Outnumbered he takes less damage and may silence who hits him; awake and shielded he is sure to.
class qyZhangzhao_3 final : public qyBaseSkill {
    void initMy() override {
        passiveTriggerType = EPassiveTriggerType::Beattacked;
        sequenceName = ANIMATION_SEQUENCE_SHOW;
        damageRatio = 0.4;
        changesHit({EHitStep::RoundShield, 30}, EHitRole::Target, [this](double damage, Hit& hit) {
            return isOutnumbered() ? std::max(lessened(damage, hit), 1.0) : damage;
        });
    }
    void action(Cast& cast) override {
        if (!hero->lastAttacker || !isOutnumbered()) return;
        if (!isSucceedRate(hero->isAwake() && buffs().heroHasShield(*hero) ? 1000 : 200)) return;
        cast.rise().at(15_f).run(
            [this] { createControlBuff(*hero->lastAttacker, BUFF_TYPE_CONTROL_CHENMO); });
        cast.rest().retreat().finish();
    }
    bool isOutnumbered() const { return enemies().size() > allies().size(); }
};

const bool added =
    qySkillSystem::add<qyZhangzhao_0, qyZhangzhao_1, qyZhangzhao_2, qyZhangzhao_3, qyZhangzhao_4>(
        3011, "Zhangzhao");

}  // namespace
