/*
 * Gives a fighter five skills that feed one another through sibling lookups. The normal attack
 * drains MP and may stun, and its hurt callback notes whether a struck enemy is stunned. Once she
 * has retreated, that note decides whether the healing skill acts on the attack's behalf. The
 * dance gathers its result in the same way: onHurt picks out the enemy with most MP, and a step
 * queued behind the strike silences him. Both notes are members that outlive a cast, so each
 * action resets its own before it queues anything.
 */
#include "battle/buff/kind/ControlBuffs.h"
#include "battle/skill/qyBoostedSkill.h"

// Diaochan drains, stuns and silences.

namespace {

/// She heals when her normal attack leaves its target stunned.
class qyDiaochan_3 final : public qyBaseSkill {
    void initMy() override {
        sequenceName = ANIMATION_SEQUENCE_SHOW;
        damageRatio = 0.1;
    }
    void action(Cast& cast) override {
        cast.rise().at(19_f).run([this] { cure(*hero, cureValue()); }).rest().retreat().finish();
    }
};

/// Adds to her normal attack, and lets it stun.
class qyDiaochan_4 final : public qyBaseNamedPassive {
    void initMy() override { damageRatio = 0.2; }
};

/// Burns MP; awake it is harder on all but the clever.
class qyDiaochan_0 final : public qyBoostedSkill<qyDiaochan_4> {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Default);
        damageRatio = 0.7;
    }
    void action(Cast& cast) override {
        hasCharmed_ = false;
        cast.aim().charge().rise({.effectAfter = 5_f}).at(8_f).strike().rest().retreat().run([this] {
            auto* delight = sibling<qyDiaochan_3>();
            if (!delight || !hasCharmed_) return;
            // Those she hit don't wait for her heal.
            enterIdle();
            delight->actFor(*this);
        });
        cast.finish();
    }
    void onHurt(const Hit& hit) override {
        // A QTE redo stops here, so it neither drains MP nor rolls for a stun nor touches the note
        // for the heal.
        if (isQteRedoing()) return;
        hit.target.addMpAndTell(-20);
        if (sibling<qyDiaochan_4>() && isSucceedRate(hero->isAwake() ? 500 : 200))
            createControlBuff(hit.target, BUFF_TYPE_CONTROL_HUNMI);
        // Asks for the status itself, not whether the roll above came off, so a target stunned
        // earlier counts too. Once true it stays true for the other targets of the cast.
        hasCharmed_ = hasCharmed_ || hit.target.is(EStatus::Hunmi);
    }
    double getDamageRatio(const qyHero& target) override {
        return qyBoostedSkill::getDamageRatio(target) * charmOn(target);
    }
    double getDamageAbs(const qyHero& target) override {
        return qyBoostedSkill::getDamageAbs(target) * charmOn(target);
    }
    // Scales the ratio and the absolute part alike, so the whole damage grows: a base ratio of 0.8
    // becomes 1.2 against a Force or Tili hero while she is awake.
    double charmOn(const qyHero& target) const {
        return hero->isAwake() && (target.isForceHero() || target.isTiliHero()) ? 1.5 : 1;
    }

    bool hasCharmed_ = false;
};

/// A dance that may silence every enemy; awake, surely the one with most MP.
class qyDiaochan_1 final : public qyBaseSkill {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Random_5); }
    void action(Cast& cast) override {
        richest_ = nullptr;
        cast.aim()
            .opening()
            .rise()
            .at(32_f)
            .targetEffect()
            .sound("audio/sound/rise_normal.mp3")
            .at(63_f)
            .undark()
            .strike()
            .run([this] {
                // Has to follow strike(), because richest_ is filled by the onHurt calls. It stays
                // null when nobody was hurt, and then there is nobody to silence.
                if (hero->isAwake() && richest_) createControlBuff(*richest_, BUFF_TYPE_CONTROL_CHENMO);
            });
        cast.rest().retreat().finish();
    }
    void onHurt(const Hit& hit) override {
        // The comparison is strict, so on equal MP the one hit first stays: with 40, 60 and 60 the
        // second is kept.
        if (!richest_ || hit.target.curMp > richest_->curMp) richest_ = &hit.target;
        if (isSucceedRate(200)) createControlBuff(hit.target, BUFF_TYPE_CONTROL_CHENMO);
    }

    qyHero* richest_ = nullptr;
};

/// Stuns anybody; awake, the least clever.
class qyDiaochan_2 final : public qyBaseSkill {
    void initMy() override {
        // Being awake is read when the skill is set up, not at each cast.
        aimAt(ESideType::Enemy,
              hero->isAwake() ? ETargetType::Condition_MinIntelligence : ETargetType::Random_1);
        damageRatio = 1.5;
    }
    void action(Cast& cast) override {
        cast.aim().rise().at(25_f).targetEffect().at(27_f).strike().rest().finish();
    }
    void onHurt(const Hit& hit) override { createControlBuff(hit.target, BUFF_TYPE_CONTROL_HUNMI); }
};

const bool added = qySkillSystem::add<qyDiaochan_0, qyDiaochan_1, qyDiaochan_2, qyDiaochan_3, qyDiaochan_4>(
    4009, "Diaochan");

}  // namespace
