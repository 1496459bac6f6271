#include "battle/buff/kind/ControlBuffs.h"
#include "battle/buff/kind/PropertyBuffs.h"
#include "battle/buff/kind/ShieldBuffs.h"
#include "battle/skill/Manoeuvres.h"

// Dianwei grows with every round in which he kills.

namespace {

/// A battle cry before his attacks: he hits harder where there are many enemies, and stands firmer where few
/// of his own side are left.
class qyDianwei_3 final : public qyBaseSkill {
    void initMy() override { sequenceName = ANIMATION_SEQUENCE_SHOW; }
    void actionEx(Cast& cast) override {
        cast.rise({.effect = false}).at(19_f).sound("audio/sound/rise_normal.mp3").run([this] {
            if (enemies().size() <= 3) return;
            createBuff(*hero, BUFF_TYPE_PROPERTY_DAMAMGE_PHYSICMAGIC, 0.5, getDamageAbsBase(), 2);
        });
        cast.at(30_f).run([this] {
            if (allies().size() > 3) return;
            createBuff(*hero, BUFF_TYPE_PROPERTY_DAMAMGE_DEFEND_PHYSICMAGIC, 0.5, getDamageAbsBase(), 2);
        });
        cast.rest();
    }
};

/// Heals himself and raises a guard.
class qyDianwei_2 final : public qyBaseSkill {
    void action(Cast& cast) override {
        if (srcSkill == this) cast.weave<qyDianwei_3>();
        cast.rise({.effectAfter = 12_f}).at(12_f).run([this] {
            cure(*hero, hero->physicAttack + getDamageAbsBase());
            hero->addMpAndTell(40);
            createBuff(*hero, BUFF_TYPE_SHIELD_ROUNDREDUCE, 0.5, getDamageAbsBase(), 2);
        });
        cast.sound("audio/sound/rise_normal.mp3").rest().retreat().finish();
    }
};

/// The first kill of a round makes him stronger for good, and he recovers.
class qyDianwei_4 final : public qyBaseSkill {
    void initMy() override { sequenceName = ANIMATION_SEQUENCE_SHOW; }
    void action(Cast& cast) override {
        const int round = battle().round.getCurRound();
        if (std::exchange(lastRound_, round) == round) return;
        cast.rise().at(23_f).run([this] { strengthen(*hero, EAttackType::Physic, 0.3, getDamageAbsBase()); });
        cast.sound("audio/sound/skill_buff1.mp3").rest().retreat().offer<qyDianwei_2>().finish();
    }

    int lastRound_ = 0;
};

/// May curse whom he hits.
class qyDianwei_0 final : public qyBaseSkill {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Random_1); }
    void action(Cast& cast) override {
        cast.aim().weave<qyDianwei_3>().charge().rise({.effectAfter = 8_f}).at(9_f).strike();
        cast.rest().retreat().offer<qyDianwei_4>([this] { return hasKilled; }).finish();
    }
    void onHurt(const Hit& hit) override {
        if (isSucceedRate(300)) createBuff(hit.target, BUFF_TYPE_MISC_ZUZHOU);
    }
};

/// Three blows on the weakest enemy, each of which stuns.
class qyDianwei_1 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Condition_MinHpPercent);
        damageRatio = 3;
        damageSectionCount = 3;
    }
    void action(Cast& cast) override {
        cast.aim().opening().weave<qyDianwei_3>().charge().rise();
        cast.at(37_f).strike().at(47_f).strike().at(62_f).strike();
        cast.rest().undark().retreat().offer<qyDianwei_4>([this] { return hasKilled; }).finish();
    }
    void onHurt(const Hit& hit) override { createControlBuff(hit.target, BUFF_TYPE_CONTROL_HUNMI); }
};

const bool added =
    qySkillSystem::add<qyDianwei_0, qyDianwei_1, qyDianwei_2, qyDianwei_3, qyDianwei_4>(1002, "Dianwei");

}  // namespace
