#include "battle/buff/kind/ControlBuffs.h"
#include "battle/buff/kind/ShieldBuffs.h"
#include "battle/skill/qyBoostedSkill.h"

// Xusheng builds a wall for his side, and holds out the better the more it is outnumbered.

namespace {

/// After every skill he recovers for each enemy that his side has no match for.
class qyXusheng_3 final : public qyBaseSkill {
    void initMy() override { sequenceName = ANIMATION_SEQUENCE_SKILL4; }
    void actionEx(Cast& cast) override {
        const int odds =
            battle().getLivedHeroCount(enemySide()) - battle().getLivedHeroCount(hero->forceType);
        if (odds <= 0) return;
        cast.rise()
            .at(16_f)
            .run([this, odds] { hero->cure(hero, odds * (hero->maxHp * 0.02 + getDamageAbsBase())); })
            .rest();
    }
};

/// He enters stronger; his blows hit harder and may stun.
class qyXusheng_4 final : public qyBaseSkill {
    void initMy() override {
        passiveTriggerType = EPassiveTriggerType::InitShow;
        sequenceName = ANIMATION_SEQUENCE_SHOW;
        damageRatio = 0.2;
    }
    void action(Cast& cast) override {
        cast.rise().at(10_f).run([this] {
            hero->addExtraDamage(0.1, getDamageAbsBase());
            bubble(*hero, ECombatBubble::PhysicMagicDamageUp);
        });
        cast.sound("audio/sound/skill_buff1.mp3").rest().finish();
    }
};

class qyXushengBlow : public qyBoostedSkill<qyXusheng_4> {
protected:
    void onHurt(const Hit& hit) override {
        if (sibling<qyXusheng_4>() && isSucceedRate(300))
            createControlBuff(hit.target, BUFF_TYPE_CONTROL_HUNMI);
    }
};

/// Strikes from further off than others do.
class qyXusheng_0 final : public qyXushengBlow {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Default); }
    void action(Cast& cast) override {
        cast.aim();
        if (const qyHero* target = targetList.first())
            cast.move(ahead(hero->forceType, target->getBeattackPosition(*hero, skillSeqIndex), -120),
                      FIGHT_CHARGE_TIME);
        cast.rise().at(11_f).strike().rest().retreat().weave<qyXusheng_3>().finish();
    }
};

/// The wall: his side takes half the damage for three of his turns.
class qyXusheng_1 final : public qyBaseSkill {
    void action(Cast& cast) override {
        cast.opening().rise().at(1_s).run(
            [this] { createBuff(*hero, BUFF_TYPE_SHIELD_ROUNDREDUCE_XUSHENG, 0.5, getDamageAbsBase(), 3); });
        cast.rest().retreat().weave<qyXusheng_3>().undark().finish();
    }
};

/// Taunts all enemies.
class qyXusheng_2 final : public qyXushengBlow {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_5);
        damageRatio = 0.5;
    }
    void action(Cast& cast) override {
        cast.aim().rise().at(0.6_s).bombEffect(skillRecord->targetEffectId, 5, {.raised = 250});
        cast.wait(0.7_s).strike().rest().retreat().weave<qyXusheng_3>().finish();
    }
    void onHurt(const Hit& hit) override {
        createControlBuff(hit.target, BUFF_TYPE_CONTROL_CHAOFENG);
        qyXushengBlow::onHurt(hit);
    }
};

const bool added =
    qySkillSystem::add<qyXusheng_0, qyXusheng_1, qyXusheng_2, qyXusheng_3, qyXusheng_4>(3017, "Xusheng");

}  // namespace
