#include "battle/buff/kind/ControlBuffs.h"
#include "battle/buff/kind/PropertyBuffs.h"
#include "battle/skill/Skills.h"
#include "battle/skill/qyBoostedSkill.h"

// MenghuoSP taunts with every blow. Each fifth taunt heals him fully and earns him a blow more.

namespace {

/// The taunted do less to him, and their blows free him of his debuffs.
class qyMenghuoSP_3 final : public qyBaseSkill {
    void initMy() override {
        passiveTriggerType = EPassiveTriggerType::Beattacked;
        damageRatio = 0.3;
        changesHit({EHitStep::DongBuff, 20}, EHitRole::Target, [this](double damage, Hit& hit) {
            return hit.attacker.isChaofeng() ? hit.softened(lessened(damage, hit)) : damage;
        });
    }
    void action(Cast& cast) override {
        const qyHero* attacker = hero->lastAttacker;
        if (!attacker || attacker->isDie() || !attacker->isChaofeng()) return;
        cast.rise({.effect = false})
            .at(11_f)
            .run([this] { buffs().removeHeroAllDebuff(*hero); })
            .rest()
            .finish();
    }
};

/// Counts his taunts, and makes the blow that they earn him harder.
class qyMenghuoSP_4 final : public qyBaseSkill {
    void initMy() override {
        hero->energy.show(5);
        damageRatio = 0;
    }
};

/// An attack that taunts, and that a heal and his second skill follow on a full count.
class MenghuoSPAttack : public qyBaseSkill {
protected:
    void taunt(qyHero& target) {
        createControlBuff(target, BUFF_TYPE_CONTROL_CHAOFENG);
        if (sibling<qyMenghuoSP_4>()) hero->energy.addCount();
    }
    void maybeStun(qyHero& target) {
        if (isSucceedRate(200)) createControlBuff(target, BUFF_TYPE_CONTROL_HUNMI);
    }
    void finishOrGoOn(Cast& cast) {
        cast.run([this] {
            qyBaseSkill* bonus = hero->skill(2);
            if (isQteRedoing() || !bonus || !hero->energy.spendIfFull()) return;
            hero->cure(hero, hero->maxHp * 2 + bonus->getDamageAbsBase());
            bonus->actFor(*srcSkill);
        });
        cast.finish();
    }
};

/// Taunts and robs the enemy before him, and may stun it.
class qyMenghuoSP_0 final : public MenghuoSPAttack {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Default); }
    void action(Cast& cast) override {
        finishOrGoOn(
            cast.aim().rise({.effect = false}).charge(28_f).riseEffect().at(47_f).strike().rest().retreat());
    }
    void onHurt(const Hit& hit) override {
        taunt(hit.target);
        maybeStun(hit.target);
        stealMp(hit.target, 10);
    }
};

/// May stun each enemy, and taunts the weakest and the healthiest.
class qyMenghuoSP_1 final : public MenghuoSPAttack {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Random_5); }
    void action(Cast& cast) override {
        hurt_.clear();
        cast.aim().opening().rise({.effect = false}).chargeAtFront(300, 23_f).riseEffect();
        cast.at(41_f).sound("audio/sound/sg_skill_dongzhuo.mp3").at(53_f).strike().at(58_f).run([this] {
            for (qyHero* target :
                 HeroList{hurt_.least(&qyHero::getHpPercent), hurt_.most(&qyHero::getHpPercent)})
                taunt(*target);
        });
        finishOrGoOn(cast.rest().retreat().undark());
    }
    void onHurt(const Hit& hit) override {
        hurt_.add(&hit.target);
        maybeStun(hit.target);
    }

    HeroList hurt_;
};

/// Taunts any enemy, and takes half of its kind of damage for a turn.
class qyMenghuoSP_2 final : public qyBoostedSkill<qyMenghuoSP_4, MenghuoSPAttack> {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_1);
        damageRatio = 2;
    }
    void action(Cast& cast) override {
        finishOrGoOn(
            cast.aim().rise({.effect = false}).charge(23_f).riseEffect().at(51_f).strike().rest().retreat());
    }
    void onHurt(const Hit& hit) override {
        taunt(hit.target);
        const int guard = hit.target.isMagic() ? BUFF_TYPE_PROPERTY_DAMAMGE_DEFEND_MAGIC
                                               : BUFF_TYPE_PROPERTY_DAMAMGE_DEFEND_PHYSIC;
        createBuff(*hero, guard, 0.5, 0, 1);
    }
};

const bool added =
    qySkillSystem::add<qyMenghuoSP_0, qyMenghuoSP_1, qyMenghuoSP_2, qyMenghuoSP_3, qyMenghuoSP_4>(
        2115, "MenghuoSP");

}  // namespace
