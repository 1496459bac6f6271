/*
 * The active skills weave the healing steps of qyChengong_4 into their own cast right after
 * aiming, so the heal comes before the attack's own motion. Their effect on the enemy is put on in
 * onHurt, once a strike or missile has hit. The passive skill stands apart: it weaves in no heal,
 * and it changes its own trigger after the first run.
 */
#include "battle/buff/kind/ControlBuffs.h"
#include "battle/skill/Skills.h"

// A strategist who stuns and disarms, and heals himself before every cast.

namespace {

constexpr int kHealGlow = 2003;

/// The heal before his casts.
class qyChengong_4 final : public qyBaseSkill {
    void initMy() override {
        sequenceName = ANIMATION_SEQUENCE_WIN;
        damageRatio = 0.5;
    }
    // Only adds steps to the cast of the skill that weaves it in. It must not finish that cast,
    // because the attack is still to come.
    void actionEx(Cast& cast) override {
        cast.rise()
            .sound("audio/sound/rise_normal.mp3")
            .at(10_f)
            .run([this] { cure(*hero, cureValue(), kHealGlow); })
            .rest();
    }
};

/// A shot that stuns.
class qyChengong_0 final : public qyBaseSkill {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Random_1); }
    void action(Cast& cast) override {
        cast.aim().weave<qyChengong_4>().rise().at(11_f).volley().rest().finishMissile();
    }
    void onHurt(const Hit& hit) override {
        // A hit that arrives when this skill is no longer acting does not stun.
        if (isActioning()) createControlBuff(hit.target, BUFF_TYPE_CONTROL_HUNMI);
    }
};

/// A late blast on all enemies, which disarms the fighters among them.
class qyChengong_1 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_5);
        damageRatio = 0.8;
    }
    void action(Cast& cast) override {
        cast.aim().opening().weave<qyChengong_4>().rise().at(25_f).bombEffect(skillRecord->targetEffectId);
        // The strike falls 1.5 seconds after the bomb effect is started, with the sound halfway.
        cast.wait(0.75_s)
            .sound("audio/sound/bomb_2.mp3")
            .wait(0.75_s)
            .strike()
            .rest()
            .undark()
            .retreat()
            .finish();
    }
    void onHurt(const Hit& hit) override { createBuff(hit.target, BUFF_TYPE_MISC_JIAOXIE); }
};

/// Stuns a row.
class qyChengong_2 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Default, ESubTargetType::Row);
        damageRatio = 0.5;
    }
    void action(Cast& cast) override {
        cast.aim()
            .weave<qyChengong_4>()
            .rise()
            .at(0.4_s)
            .targetEffect()
            .wait(5_f)
            .strike()
            .rest(0.4_s)
            .finish();
    }
    void onHurt(const Hit& hit) override { createControlBuff(hit.target, BUFF_TYPE_CONTROL_HUNMI); }
};

/// He hardens at his entrance; from then on every cast that hits him gives him MP.
class qyChengong_3 final : public qyBaseSkill {
    void initMy() override {
        passiveTriggerType = EPassiveTriggerType::InitShow;
        sequenceName = ANIMATION_SEQUENCE_SHOW;
    }
    void action(Cast& cast) override {
        // Reads the old trigger and sets the new one in a single step. The first run finds
        // InitShow, so enters is true; each later run finds Beattacked and gets false, which keeps
        // the defence bonus from being added again.
        const bool enters = std::exchange(passiveTriggerType, EPassiveTriggerType::Beattacked) ==
                            EPassiveTriggerType::InitShow;
        // An attacker is required only after the entrance, which no blow has triggered.
        if (!enters && !hero->lastAttacker) return;
        // enters is captured by value, as passiveTriggerType has already been switched and can no
        // longer tell the two cases apart.
        cast.rise().sound("audio/sound/rise_normal.mp3").at(0.7_s).run([this, enters] {
            if (!enters) return hero->addMpAndTell(20);
            hero->addExtraDamageDefend(0.3, getDamageAbsBase());
            bubble(*hero, ECombatBubble::PhysicMagicDefendUp);
        });
        cast.rest().finish();
    }
};

const bool added = qySkillSystem::add<qyChengong_0, qyChengong_1, qyChengong_2, qyChengong_3, qyChengong_4>(
    4005, "Chengong");

}  // namespace
