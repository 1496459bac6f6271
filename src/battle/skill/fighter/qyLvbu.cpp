#include "battle/buff/kind/ControlBuffs.h"
#include "battle/buff/kind/PropertyBuffs.h"
#include "battle/skill/Skills.h"

// Lvbu doesn't let go of weaker enemies, and every kill sends him after the next.

namespace {

constexpr int EFFECT_SG_RED = 123003;

/// Heals him between his blows on a weaker enemy, twice a round.
class qyLvbu_3 final : public qyBaseSkill {
public:
    bool takesTurn() {
        const int round = battle().round.getCurRound();
        roundCount_ = std::exchange(lastRound_, round) == round ? roundCount_ + 1 : 1;
        return roundCount_ <= 2;
    }

private:
    void actionEx(Cast& cast) override {
        cast.rise({.effect = false}).sound("audio/sound/vo_male.mp3");
        cast.at(14_f)
            .run([this] { cure(*hero, hero->physicAttack * 0.2 + getDamageAbsBase(), EFFECT_SG_RED); })
            .rest();
    }

    int lastRound_ = 0;
    int roundCount_ = 0;
};

class qyLvbu_2;

/// The first kill of a round makes him stronger, and his second skill follows.
class qyLvbu_4 final : public qyBaseSkill {
    void initMy() override { sequenceName = ANIMATION_SEQUENCE_WIN; }
    void action(Cast& cast) override {
        const int round = battle().round.getCurRound();
        if (std::exchange(lastRound_, round) == round) return;
        cast.rise({.effect = false}).at(15_f).run([this] {
            createBuff(*hero, BUFF_TYPE_PROPERTY_DAMAMGE_PHYSIC, 0.5, getDamageAbsBase(), 2, 1_s);
        });
        cast.rest().retreat().offer<qyLvbu_2>().finish();
    }

    int lastRound_ = 0;
};

/// Burns the MP of the enemy before him, and goes at a weaker one again.
class qyLvbu_0 final : public qyBaseSkill {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Default); }
    void action(Cast& cast) override {
        cast.aim().charge().rise().at(16_f).strike().rest().retreat();
        if (!isQteRedoing()) cast.offer([this](Cast& next) { pressOn(next); });
        cast.offer<qyLvbu_4>([this] { return hasKilled; }).finish();
    }
    void onHurt(const Hit& hit) override { hit.target.addMpAndTell(-10); }

    void pressOn(Cast& cast) {
        auto* breather = sibling<qyLvbu_3>();
        if (!breather || targetList.first()->force >= hero->force || !breather->takesTurn()) return;
        cast.weave<qyLvbu_3>().offer([this](Cast& again) { action(again); }).retreat().finish();
    }
};

/// Appears before any enemy five times; each blow may stun.
class qyLvbu_1 final : public qyBaseSkill {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Random_1); }
    void action(Cast& cast) override {
        constexpr Playback kBlowAlone{.from = 26_f, .speed = 1.5};
        cast.aim().opening().rise().at(25_f);
        for (int blow = 0; blow < 5; ++blow) {
            cast.aimAnew().charge(0_f).animate(sequenceName, kBlowAlone);
            if (blow > 0) cast.effect(skillRecord->riseEffectId, kBlowAlone);
            cast.sound("audio/sound/effect_qiang_attack.mp3")
                .wait(11_s / 45)
                .targetEffect()
                .strike()
                .wait(4_f);
        }
        cast.undark().retreat().offer<qyLvbu_4>([this] { return hasKilled; }).finish();
    }
    void onHurt(const Hit& hit) override {
        if (isSucceedRate(300)) createControlBuff(hit.target, BUFF_TYPE_CONTROL_HUNMI);
    }
};

/// An arrow that breaks the shields of the weakest enemy.
class qyLvbu_2 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Condition_MinHpPercent);
        damageRatio = 2;
    }
    void action(Cast& cast) override { cast.aim().rise().at(28_f).volley().rest().retreat().finishMissile(); }
    bool canClearImmuneShield(const qyHero&) override { return true; }
    void onHurt(const Hit& hit) override {
        buffs().clearHeroShield(hit.target);
        auto* frenzy = sibling<qyLvbu_4>();
        if (hit.killed && frenzy && srcSkill->isActioning() && !hero->bigSkill->isActioning())
            frenzy->actFor(*srcSkill);
    }
};

const bool added = qySkillSystem::add<qyLvbu_0, qyLvbu_1, qyLvbu_2, qyLvbu_3, qyLvbu_4>(4001, "Lvbu");

}  // namespace
