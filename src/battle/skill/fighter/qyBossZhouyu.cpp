/*
 * Lays out the casts of a boss who never leaves his place, so none of them charges or retreats.
 * The three attacks choose their targets, then weave in qyBossZhouyu_4, which adds steps only when
 * its conditions hold. qyBossZhouyu_1 has two layouts, a missile and the blaze that hitEnd starts,
 * and both use the fields that beginPhase sets.
 */
#include "battle/buff/kind/ControlBuffs.h"
#include "battle/skill/Skills.h"
#include "battle/skill/qyGroundBurst.h"

// A boss who burns all enemies from where he stands.

namespace {

/// Shows itself at his entrance, and no more.
class qyBossZhouyu_3 final : public qyBaseSkill {
    void initMy() override { passiveTriggerType = EPassiveTriggerType::InitShow; }
    void action(Cast& cast) override { cast.rise().at(11_f).rest().finish(); }
};

/// Once, before the first cast at a fifth of his hit points, he hardens for good.
class qyBossZhouyu_4 final : public qyBaseSkill {
    void actionEx(Cast& cast) override {
        // Hit points are tested first, so isFirstTime is not asked while he has more than 20
        // percent. An early return adds no steps to the cast.
        if (hero->getHpPercent() > 20 || !isFirstTime()) return;
        cast.rise().run([this] {
            hero->addExtraDamageDefend(0.2, getDamageAbsBase());
            bubble(*hero, ECombatBubble::PhysicMagicDefendUp);
        });
        cast.rest(16_f);
    }
};

/// Three flames on all enemies.
class qyBossZhouyu_0 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_5);
        damageRatio = 0.7;
        damageSectionCount = 3;
        sequenceName = "skill0";
        skillDurationTime = 80_f;
    }
    void action(Cast& cast) override {
        cast.aim().weaveInCombosToo<qyBossZhouyu_4>().rise().bombEffect(skillRecord->targetEffectId);
        cast.at(43_f).strike().at(49_f).strike().at(56_f).strike().rest().finish();
    }
};

/// A fireball among the enemies, and out of it a blaze of five hits.
class qyBossZhouyu_1 final : public qyGroundBurst<> {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_5);
        // Works on a copy, so that beginPhase can change effect ids without touching the record
        // that skillRecord pointed to.
        phase_ = *skillRecord;
        phase_.hitEffectId = 1001;
        skillRecord = &phase_;
    }
    void action(Cast& cast) override {
        // Comes before the steps are laid and undoes what the last blaze left: 5 sections and
        // doubled flat damage. No finish follows, as the blaze is to end the cast.
        beginPhase(0.5, 1, 31020010, 31020012);
        cast.aim()
            .opening()
            .weave<qyBossZhouyu_4>()
            .rise({.sequence = "skill1_1", .lasts = 76_f})
            .at(57_f)
            .volley([this] { launchLevel(80); });
    }
    void hitTarget() override {
        burst();
        strike(targetList);
    }
    void hitEnd() override {
        if (isActioning()) actFor(*this, [this](Cast& cast) { blaze(cast); });
    }
    double getDamageAbs(const qyHero&) override {
        // The section count tells the two parts apart: the fireball has 1 and takes the flat
        // damage once, the blaze has 5 and takes it doubled.
        return getDamageAbsBase() * (damageSectionCount > 1 ? 2 : 1);
    }

    void blaze(Cast& cast) {
        beginPhase(1, 5, 31020013, 31020014);
        // Asked before aim, because a cast aimed at nobody ignores every further call: undark and
        // finish would be lost and the field would stay dark.
        if (const HeroList left = selectTarget(sideType, targetType); !left.empty()) {
            cast.aim(left)
                .sound("audio/sound/vo_male.mp3")
                .rise({.sequence = "skill1_2", .lasts = 4.4_s})
                .bombEffect(phase_.targetEffectId);
            for (const BattleTime moment : {55_f, 64_f, 74_f, 2.8_s, 3.4_s}) cast.at(moment).strike();
            cast.rest();
        }
        cast.undark().finish();
    }
    void beginPhase(double ratio, int sections, int riseEffectId, int targetEffectId) {
        damageRatio = ratio;
        damageSectionCount = sections;
        phase_.riseEffectId = riseEffectId;
        phase_.targetEffectId = targetEffectId;
    }

    qyHeroSkillRecord phase_;
};

/// Five hits on one enemy, each of which silences.
class qyBossZhouyu_2 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_1);
        damageRatio = 2;
        damageSectionCount = 5;
    }
    void action(Cast& cast) override {
        cast.aim().weave<qyBossZhouyu_4>().rise().bombEffect(skillRecord->targetEffectId);
        // One moment for each of the 5 sections set in initMy; the two have to change together.
        for (const BattleTime moment : {1.3_s, 1.5_s, 1.7_s, 1.9_s, 2.1_s}) cast.at(moment).strike();
        cast.rest().finish();
    }
    void onHurt(const Hit& hit) override { createControlBuff(hit.target, BUFF_TYPE_CONTROL_CHENMO); }
};

const bool added =
    qySkillSystem::add<qyBossZhouyu_0, qyBossZhouyu_1, qyBossZhouyu_2, qyBossZhouyu_3, qyBossZhouyu_4>(
        902, "BossZhouyu");

}  // namespace
