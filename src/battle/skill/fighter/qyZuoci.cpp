#include "battle/buff/kind/ControlBuffs.h"
#include "battle/buff/kind/FormBuffs.h"
#include "battle/skill/Skills.h"

// Zuoci stays on as a soul when he falls, stores the damage that it takes, and returns to throw that back.

namespace {

/// Shoots at the enemy before him.
class qyZuoci_0 final : public qyBaseMissileAttack {
    void initMy() override {
        hitFrame = 10_f;
        hero->reviveSequence = ANIMATION_SEQUENCE_SKILL4;
        hero->set(EStatus::DiesAtOnce);
    }
};

/// Strikes all enemies and may silence them.
class qyZuoci_1 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_5);
        damageRatio = 1.5;
    }
    void action(Cast& cast) override {
        cast.aim().opening().rise().at(25_f).run([this] {
            const ForceType side = hero->forceType;
            bombEffect(side, getCombatHeroPos(side, 5), skillRecord->riseAttackEffectId, {.raised = 100});
        });
        cast.at(37_f)
            .bombEffect(skillRecord->targetEffectId)
            .sound("audio/sound/bomb_2.mp3")
            .at(44_f)
            .strike();
        cast.rest().undark().settle(ECastEnd::NoMissile).wait(1_s + FIGHT_NORMAL_WAIT_TIME).run([this] {
            endCast();
        });
    }
    void onHurt(const Hit& hit) override {
        if (isSucceedRate(300)) createControlBuff(hit.target, BUFF_TYPE_CONTROL_CHENMO);
    }
};

/// Strikes all enemies and may stun them.
class qyZuoci_2 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_5);
        damageRatio = 1.2;
    }
    void action(Cast& cast) override {
        cast.aim().rise().at(9_f).bombEffect(skillRecord->targetEffectId).sound("audio/sound/bomb_2.mp3");
        cast.at(13_f).strike().wait(1_s).rest(39_f);
        cast.settle(ECastEnd::NoMissile).wait(8_f + FIGHT_NORMAL_WAIT_TIME).run([this] { endCast(); });
    }
    void onHurt(const Hit& hit) override {
        if (isSucceedRate(200)) createControlBuff(hit.target, BUFF_TYPE_CONTROL_HUNMI);
    }
};

/// His return heals all allies, and two enemies share what the soul has stored.
class qyZuoci_4 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_2);
        damageRatio = 0;
    }
    void actionEx(Cast& cast) override {
        cast.rise().at(23_f).run([this] {
            for (qyHero* ally : allies()) cure(*ally, hero->magicAttack + getDamageAbsBase());
        });
        cast.aimAnew().strike().rest();
    }
    double getDamageAbs(const qyHero&) override {
        return hero->accumulator.max / std::max(static_cast<double>(targetList.size()), 1.0);
    }
};

/// His first death makes him a soul, which returns when it has taken six times his magic attack.
class qyZuoci_3 final : public qyBaseSkill {
    void initMy() override {
        passiveTriggerType = EPassiveTriggerType::DeathAttack;
        sequenceName = ANIMATION_SEQUENCE_SHOW;
        damageRatio = 0.2;
        hero->accumulator.max = 6 * hero->magicAttack;
    }
    void action(Cast& cast) override {
        if (hero->isLegionBoss()) return;
        triggered ? actionRevive(cast) : actionSoul();
    }
    bool deathActionDue() const override { return !triggered; }
    void deathAction(Cast&) override { actionSoul(); }

    void actionSoul() {
        triggered = true;
        popupSkillBubble();
        createBuff(*hero, BUFF_TYPE_MISC_ZUOCI);
        hero->resurrect(hero, 10);
        view().cured(*hero, *hero);
        passiveTriggerType = EPassiveTriggerType::Beattacked;
    }
    void actionRevive(Cast& cast) {
        if (!hero->is(EStatus::GathersWounds) || hero->accumulator.value < hero->accumulator.max) return;
        buffs().removeHeroBuffById(*hero, BUFF_TYPE_MISC_ZUOCI);
        battle().round.beginHold();
        cast.rise().run([this] { cure(*hero, cureValue()); }).rest().weave<qyZuoci_4>().finish();
    }
};

const bool added = qySkillSystem::add<qyZuoci_0, qyZuoci_1, qyZuoci_2, qyZuoci_3, qyZuoci_4>(4003, "Zuoci");

}  // namespace
