#include "battle/buff/kind/ControlBuffs.h"
#include "battle/buff/kind/ShieldBuffs.h"
#include "battle/skill/Skills.h"

// Caoren draws the blows on himself, and stands firmest against those who are stronger than he.

namespace {

/// Taunts; awake he curses too.
class qyCaoren_0 final : public qyBaseNormalAttack {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_1);
        hitFrame = 8_f;
    }
    void onHurt(const Hit& hit) override {
        if (!isQteRedoing()) createControlBuff(hit.target, BUFF_TYPE_CONTROL_CHAOFENG);
        if (hero->isAwake()) createBuff(hit.target, BUFF_TYPE_MISC_ZUZHOU);
    }
};

/// Guards and heals everybody; awake he gives those of Wei MP.
class qyCaoren_1 final : public qyBaseSkill {
    void initMy() override { aimAt(ESideType::Self, ETargetType::Random_5); }
    void action(Cast& cast) override {
        cast.aim().opening().rise().at(35_f).each([this](qyHero& ally) {
            createBuff(ally, BUFF_TYPE_SHIELD_ROUNDREDUCE, 0.5, getDamageAbsBase(), 2);
            cure(ally, hero->maxHp * 0.1 + getDamageAbsBase());
            if (hero->isAwake() && ally.isCountryWei()) ally.addMpAndTell(30);
        });
        cast.rest().retreat().undark().finish();
    }
};

/// Stuns; awake he gains MP from the cursed.
class qyCaoren_2 final : public qyBaseNormalAttack {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_1);
        hitFrame = 8_f;
        damageRatio = 1.5;
        sequenceName = ANIMATION_SEQUENCE_PHYATTACK;
    }
    void onHurt(const Hit& hit) override {
        createControlBuff(hit.target, BUFF_TYPE_CONTROL_HUNMI);
        if (hero->isAwake() && hit.target.is(EStatus::Zuzhou)) hero->addMpAndTell(30);
    }
};

/// Takes less from mages who are cleverer than he.
class qyCaoren_3 final : public qyBaseSkill {
    void initMy() override {
        damageRatio = 0.2;
        changesHit({EHitStep::RoundShield, 40}, EHitRole::Target, [this](double damage, Hit& hit) {
            const bool isOutwitted = hit.attacker.isMagic() && hit.attacker.intelligence > hero->intelligence;
            return std::max(isOutwitted ? lessened(damage, hit) : damage, 1.0);
        });
    }
};

/// Takes less from fighters of more force than his. Awake he curses them, or takes the MP of the cursed.
class qyCaoren_4 final : public qyBaseSkill {
    void initMy() override {
        passiveTriggerType = EPassiveTriggerType::InitShow;
        damageRatio = 0.2;
        changesHit({EHitStep::RoundShield, 40}, EHitRole::Target, [this](double damage, Hit& hit) {
            if (!hit.attacker.isPhysic() || hit.attacker.force <= hero->force) return std::max(damage, 1.0);
            if (hero->isAwake() && hit.skill.thisRoundHitCount <= 0) punish(hit);
            return std::max(lessened(damage, hit), 1.0);
        });
    }
    void action(Cast& cast) override {
        cast.wait(std::max(hero->getAnimDuration(ANIMATION_SEQUENCE_SHOW), 25_f + 0.1_s)).finish();
    }
    void punish(const Hit& hit) {
        if (hit.attacker.has(BUFF_TYPE_MISC_ZUZHOU)) return hit.attacker.addMpAndTell(-20 / hit.sections());
        createBuff(hit.attacker, BUFF_TYPE_MISC_ZUZHOU);
    }
};

const bool added =
    qySkillSystem::add<qyCaoren_0, qyCaoren_1, qyCaoren_2, qyCaoren_3, qyCaoren_4>(1016, "Caoren");

}  // namespace
