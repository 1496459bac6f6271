/*
 * Each skill builds a timeline on the Cast it is handed: calls to at() set the frame, strike()
 * deals a blow, and onHurt then adds the buff or MP loss for an enemy that was hurt. The skills
 * for his turns weave the opening shower in ahead of their own steps, and the shower itself
 * decides whether it still has to fall. That decision hangs on its triggered flag, which the death
 * skill clears so that the next weave brings it down once more.
 */
#include "battle/buff/kind/ControlBuffs.h"
#include "battle/skill/Skills.h"

// ZhugeliangSP rains stars on all enemies, and starves them of shields and MP.

namespace {

/// A shower that cripples all enemies and never misses: before his first skill, and after his return.
class qyZhugeliangSP_3 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_5);
        damageRatio = 1.2;
        damageSectionCount = 4;
    }
    void actionEx(Cast& cast) override {
        // When the shower has already fallen, no steps are added and the skill that wove it in
        // goes on with its own.
        if (!isFirstTime()) return;
        cast.aim()
            .rise()
            .at(15_f)
            .bombEffect(skillRecord->targetEffectId)
            .sound("audio/sound/rise_normal.mp3");
        cast.at(21_f).strike().at(31_f).strike().at(41_f).strike().at(51_f).strike().wait(5_f);
    }
    void onHurt(const Hit& hit) override { createControlBuff(hit.target, BUFF_TYPE_CONTROL_CANFEI); }
    bool isMustHit(const qyHero&) override { return true; }
};

/// Four waves on all enemies, which melt their shields.
class qyZhugeliangSP_0 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_5);
        damageRatio = 0.5;
        // Goes with the four strike() calls in action; change both together.
        damageSectionCount = 4;
    }
    void action(Cast& cast) override {
        cast.aim()
            .weaveInCombosToo<qyZhugeliangSP_3>()
            .rise()
            .at(11_f)
            .bombEffect(skillRecord->targetEffectId)
            .sound("audio/sound/rise_normal.mp3");
        cast.at(17_f).strike().at(27_f).strike().at(37_f).strike().at(47_f).strike().wait(10_f).finish();
    }
    void onHurt(const Hit& hit) override { createBuff(hit.target, BUFF_TYPE_MISC_RONGJIE); }
};

/// Four stars on the weakest enemy; its death cripples all others.
class qyZhugeliangSP_1 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Condition_MinHpPercent);
        damageRatio = 3;
        damageSectionCount = 4;
    }
    void action(Cast& cast) override {
        cast.aim()
            .opening()
            .weave<qyZhugeliangSP_3>()
            .rise()
            .sound("audio/sound/rise_normal.mp3")
            .at(29_f)
            .targetEffect();
        // The kill is looked up in a step four frames after the last strike, since hasKilled can't
        // be known while the timeline is still being built.
        cast.at(35_f).strike().at(45_f).strike().at(55_f).strike().at(65_f).strike().at(69_f).run([this] {
            if (!hasKilled) return;
            for (qyHero* enemy : enemies()) createControlBuff(*enemy, BUFF_TYPE_CONTROL_CANFEI);
        });
        cast.rest().undark().finish();
    }
};

/// Five gusts on all enemies; the first that hurts one halves its MP.
class qyZhugeliangSP_2 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_5);
        damageRatio = 0.7;
        damageSectionCount = 5;
    }
    void action(Cast& cast) override {
        // Without this, enemies drained by an earlier cast would keep their MP in this one.
        drained_.clear();
        cast.aim().weave<qyZhugeliangSP_3>().rise({.name = false});
        cast.at(20_f).bombEffect(skillRecord->targetEffectId).sound("audio/sound/rise_normal.mp3");
        for (const BattleTime frame : {31_f, 37_f, 46_f, 57_f, 64_f}) cast.at(frame).strike();
        cast.rest().finish();
    }
    void onHurt(const Hit& hit) override {
        if (drained_.contains(&hit.target)) return;
        // Noted before the MP check, so an enemy with nothing to lose at the first gust is also
        // spared by the later ones.
        drained_.add(&hit.target);
        // From 80 MP it takes 40. Were it repeated for all five gusts, only 2.5 would remain.
        if (hit.target.curMp > 1) hit.target.addMpAndTell(-hit.target.curMp / 2);
    }

    HeroList drained_;
};

/// He rises once, untouchable for a turn, and the shower falls again.
class qyZhugeliangSP_4 final : public qyBaseSkill {
    void initMy() override {
        passiveTriggerType = EPassiveTriggerType::DeathAttack;
        damageRatio = 0.5;
    }
    bool deathActionDue() const override { return !triggered; }
    void action(Cast& cast) override {
        if (!isFirstTime()) return;
        cast.rise().sound(COMBAT_DEATHATTACK_SOUND).at(31_f).run([this] {
            resurrect(*hero, cureValue());
            createWudiImmuneShield(*hero, 1);
        });
        // Must come before the weave below, or the shower would find itself spent and add nothing.
        if (auto* shower = sibling<qyZhugeliangSP_3>()) shower->triggered = false;
        cast.rest().weave<qyZhugeliangSP_3>().finish();
    }
};

const bool added = qySkillSystem::add<qyZhugeliangSP_0, qyZhugeliangSP_1, qyZhugeliangSP_2, qyZhugeliangSP_3,
                                      qyZhugeliangSP_4>(2103, "ZhugeliangSP");

}  // namespace
