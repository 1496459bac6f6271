#include "battle/buff/kind/ControlBuffs.h"
#include "battle/skill/Manoeuvres.h"
#include "battle/skill/Skills.h"
#include "battle/skill/qyBoostedSkill.h"

// ZhouyuSP burns shields away. Where one side has three units more than the other, his ultimate comes free
// before every skill.

namespace {

class qyZhouyuSP_3;

/// A skill before which his passive in slot 3 may act.
class ActiveSkill : public qyBaseSkill {
public:
    void goOn() {
        actFor(*this, [this](Cast& cast) { actionNormal(cast); });
    }

private:
    virtual void actionNormal(Cast&) = 0;
    void action(Cast& cast) override {
        qyBaseSkill* passive = hero->skill(3);
        if (isQteRedoing() || !passive || !passive->actFor(*this)) actionNormal(cast);
    }
};

/// Three waves of fire on all enemies, which melt the shields of the less intelligent.
class qyZhouyuSP_0 final : public ActiveSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_5);
        sequenceName = ANIMATION_SEQUENCE_SKILL1;
        damageRatio = 0.5;
        damageSectionCount = 3;
    }
    void actionNormal(Cast& cast) override {
        burnt_.clear();
        cast.aim().rise().bombEffect(skillRecord->targetEffectId).sound("audio/sound/rise_normal.mp3");
        cast.at(41_f).strike().at(49_f).strike().at(57_f).strike().rest().retreat().finish();
    }
    void onHurt(const Hit& hit) override {
        if (burnt_.contains(&hit.target)) return;
        burnt_.add(&hit.target);
        if (hero->intelligence > hit.target.intelligence) createBuff(hit.target, BUFF_TYPE_MISC_RONGJIE);
    }

    HeroList burnt_;
};

/// Silences the enemy with the most MP; once his passive has acted, it seals instead.
class qyZhouyuSP_1 final : public qyBoostedSkill<qyZhouyuSP_3, ActiveSkill> {
public:
    void strikeBefore(ActiveSkill& source) {
        actFor(source, [&](Cast& cast) { thrust(cast, true).run([&source] { source.goOn(); }).finish(); });
    }

private:
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Condition_MaxMp);
        sequenceName = ANIMATION_SEQUENCE_SKILL2;
        damageRatio = 3;
    }
    void actionNormal(Cast& cast) override { thrust(cast, false).finish(); }
    Cast& thrust(Cast& cast, bool isPassive) {
        isPassive_ = isPassive;
        return cast.aim()
            .opening()
            .charge()
            .rise()
            .targetEffect()
            .at(15_f)
            .strike()
            .rest()
            .retreat()
            .undark();
    }
    void onHurt(const Hit& hit) override {
        const qyBaseSkill* passive = hero->skill(3);
        createControlBuff(
            hit.target, passive && passive->triggered ? BUFF_TYPE_CONTROL_FENGYIN : BUFF_TYPE_CONTROL_CHENMO);
    }
    bool isBoosted(const qyHero&) override { return isPassive_; }

    bool isPassive_ = false;
};

/// Pierces a row from front to back; every hit gives him MP.
class qyZhouyuSP_2 final : public ActiveSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Default, ESubTargetType::Row);
        sequenceName = ANIMATION_SEQUENCE_PHYATTACK;
    }
    void actionNormal(Cast& cast) override {
        cast.aim();
        if (targetList.empty()) return;
        cast.move(getFormationRowFrontPos(enemySide(), targetList.first()->getFormationIndex(), 150),
                  FIGHT_CHARGE_TIME);
        cast.rise().at(9_f).effect(skillRecord->flyEffectId).sound("audio/sound/rise_normal.mp3");
        sweepColumns(cast.at(11_f), *this, 3_f);
        cast.rest().retreat().finish();
    }
    void onHurt(const Hit&) override { hero->addMpAndTell(20); }
};

/// Between unequal sides his ultimate comes first, twice as hard.
class qyZhouyuSP_3 final : public qyBaseSkill {
    void initMy() override { damageRatio = 3; }
    void action(Cast& cast) override {
        if (std::abs(std::ssize(allies()) - std::ssize(enemies())) <= 2 || hero->isKeptFromUltimate()) return;
        triggered = true;
        cast.rise().at(15_f).sound("audio/sound/rise_normal.mp3").run([this] {
            bubble(*hero, ECombatBubble::PhysicMagicDamageUp);
        });
        cast.rest().retreat().run(
            [this] { sibling<qyZhouyuSP_1>()->strikeBefore(static_cast<ActiveSkill&>(*srcSkill)); });
        cast.finish();
    }
};

/// Once, from the grave, a fire that the enemies share, twice as hot without a shield. A kill revives him.
class qyZhouyuSP_4 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_5);
        passiveTriggerType = EPassiveTriggerType::DeathAttack;
    }
    bool deathActionDue() const override { return !triggered; }
    void action(Cast& cast) override {
        if (!isFirstTime()) return;
        cast.aim()
            .wait(hero->getDiedDeltaTime())
            .rise()
            .sound("audio/sound/rise_normal.mp3")
            .at(15_f)
            .strike()
            .run([this] {
                if (hasKilled) hero->resurrect(hero, hero->maxHp);
            });
        cast.rest().finish();
    }
    bool isMustHit(const qyHero&) override { return true; }
    double getDamageRatio(const qyHero& target) override { return 3 * share(target); }
    double getDamageAbs(const qyHero& target) override { return getDamageAbsBase() * share(target); }
    double share(const qyHero& target) const {
        return (buffs().heroHasShield(target) ? 1 : 2) /
               std::max(static_cast<double>(targetList.size()), 1.0);
    }
};

const bool added = qySkillSystem::add<qyZhouyuSP_0, qyZhouyuSP_1, qyZhouyuSP_2, qyZhouyuSP_3, qyZhouyuSP_4>(
    3102, "ZhouyuSP");

}  // namespace
