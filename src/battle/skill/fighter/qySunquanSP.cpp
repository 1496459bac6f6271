/*
 * Moves MP from enemies of Wu to his own side. The blows built on qySunquanSPBlow drain it into
 * the pool of qySunquanSP_4, and qySunquanSP_2 empties that pool over the allies it shields.
 * Without qySunquanSP_4 nothing is drained or shared. qySunquanSP_0 lets qySunquanSP_2 act in its
 * first turn, and afterwards hits harder for the shields still standing.
 */
#include "battle/buff/kind/ControlBuffs.h"
#include "battle/buff/kind/MiscBuffs.h"
#include "battle/buff/kind/ShieldBuffs.h"
#include "battle/skill/Skills.h"

// SunquanSP hands out shields, and with them the MP that he has taken from enemies of Wu.

namespace {

/// Makes all his hits stronger, and keeps the MP.
class qySunquanSP_4 final : public qyBaseSkill {
public:
    // Public because the draining blows add to it and qySunquanSP_2 empties it.
    double pool = 0;

private:
    void initMy() override {
        damageRatio = 0.2;
        changesHit({EHitStep::Zhuling, 30}, EHitRole::Attacker,
                   [this](double damage, Hit& hit) { return std::max(raised(damage, hit), 1.0); });
    }
};

class qySunquanSPBlow : public qyBaseSkill {
protected:
    void drainWu(qyHero& target) {
        auto* treasury = sibling<qySunquanSP_4>();
        if (!treasury || !target.isCountryWu()) return;
        // Takes no more than the target has: from 12 MP it takes 12, from 50 it takes 20. The pool
        // therefore gains no MP that the target didn't have.
        const double drained = std::min(target.curMp, 20.0);
        target.addMp(-drained);
        treasury->pool += drained;
    }
};

/// Shields everybody and shares the MP out.
class qySunquanSP_2 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Self, ETargetType::Random_5);
        damageRatio = 2;
    }
    void action(Cast& cast) override {
        cast.aim().rise().at(23_f).run([this] { shield(); }).rest().retreat().finish();
    }
    void shield() {
        auto* treasury = sibling<qySunquanSP_4>();
        // The exchange reads the pool and empties it in one step, so the same MP can't be shared
        // out twice. A pool of 60 over five allies gives 12 each.
        const double share =
            treasury ? std::exchange(treasury->pool, 0) / static_cast<double>(targetList.size()) : 0;
        for (qyHero* ally : targetList) {
            createShield(*ally, BUFF_TYPE_SHIELD_PHYSICMAGIC_SUNQUAN, cureValue());
            createBuff(*ally, BUFF_TYPE_MISC_RONGGUANG);
            effect(*ally, skillRecord->targetEffectId);
            ally->addMp(share);
        }
    }
};

/// Grows with every ally that holds a shield, and may silence. His first turn goes to the shields.
class qySunquanSP_0 final : public qySunquanSPBlow {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Default); }
    void action(Cast& cast) override {
        // The sibling is checked first, so without qySunquanSP_2 he attacks from the first turn
        // on.
        if (auto* shields = sibling<qySunquanSP_2>(); shields && isFirstTime()) {
            shields->actFor(*this);
        } else {
            cast.aim().rise().at(27_f).strike().rest().retreat().finish();
        }
    }
    void onHurt(const Hit& hit) override {
        drainWu(hit.target);
        if (isSucceedRate(300)) createControlBuff(hit.target, BUFF_TYPE_CONTROL_CHENMO);
    }
    // Two shielded allies give 1.2, and getDamageAbs scales the flat part by the same factor.
    double getDamageRatio(const qyHero&) override {
        const auto isShielded = [](const qyHero& ally) {
            return ally.has(BUFF_TYPE_SHIELD_PHYSICMAGIC_SUNQUAN);
        };
        return 1 + 0.1 * static_cast<double>(allies().where(isShielded).size());
    }
    double getDamageAbs(const qyHero& target) override { return getDamageAbsBase() * getDamageRatio(target); }
};

/// Stuns an enemy with much MP; any other it hits harder, and that shields him.
class qySunquanSP_1 final : public qySunquanSPBlow {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Random_1); }
    void action(Cast& cast) override {
        cast.aim().opening().rise().at(30_f).strike();
        // The darkness lifts at the end of the animation but not before 1.01 s: an animation of
        // 0.8 s still waits until then.
        cast.at(std::max(hero->getAnimDuration(sequenceName), 1.01_s)).undark().finish();
    }
    void onHurt(const Hit& hit) override {
        // The MP must be judged before drainWu below. A unit of Wu with 80 MP is stunned, falls to
        // 50 and is then drained to 30; drained first, it would stand at 60 and miss the stun.
        if (hit.target.curMp > 70) {
            hit.target.addMp(-30);
            createControlBuff(hit.target, BUFF_TYPE_CONTROL_HUNMI);
        } else {
            // A different shield type from the one that qySunquanSP_0 counts, so it doesn't raise
            // that skill's damage.
            createShield(*hero, BUFF_TYPE_SHIELD_PHYSICMAGIC, hit.damage);
        }
        drainWu(hit.target);
    }
    double getDamageRatio(const qyHero& target) override { return 2 * times(target); }
    double getDamageAbs(const qyHero& target) override { return getDamageAbsBase() * times(target); }
    // The limit must agree with the one in onHurt, so that a target is either stunned or hit
    // harder. At 70 MP the ratio is 3, at 71 it is 2.
    static double times(const qyHero& target) { return target.curMp <= 70 ? 1.5 : 1; }
};

/// Strikes back twice a round, and guards the units of Wu against magic.
class qySunquanSP_3 final : public qySunquanSPBlow {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Default);
        passiveTriggerType = EPassiveTriggerType::Beattacked;
        damageRatio = 0.3;
        // Magic damage of 100 becomes 85, but the cut stops at 1.
        changesHit({EHitStep::Zhuling, 40}, EHitRole::TargetSideOnce, [](double damage, Hit& hit) {
            return hit.target.isCountryWu() && hit.attacker.isMagic() ? std::max(damage * 0.85, 1.0) : damage;
        });
    }
    void action(Cast& cast) override {
        // Returns before the counting, so a call without an attacker uses up none of the two
        // counterattacks.
        if (!hero->lastAttacker) return;
        const int round = battle().round.getCurRound();
        // Stores the current round and compares the old one in a single step. The first call in a
        // new round resets the count; the third call in the same round raises it to 3 and stops.
        if (std::exchange(lastRound_, round) != round) roundCount_ = 0;
        if (++roundCount_ > 2) return;
        cast.aim({hero->lastAttacker}).charge().rise().at(15_f).strike().rest().retreat().finish();
    }
    void onHurt(const Hit& hit) override { drainWu(hit.target); }

    int lastRound_ = 0;
    int roundCount_ = 0;
};

const bool added =
    qySkillSystem::add<qySunquanSP_0, qySunquanSP_1, qySunquanSP_2, qySunquanSP_3, qySunquanSP_4>(
        3114, "SunquanSP");

}  // namespace
