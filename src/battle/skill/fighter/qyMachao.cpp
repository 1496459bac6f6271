#include "battle/buff/kind/ControlBuffs.h"
#include "battle/buff/kind/ShieldBuffs.h"
#include "battle/skill/Skills.h"
#include "battle/skill/qyBoostedSkill.h"

// Machao draws the enemy's blows on himself, and silences whoever strikes him.

namespace {

/// Taunts a row and burns its MP.
class qyMachao_0 final : public qyBaseNormalAttack {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::RandomRow);
        hitFrame = 13_f;
        damageRatio = 0.5;
    }
    void onHurt(const Hit& hit) override {
        createControlBuff(hit.target, BUFF_TYPE_CONTROL_CHAOFENG);
        if (!isQteRedoing()) hit.target.addMpAndTell(-10);
    }
};

/// Three spears that taunt and lock on, in turn at those who aren't locked on to yet.
class qyMachao_1 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_1);
        damageRatio = 1.2;
    }
    void action(Cast& cast) override {
        cast.aim().opening().rise().at(20_f);
        for (qyHero* target : spears_)
            cast.wait(5_f).volley([this, target] { launch(whoStandsFor(*target), *hero); });
        cast.rest().undark().retreat().finishMissile(ECastEnd::LastMissile);
    }
    void onHurt(const Hit& hit) override {
        createControlBuff(hit.target, BUFF_TYPE_CONTROL_CHAOFENG);
        createBuff(hit.target, BUFF_TYPE_MISC_SUODING);
    }

    HeroList chooseTargets() override {
        HeroList open =
            enemies().where([](const qyHero& enemy) { return !enemy.has(BUFF_TYPE_MISC_SUODING); });
        if (!open.empty()) {
            // Who is locked on to already, and must be struck, takes them all.
            const HeroList wanted = heeding({open.first()});
            open = open.contains(wanted.first()) ? heeding(open) : wanted;
        }
        HeroList all;
        spears_.clear();
        for (std::size_t spear = 0; spear < 3; ++spear) {
            qyHero* target =
                open.empty() ? selectTarget(sideType, targetType).first() : open[spear % open.size()];
            if (!target) continue;
            spears_.push_back(target);
            all.add(target);
        }
        return all;
    }

    /// Whom each of them is meant for.
    std::vector<qyHero*> spears_;
};

/// Silences the enemy with most MP.
class qyMachao_2 final : public qyBaseNormalAttack {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Condition_MaxMp);
        hitFrame = 14_f;
        damageRatio = 2;
    }
    void onHurt(const Hit& hit) override { createControlBuff(hit.target, BUFF_TYPE_CONTROL_CHENMO); }
};

/// After his counter he heals, and takes half the damage for two turns.
class qyMachao_4 final : public qyBaseSkill {
    void initMy() override { sequenceName = ANIMATION_SEQUENCE_SHOW; }
    void actionEx(Cast& cast) override {
        cast.rise({.effect = false}).at(25_f).run([this] {
            createBuff(*hero, BUFF_TYPE_SHIELD_ROUNDREDUCE, 0.5, getDamageAbsBase(), 2);
            cure(*hero, hero->physicAttack * 0.2 + getDamageAbsBase());
        });
        cast.rest();
    }
};

/// May answer a blow with his second skill, once a round.
class qyMachao_3 final : public qyBoostedSkill<qyMachao_2> {
    void initMy() override {
        passiveTriggerType = EPassiveTriggerType::Beattacked;
        sequenceName = ANIMATION_SEQUENCE_SKILL2;
        damageRatio = 0.2;
    }
    void action(Cast& cast) override {
        if (!hero->lastAttacker || !isSucceedRate(300)) return;
        const int round = battle().round.getCurRound();
        if (std::exchange(lastRound_, round) == round) return;
        cast.aim({hero->lastAttacker}).charge().rise().at(14_f);
        if (booster()) cast.run([this] { view().skillNamed(*booster()); });
        cast.strike().rest().retreat().weave<qyMachao_4>().finish();
    }
    void onHurt(const Hit& hit) override { createControlBuff(hit.target, BUFF_TYPE_CONTROL_CHENMO); }

    int lastRound_ = 0;
};

const bool added =
    qySkillSystem::add<qyMachao_0, qyMachao_1, qyMachao_2, qyMachao_3, qyMachao_4>(2007, "Machao");

}  // namespace
