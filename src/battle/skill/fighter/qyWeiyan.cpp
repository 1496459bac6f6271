#include "battle/buff/kind/ControlBuffs.h"
#include "battle/buff/kind/PropertyBuffs.h"
#include "battle/skill/Skills.h"

// Weiyan feeds on the wounds that he deals. His first kill of a round spurs him to strike again.

namespace {

class qyWeiyanBlow : public qyBaseSkill {
protected:
    /// The chain takes over after a kill, or else the cast ends.
    void chainOrFinish(Cast& cast);
};

/// Drains the weakest enemy; awake, it cripples.
class qyWeiyan_2 final : public qyWeiyanBlow {
public:
    void redo(qyBaseSkill& source) {
        isRedo_ = true;
        actFor(source);
    }

private:
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Condition_MinHpPercent);
        damageRatio = 1.5;
    }
    void action(Cast& cast) override {
        cast.aim().rise().at(11_f).strike().rest().run([this] {
            if (damageDealt <= 0) return;
            hero->cure(hero, 0.4 * damageDealt);
            bubble(*hero, ECombatBubble::XiShou);
        });
        if (std::exchange(isRedo_, false)) {
            cast.finish();
        } else {
            chainOrFinish(cast);
        }
    }
    void onHurt(const Hit& hit) override {
        if (hero->isAwake()) createControlBuff(hit.target, BUFF_TYPE_CONTROL_CANFEI);
    }

    bool isRedo_ = false;
};

/// The chain: he grows stronger and drains again. Awake, a blow on him may set it off too.
class qyWeiyan_3 final : public qyBaseSkill {
public:
    void actionKillTarget(qyBaseSkill& source) {
        const int round = battle().round.getCurRound();
        if (std::exchange(lastRound_, round) != round) actFor(source, [this](Cast& cast) { spur(cast); });
    }

private:
    void initMy() override {
        sequenceName = ANIMATION_SEQUENCE_SHOW;
        if (hero->isAwake()) passiveTriggerType = EPassiveTriggerType::Beattacked;
    }
    void action(Cast& cast) override {
        if (hero->isAwake() && isSucceedRate(100)) spur(cast);
    }
    void spur(Cast& cast) {
        cast.rise({.effect = false}).at(18_f).run([this] {
            createBuff(*hero, BUFF_TYPE_PROPERTY_DAMAMGE_PHYSIC, 0.1, getDamageAbsBase(), 2);
        });
        cast.sound("audio/sound/rise_normal.mp3").rest().run([this] {
            if (auto* drain = sibling<qyWeiyan_2>()) drain->redo(*srcSkill);
        });
        cast.finish();
    }

    int lastRound_ = 0;
};

void qyWeiyanBlow::chainOrFinish(Cast& cast) {
    cast.run([this] {
        if (auto* chain = sibling<qyWeiyan_3>(); chain && hasKilled) chain->actionKillTarget(*this);
    });
    cast.finish();
}

/// Taunts. Awake, he goes for the worst armoured and may lock on.
class qyWeiyan_0 final : public qyWeiyanBlow {
    void initMy() override {
        aimAt(ESideType::Enemy,
              hero->isAwake() ? ETargetType::Condition_MinPhyDefend : ETargetType::Random_1);
    }
    void action(Cast& cast) override {
        chainOrFinish(cast.aim().charge().rise().at(7_f).strike().rest().retreat());
    }
    void onHurt(const Hit& hit) override {
        createControlBuff(hit.target, BUFF_TYPE_CONTROL_CHAOFENG);
        if (hero->isAwake() && isSucceedRate(500)) createBuff(hit.target, BUFF_TYPE_MISC_SUODING);
    }
};

/// Drains everybody, twice as hard when awake.
class qyWeiyan_1 final : public qyWeiyanBlow {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Random_5); }
    void action(Cast& cast) override {
        cast.aim().opening().rise().at(30_f).run([this] {
            const CombatPos front = getFormationCenterFrontPos(enemySide(), 180);
            bombEffect(enemySide(), {front.x, front.y + 70}, skillRecord->targetEffectId);
        });
        cast.at(45_f).strike().rest().retreat().undark().run([this] {
            if (damageDealt <= 0) return;
            hero->addHp(hero, 0.4 * damageDealt);
            bubble(*hero, ECombatBubble::XiShou);
        });
        chainOrFinish(cast);
    }
    double getDamageRatio(const qyHero&) override { return hero->isAwake() ? 0.8 : 0.4; }
    double getDamageAbs(const qyHero&) override { return getDamageAbsBase() * (hero->isAwake() ? 2 : 1); }
};

/// Every blow on him hardens him for a turn.
class qyWeiyan_4 final : public qyBaseSkill {
    void initMy() override { passiveTriggerType = EPassiveTriggerType::Beattacked; }
    void action(Cast&) override {
        popupSkillBubble();
        createBuff(*hero, BUFF_TYPE_PROPERTY_DAMAMGE_DEFEND_PHYSICMAGIC, 0.2, getDamageAbsBase(), 1);
    }
};

const bool added =
    qySkillSystem::add<qyWeiyan_0, qyWeiyan_1, qyWeiyan_2, qyWeiyan_3, qyWeiyan_4>(2012, "Weiyan");

}  // namespace
