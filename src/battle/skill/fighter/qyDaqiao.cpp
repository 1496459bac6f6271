#include "battle/buff/kind/ControlBuffs.h"
#include "battle/buff/kind/ShieldBuffs.h"
#include "battle/skill/qyBaseControlReturn.h"

// Daqiao drains the MP of those she hits and of those who hit her, and throws control back.

namespace {

/// Burns MP; awake she keeps it.
class qyDaqiao_0 final : public qyBaseMissileAttack {
    void initMy() override {
        hitFrame = 11_f;
        damageRatio = 0.8;
    }
    void onHurt(const Hit& hit) override {
        if (isQteRedoing()) return;
        const double drained = std::min(hit.target.curMp, 10.0);
        hit.target.addMpAndTell(-10);
        if (hero->isAwake() && drained > 0) hero->addMpAndTell(drained);
    }
};

/// Shields for everybody, which cost their attackers MP.
class qyDaqiao_1 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Self, ETargetType::Random_5);
        damageRatio = 0.5;
    }
    void action(Cast& cast) override {
        cast.aim().opening().rise().at(33_f).each([this](qyHero& ally) {
            ally.resume();
            createShield(ally, BUFF_TYPE_SHIELD_PHYSICMAGIC_DAQIAO, cureValue());
        });
        cast.rest().retreat().undark().finish();
    }
};

/// Stuns the enemy of most force.
class qyDaqiao_2 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Condition_MaxForce);
        damageRatio = 1.5;
    }
    void action(Cast& cast) override { cast.aim().rise().at(10_f).strike().rest().retreat().finish(); }
    void onHurt(const Hit& hit) override { createControlBuff(hit.target, BUFF_TYPE_CONTROL_HUNMI); }
};

/// She takes less, awake never much at once, and who hits her loses MP.
class qyDaqiao_3 final : public qyBaseSkill {
    void initMy() override {
        passiveTriggerType = EPassiveTriggerType::Beattacked;
        hero->addExtraDamageDefend(0.2, getDamageAbsBase());
        changesHit({EHitStep::RoundShield, 80}, EHitRole::Target, [this](double damage, Hit& hit) {
            return hero->isAwake() ? std::min(damage, hero->maxHp * 0.3) / hit.sections() : damage;
        });
    }
    void action(Cast&) override {
        if (!hero->lastAttacker) return;
        popupSkillBubble();
        hero->lastAttacker->addMpAndTell(-10);
    }
};

/// She passes control on, and awakened she heals herself with it.
class qyDaqiao_4 final : public qyBaseControlReturn {
public:
    qyDaqiao_4() : qyBaseControlReturn(ANIMATION_SEQUENCE_SHOW, 17_f) {}

private:
    void onStruck(const Hit&) override {
        if (hero->isAwake()) hero->cure(hero, hero->maxHp * 0.1);
    }
};

const bool added =
    qySkillSystem::add<qyDaqiao_0, qyDaqiao_1, qyDaqiao_2, qyDaqiao_3, qyDaqiao_4>(3009, "Daqiao");

}  // namespace
