#include "battle/buff/kind/ControlBuffs.h"
#include "battle/buff/kind/MiscBuffs.h"
#include "battle/buff/kind/PropertyBuffs.h"
#include "battle/skill/Manoeuvres.h"

// XushengSP guards in one stance and attacks in the other.

namespace {

/// He has none until his second skill is learnt or his ultimate cast.
enum class EStance { None, Guard, Attack };

class qyXushengSPSkill : public qyBaseSkill {
protected:
    EStance& stance() const;
    bool guards() const { return stance() == EStance::Guard; }
    bool attacks() const { return stance() == EStance::Attack; }
    void changeStance() {
        stance() = guards() ? EStance::Attack : EStance::Guard;
        hero->idleSequence = guards() ? ANIMATION_SEQUENCE_IDLE2 : ANIMATION_SEQUENCE_IDLE;
        hero->behitSequence = guards() ? ANIMATION_SEQUENCE_BLOCK : ANIMATION_SEQUENCE_BEHIT;
    }
};

/// Changes his stance for MP. Guarding he takes half the damage, attacking he deals half as much again.
class qyXushengSP_2 final : public qyXushengSPSkill {
    void initMy() override {
        damageRatio = 0.5;
        changeStance();
        changesHit({EHitStep::RoundShield, 220}, EHitRole::Target, [this](double damage, Hit& hit) {
            return guards() ? hit.softened(lessened(damage, hit)) : damage;
        });
        changesHit({EHitStep::RoundShield, 230}, EHitRole::Attacker,
                   [this](double damage, Hit& hit) { return attacks() ? raised(damage, hit) : damage; });
    }
    void action(Cast& cast) override {
        cast.rise({.effect = guards()});
        guards() ? cast.effect(31080021) : cast.effect(skillRecord->riseAttackEffectId).effect(31080023);
        cast.at(28_f).sound("audio/sound/rise_normal.mp3").run([this] {
            changeStance();
            hero->addMpAndTell(50);
        });
        cast.rest().retreat().finish();
    }
};

/// Blows at him give energy. At twelve he grows stronger for good and changes his stance.
class qyXushengSP_3 final : public qyBaseSkill {
    void initMy() override {
        passiveTriggerType = EPassiveTriggerType::Beattacked;
        hero->energy.show(12);
    }
    void action(Cast& cast) override {
        hero->energy.addCount();
        if (!hero->energy.spendIfFull()) return;
        cast.rise().at(22_f).run(
            [this] { createBuff(*hero, BUFF_TYPE_PROPERTY_DAMAMGE_PHYSIC, 0.2, getDamageAbsBase(), 1000); });
        cast.sound("audio/sound/skill_buff1.mp3").rest().retreat().offer<qyXushengSP_2>().finish();
    }
};

/// Fallen on guard he rises again, once in a battle. Attacking, his hits give energy and weigh his hit
/// points.
class qyXushengSP_4 final : public qyXushengSPSkill {
    void initMy() override {
        passiveTriggerType = EPassiveTriggerType::DeathAttack;
        skillDurationTime = COMBAT_DEATHATTACK_EFFECT_TIME;
    }
    bool deathActionDue() const override { return guards() && !triggered; }
    void action(Cast& cast) override {
        if (!guards() || !isFirstTime()) return;
        cast.rise().sound(COMBAT_DEATHATTACK_SOUND).at(COMBAT_DEATHATTACK_HITFRAME);
        cast.run([this] { hero->resurrect(hero, hero->physicAttack * 0.5 + getDamageAbsBase()); })
            .rest()
            .retreat()
            .finish();
    }
};

class qyXushengSPBlow : public qyXushengSPSkill {
protected:
    bool isFierce() const { return attacks() && sibling<qyXushengSP_4>(); }
    double getDamageAbs(const qyHero&) override {
        return getDamageAbsBase() + (isFierce() ? hero->curHp * 0.02 : 0);
    }
};

/// Sweeps a row from the front, taunting or shattering armour. With full energy he changes his stance.
class qyXushengSP_0 final : public qyXushengSPBlow {
public:
    EStance xushengSPZitai = EStance::None;

private:
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::RandomRow); }
    void action(Cast& cast) override {
        sweepColumns(cast.aim().charge().rise().at(26_f), *this).rest().retreat().run([this] {
            auto* second = sibling<qyXushengSP_2>();
            if (second && sibling<qyXushengSP_3>() && hero->energy.isFull()) second->actFor(*this);
        });
        cast.finish();
    }
    void onHurt(const Hit& hit) override {
        if (attacks()) createBuff(hit.target, BUFF_TYPE_MISC_SUIJIA);
        if (guards()) createControlBuff(hit.target, BUFF_TYPE_CONTROL_CHAOFENG);
        if (isFierce()) hero->energy.addCount();
    }
};

EStance& qyXushengSPSkill::stance() const { return sibling<qyXushengSP_0>()->xushengSPZitai; }

/// Guarding, it taunts and stiffens everybody; else it disarms one. He ends in the other stance.
class qyXushengSP_1 final : public qyXushengSPBlow {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Default);
        sequenceName = "skill1_1";
        damageRatio = 3;
    }
    void action(Cast& cast) override {
        targetType = guards() ? ETargetType::Random_5 : ETargetType::Default;
        cast.aim().opening().charge();
        // They share the blow.
        damageSectionCount = std::max(static_cast<int>(targetList.size()), 1);
        if (guards()) {
            cast.rise().at(2_s).sound("audio/sound/vo_male.mp3").at(62_f);
        } else {
            cast.rise(
                {.sequence = "skill1_2", .lasts = hero->getAnimDuration(sequenceName), .effect = false});
            cast.effect(skillRecord->riseAttackEffectId).at(53_f).sound("audio/sound/vo_male.mp3").at(68_f);
        }
        cast.strike().rest().undark().retreat().run([this] { changeStance(); }).finish();
    }
    void onHurt(const Hit& hit) override {
        if (guards()) {
            createControlBuff(hit.target, BUFF_TYPE_CONTROL_CHAOFENG);
            createBuff(hit.target, BUFF_TYPE_MISC_JIANGZHI);
        } else {
            createBuff(hit.target, BUFF_TYPE_MISC_JIAOXIE);
            createBuff(hit.target, BUFF_TYPE_MISC_SUIJIA);
        }
        if (isFierce()) hero->energy.addCount();
    }
};

const bool added =
    qySkillSystem::add<qyXushengSP_0, qyXushengSP_1, qyXushengSP_2, qyXushengSP_3, qyXushengSP_4>(
        3108, "XushengSP");

}  // namespace
