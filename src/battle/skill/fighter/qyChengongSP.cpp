#include "battle/buff/kind/ControlBuffs.h"
#include "battle/skill/Skills.h"

// Chengong at the White Gate confuses his enemies and feeds on their confusion.

namespace {

/// Confuses three enemies; the one with most MP loses it all.
class qyChengongSP_1 final : public qyBaseSkill {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Random_3); }
    /// A mark leads the three, and doesn't take their place.
    HeroList chooseTargets() override { return heeding(selectFreely(sideType, targetType)); }
    void action(Cast& cast) override {
        cast.aim()
            .opening()
            .rise()
            .bombEffect(skillRecord->targetEffectId)
            .sound("audio/sound/effect_lei_attack.mp3");
        cast.at(33_f).strike().rest().undark().retreat().finish();
        richest_ = targetList.most(&qyHero::curMp);
    }
    void onHurt(const Hit& hit) override {
        createControlBuff(hit.target, BUFF_TYPE_CONTROL_HUNLUAN);
        if (&hit.target != richest_) return;
        hit.target.addMp(-hit.target.curMp);
        bubble(hit.target, ECombatBubble::MpDown);
    }

    const qyHero* richest_ = nullptr;
};

/// Confuses whom he hits; the first time he casts his ultimate instead.
class qyChengongSP_0 final : public qyBaseSkill {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Random_1); }
    void action(Cast& cast) override {
        if (auto* ultimate = sibling<qyChengongSP_1>(); ultimate && !triggered) {
            triggered = ultimate->actFor(*this);
            if (triggered) return;
        }
        cast.aim().rise().at(23_f).strike().rest().finish();
    }
    void onHurt(const Hit& hit) override { createControlBuff(hit.target, BUFF_TYPE_CONTROL_HUNLUAN); }
};

/// Half of his shot at a confused enemy spreads to the other confused, and each of them heals him.
class qyChengongSP_4 final : public qyBaseSkill {
public:
    void spread(const Hit& shot) {
        hero->cure(hero, cureValue());
        BattleTime delay{};
        for (qyHero* enemy : enemies()) {
            if (enemy == &shot.target || !enemy->is(EStatus::Hunluan)) continue;
            if (hurt(*enemy, shot.damage / 2).damage <= 0) view().jolted(*enemy, skillRecord->hitEffectId);
            hero->cure(hero, cureValue(), {.delay = delay += 2_f});
        }
    }

private:
    void initMy() override { damageRatio = 0.2; }
};

/// A shot that takes all the MP of a confused enemy, and confuses it anew.
class qyChengongSP_2 final : public qyBaseMissileAttack {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_1);
        hitFrame = 32_f;
    }
    void onHurt(const Hit& hit) override {
        if (!isActioning() || !hit.target.is(EStatus::Hunluan)) return;
        hit.target.addMp(-hit.target.curMp);
        bubble(hit.target, ECombatBubble::MpDown);
        if (auto* echo = sibling<qyChengongSP_4>()) echo->spread(hit);
        createControlBuff(hit.target, BUFF_TYPE_CONTROL_HUNLUAN);
    }
};

/// The confused hurt him less, and once he returns when one of them kills him.
class qyChengongSP_3 final : public qyBaseSkill {
    void initMy() override {
        passiveTriggerType = EPassiveTriggerType::DeathAttack;
        sequenceName = ANIMATION_SEQUENCE_SKILL4;
        damageRatio = 0.3;
        changesHit({EHitStep::DongBuff, 40}, EHitRole::Target, [this](double damage, Hit& hit) {
            return hit.attacker.is(EStatus::Hunluan) ? hit.softened(lessened(damage, hit)) : damage;
        });
    }
    bool deathActionDue() const override {
        return !triggered && hero->lastAttacker && hero->lastAttacker->is(EStatus::Hunluan);
    }
    void action(Cast& cast) override {
        if (!deathActionDue()) return;
        triggered = true;
        cast.rise().at(1_s).run([this] { hero->resurrect(hero, hero->maxHp * 0.5); });
        cast.rest().wait(FIGHT_NORMAL_WAIT_TIME).run([this] { endCast(); });
    }
};

const bool added =
    qySkillSystem::add<qyChengongSP_0, qyChengongSP_1, qyChengongSP_2, qyChengongSP_3, qyChengongSP_4>(
        4114, "ChengongSP");

}  // namespace
