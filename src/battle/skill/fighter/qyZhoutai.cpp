#include "battle/buff/kind/ControlBuffs.h"
#include "battle/buff/kind/PropertyBuffs.h"
#include "battle/buff/kind/ShieldBuffs.h"
#include "battle/skill/Skills.h"
#include "battle/skill/qyBaseRevival.h"

// Zhoutai grows tougher with every skill that he uses, and rises once from the dead.

namespace {

/// After each of his first five skills his maximum of hit points grows.
class qyZhoutai_3 final : public qyBaseSkill {
    void initMy() override { sequenceName = ANIMATION_SEQUENCE_SHOW; }
    void actionEx(Cast& cast) override {
        if (++triggerCount_ > 5) return;
        cast.rise().at(25_f).run([this] {
            hero->addBuffMaxHp(hero, 0.05 + getDamageAbsBase() / hero->baseMaxHp());
            bubble(*hero, ECombatBubble::MaxHpUp);
        });
        cast.rest();
    }

    int triggerCount_ = 0;
};

/// May taunt; awake he weakens whom he hits.
class qyZhoutai_0 final : public qyBaseSkill {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Random_1); }
    void action(Cast& cast) override {
        cast.aim()
            .charge()
            .rise({.effectAfter = 5_f})
            .at(7_f)
            .strike()
            .rest()
            .retreat()
            .weave<qyZhoutai_3>()
            .finish();
    }
    void onHurt(const Hit& hit) override {
        if (isSucceedRate(300)) createControlBuff(hit.target, BUFF_TYPE_CONTROL_CHAOFENG);
        if (hero->isAwake()) createBuff(hit.target, BUFF_TYPE_PROPERTY_DAMAMGE_PHYSICMAGIC, -0.2, 0, 2);
    }
};

/// Sweeps all enemies and may stun them. Awake it is harder, stuns more often, and the last for sure.
class qyZhoutai_1 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_5);
        skillDurationTime = 80_f;
    }
    void action(Cast& cast) override {
        cast.aim().opening().move(getFormationCenterFrontPos(hero->forceType), FIGHT_CHARGE_TIME);
        cast.rise()
            .sound("audio/sound/vo_male.mp3")
            .at(55_f)
            .sound("audio/sound/zhoutai_skill1.mp3")
            .strike();
        cast.rest().retreat().weave<qyZhoutai_3>().undark().finish();
    }
    void onHurt(const Hit& hit) override {
        const bool isLast = &hit.target == targetList[targetList.size() - 1];
        if (hero->isAwake() ? isLast || isSucceedRate(500) : isSucceedRate(300))
            createControlBuff(hit.target, BUFF_TYPE_CONTROL_HUNMI);
    }
    double getDamageRatio(const qyHero&) override { return 0.7 * times(); }
    double getDamageAbs(const qyHero&) override { return getDamageAbsBase() * times(); }
    double times() const { return hero->isAwake() ? 1.5 : 1; }
};

/// Shields himself; awake he gains MP.
class qyZhoutai_2 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Self, ETargetType::Self);
        sequenceName = ANIMATION_SEQUENCE_SKILL3;
    }
    void action(Cast& cast) override {
        cast.aim().rise().at(15_f).run([this] {
            createShield(*hero, BUFF_TYPE_SHIELD_PHYSICMAGIC, hero->maxHp * 0.4 + getDamageAbsBase());
            if (hero->isAwake()) hero->addMpAndTell(30);
        });
        cast.rest().retreat().weave<qyZhoutai_3>().finish();
    }
};

/// Rises with half his hit points; awake with half his MP too.
class qyZhoutai_4 final : public qyBaseRevival {
    void riseAgain() override {
        resurrect(*hero, hero->maxHp * damageRatio + getDamageAbsBase(), skillRecord->riseEffectId);
        if (hero->isAwake()) hero->addMpAndTell(50);
    }
};

const bool added =
    qySkillSystem::add<qyZhoutai_0, qyZhoutai_1, qyZhoutai_2, qyZhoutai_3, qyZhoutai_4>(3016, "Zhoutai");

}  // namespace
