#include "battle/buff/kind/ControlBuffs.h"
#include "battle/skill/Manoeuvres.h"
#include "battle/skill/qyBoostedSkill.h"

// Luxun is most dangerous when he is wounded, and comes back from the dead again and again.

namespace {

/// Below 55% of his hit points his ultimate's fire goes before every attack, and the ultimate strikes twice.
class qyLuxun_4 final : public qyBaseSkill {
public:
    static bool isRoused(const qyHero& luxun) {
        return siblingOf<qyLuxun_4>(luxun) && luxun.getHpPercent() < 55;
    }

private:
    void initMy() override { damageRatio = 0.5; }
};

/// An attack before which the fire may go.
class LuxunAttack : public qyBaseSkill {
public:
    virtual void actionNormal(Cast&) = 0;

private:
    void action(Cast& cast) override {
        if (!qyLuxun_4::isRoused(*hero) || !hero->bigSkill->actFor(*this)) actionNormal(cast);
    }
};

/// A shot at anybody; up to three while they are aimed at the less clever.
class qyLuxun_0 final : public LuxunAttack {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_1);
        damageRatio = 0.5;
    }
    void actionNormal(Cast& cast) override {
        cast.aim();
        qyHero* target = targetList.first();
        for (int shots = 1; target; ++shots) {
            cast.rise().at(0.4_s).volley([this, target] { launch(whoStandsFor(*target), *hero); }).rest();
            const bool goesOn = shots < 3 && target->intelligence < hero->intelligence;
            target = goesOn ? selectTarget(sideType, targetType).first() : nullptr;
        }
        cast.finishMissile(ECastEnd::LastMissile);
    }
};

/// Silences the enemy before him.
class qyLuxun_2 final : public LuxunAttack {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Default);
        damageRatio = 2;
        skillDurationTime = hero->getAnimDuration(sequenceName) + 10_f;
    }
    void actionNormal(Cast& cast) override {
        cast.aim().rise().at(31_f).targetEffect().at(36_f).strike().rest().retreat().finish();
    }
    void onHurt(const Hit& hit) override { createControlBuff(hit.target, BUFF_TYPE_CONTROL_CHENMO); }
};

/// Three waves of fire on all enemies, which take 10 MP of each and exhaust it.
class qyLuxun_1 final : public qyBoostedSkill<qyLuxun_4> {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_5);
        damageRatio = 0.7;
        damageSectionCount = 3;
        skillDurationTime = 2.5_s;
    }
    void action(Cast& cast) override {
        robbed_.clear();
        burn(cast.aim().opening());
        if (!isPrelude() && qyLuxun_4::isRoused(*hero)) burn(cast);
        cast.undark();
        if (isPrelude()) {
            auto* attack = static_cast<LuxunAttack*>(srcSkill);
            cast.run(
                [attack] { attack->actFor(*attack, [attack](Cast& own) { attack->actionNormal(own); }); });
        }
        cast.finish();
    }
    void onHurt(const Hit& hit) override {
        if (robbed_.contains(&hit.target)) return;
        robbed_.add(&hit.target);
        if (hit.target.curMp > 1) stealMp(hit.target, 10);
        createBuff(hit.target, BUFF_TYPE_CONTROL_LIJIE);
    }
    bool isBoosted(const qyHero&) override { return isPrelude(); }

    /// The fire goes before an attack.
    bool isPrelude() const { return srcSkill != this; }
    void burn(Cast& cast) {
        cast.move(getFormationRowFrontPos(hero->forceType, 2), FIGHT_CHARGE_TIME)
            .rise()
            .sound("audio/sound/rise_normal.mp3");
        if (isPrelude()) cast.run([this] { view().skillNamed(*booster()); });
        cast.at(37_f).strike().at(42_f).sound("audio/sound/rise_normal.mp3");
        cast.at(49_f).strike().at(54_f).sound("audio/sound/rise_normal.mp3");
        cast.at(2_s).strike().rest().retreat();
    }

    HeroList robbed_;
};

/// Rises with half his hit points, full MP and stronger spells; not within three rounds of the last time.
class qyLuxun_3 final : public qyBaseSkill {
    void initMy() override { passiveTriggerType = EPassiveTriggerType::DeathAttack; }
    bool deathActionDue() const override { return !triggered; }
    void action(Cast& cast) override {
        triggered = true;
        const int round = battle().round.getCurRound();
        if (hero->isLegionBoss() || std::abs(round - triggerRound_) < 3) return;
        triggerRound_ = round;
        cast.rise({.effect = false}).at(0.8_s).run([this] { resurrect(*hero, hero->maxHp / 2); });
        cast.at(1_s).run([this] { hero->addMpAndTell(100); }).rest().retreat().run([this] {
            strengthen(*hero, EAttackType::Magic, 0.1, getDamageAbsBase());
        });
        cast.finish();
    }

    int triggerRound_ = qyHero::kNoRound;
};

const bool added = qySkillSystem::add<qyLuxun_0, qyLuxun_1, qyLuxun_2, qyLuxun_3, qyLuxun_4>(3006, "Luxun");

}  // namespace
