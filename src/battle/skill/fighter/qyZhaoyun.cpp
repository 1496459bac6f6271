/*
 * Three attacks share the base Attack, which adds energy to the hero on each hurt and ends each
 * cast by healing him and offering qyZhaoyun_3. That skill does nothing until the energy is full;
 * then it spends it, raises the guard and weaves in qyZhaoyun_4. The hero's energy and his guard
 * buff are the state that links the skills.
 */
#include "battle/buff/kind/ControlBuffs.h"
#include "battle/buff/kind/PropertyBuffs.h"
#include "battle/buff/kind/ShieldBuffs.h"
#include "battle/skill/Skills.h"

// Zhaoyun gathers energy with every hit. At ten he raises a guard, under which his attacks heal him.

namespace {

/// The guard comes with MP and more damage.
class qyZhaoyun_4 final : public qyBaseSkill {
    void initMy() override { sequenceName = ANIMATION_SEQUENCE_SHOW; }
    // Doesn't finish the cast, since qyZhaoyun_3, which weaves it in, does so afterwards.
    void actionEx(Cast& cast) override {
        cast.rise().at(16_f).run([this] {
            hero->addMpAndTell(30);
            createBuff(*hero, BUFF_TYPE_PROPERTY_DAMAMGE_PHYSICMAGIC, 0.3, getDamageAbsBase(), 3);
        });
        cast.rest();
    }
};

/// With full energy he halves what he takes for three turns.
class qyZhaoyun_3 final : public qyBaseSkill {
    void initMy() override { hero->energy.show(10); }
    void action(Cast& cast) override {
        if (!hero->energy.isFull()) return;
        cast.rise().at(27_f).sound("audio/sound/rise_normal.mp3").run([this] {
            hero->energy.clearCount();
            createBuff(*hero, BUFF_TYPE_SHIELD_ZHAOYUN, 0.5, getDamageAbsBase(), 3);
        });
        cast.rest().weave<qyZhaoyun_4>().finish();
    }
};

// An attack that overrides onHurt must call this one too, or its hits give no energy; close() must
// come last, as it finishes the cast.
class Attack : public qyBaseSkill {
protected:
    void onHurt(const Hit&) override {
        if (sibling<qyZhaoyun_3>()) hero->energy.addCount();
    }
    void close(Cast& cast) {
        cast.run([this] {
            // Checked before qyZhaoyun_3 is offered, so the attack that fills the energy isn't yet
            // healed by the guard it brings.
            if (damageDealt > 0 && hero->has(BUFF_TYPE_SHIELD_ZHAOYUN)) cure(*hero, damageDealt, 2003);
        });
        cast.offerInCombosToo<qyZhaoyun_3>().finish();
    }
};

/// Sweeps a column, every other time twice.
class qyZhaoyun_0 final : public Attack {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Default, ESubTargetType::Column);
        damageRatio = 0.7;
    }
    void action(Cast& cast) override {
        sweep(cast.aim());
        // Without targets there is neither a roll nor a second sweep.
        if (!targetList.empty() && isSucceedRate(500)) sweep(cast);
        close(cast);
    }
    static void sweep(Cast& cast) { cast.charge().rise().at(3_f).strike().rest().retreat(); }
};

/// Three blows on all enemies, which may silence.
class qyZhaoyun_1 final : public Attack {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_5);
        damageSectionCount = 3;
    }
    void action(Cast& cast) override {
        cast.aim().opening().rise().at(37_f).bombEffect(skillRecord->targetEffectId);
        close(cast.at(39_f).strike().at(45_f).strike().at(50_f).strike().rest().retreat().undark());
    }
    void onHurt(const Hit& hit) override {
        // The rate is shared among the blows: 300 / 3 gives 100 for each.
        if (isSucceedRate(300.0 / damageSectionCount))
            createControlBuff(hit.target, BUFF_TYPE_CONTROL_CHENMO);
        Attack::onHurt(hit);
    }
};

/// Seven times in and out: each thrust may stun, the sixth does.
class qyZhaoyun_2 final : public Attack {
    // The waits inside the thrust loop are cut by 2 / 3 to match this speed, so 13 frames become
    // about 8.7; change them together.
    static constexpr Playback kHurried{.from = 7_f, .speed = 1.5};

    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_1);
        damageRatio = 0.5;
    }
    void action(Cast& cast) override {
        leap(cast.aim()).wait(5_f);
        for (int thrust = 1; thrust <= 7; ++thrust) {
            leap(cast).effect(skillRecord->riseEffectId, kHurried).wait(5_f * 2 / 3);
            // Set as a step before each strike, so onHurt sees the value for its own thrust; the
            // seventh resets it to false.
            cast.run([this, thrust] { isSureStun_ = thrust == 6; })
                .targetEffect()
                .strike()
                .wait(13_f * 2 / 3);
        }
        close(cast.retreat());
    }
    Cast& leap(Cast& cast) const { return cast.aimAnew().charge({}).animate(sequenceName, kHurried); }
    void onHurt(const Hit& hit) override {
        if (isSureStun_ || isSucceedRate(300)) createControlBuff(hit.target, BUFF_TYPE_CONTROL_HUNMI);
        Attack::onHurt(hit);
    }

    bool isSureStun_ = false;
};

const bool added =
    qySkillSystem::add<qyZhaoyun_0, qyZhaoyun_1, qyZhaoyun_2, qyZhaoyun_3, qyZhaoyun_4>(2014, "Zhaoyun");

}  // namespace
