#include "battle/buff/kind/ControlBuffs.h"
#include "battle/buff/kind/MiscBuffs.h"
#include "battle/buff/kind/PropertyBuffs.h"
#include "battle/skill/Skills.h"

// Liaohua pays with his blood to become a wild ghost (Yegui), who heals turn by turn and strikes back in
// death.

namespace {

/// Makes him stronger before each of his skills.
class qyLiaohua_3 final : public qyBaseSkill {
    void initMy() override { sequenceName = ANIMATION_SEQUENCE_SHOW; }
    void actionEx(Cast& cast) override {
        cast.rise().at(12_f).run(
            [this] { createBuff(*hero, BUFF_TYPE_PROPERTY_DAMAMGE_PHYSIC, 0.4, getDamageAbsBase(), 2); });
        cast.sound("audio/sound/skill_buff1.mp3").rest();
    }
};

/// Taunts any enemy; awake, he cripples the worst armoured instead.
class qyLiaohua_0 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy,
              hero->isAwake() ? ETargetType::Condition_MinPhyDefend : ETargetType::Random_1);
    }
    void action(Cast& cast) override {
        cast.aim().weave<qyLiaohua_3>().charge().rise().at(12_f).strike().rest().retreat().finish();
    }
    void onHurt(const Hit& hit) override {
        createControlBuff(hit.target,
                          hero->isAwake() ? BUFF_TYPE_CONTROL_CANFEI : BUFF_TYPE_CONTROL_CHAOFENG);
    }
};

/// Gives up hit points to be a ghost that takes half the damage.
class qyLiaohua_1 final : public qyBaseSkill {
    void initMy() override { aimAt(ESideType::Self, ETargetType::Self); }
    void action(Cast& cast) override {
        cast.aim().opening().weave<qyLiaohua_3>().rise().at(27_f).run([this] {
            hero->addHp(hero, -hero->curHp * (hero->isAwake() ? 0.3 : 0.6));
            createBuff(*hero, BUFF_TYPE_PROPERTY_DAMAMGE_DEFEND_PHYSICMAGIC, 0.5, 0, 3);
            createBuff(*hero, BUFF_TYPE_MISC_YEGUI, hero->maxHp * 0.2 + getDamageAbsBase(), 0, 3);
        });
        cast.rest().retreat().undark().finish();
    }
};

/// Breaks the shields of the weakest enemy. An awake ghost heals by the damage.
class qyLiaohua_2 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Condition_MinHpPercent);
        damageRatio = 1.5;
    }
    void action(Cast& cast) override {
        cast.aim().weave<qyLiaohua_3>().rise().at(21_f).volley().rest().retreat().finishMissile();
    }
    bool canClearImmuneShield(const qyHero&) override { return true; }
    void onHurt(const Hit& hit) override {
        buffs().clearHeroShield(hit.target);
        if (hero->isAwake() && hero->has(BUFF_TYPE_MISC_YEGUI)) cure(*hero, hit.damage);
    }
};

/// Killed as a ghost, he strikes the weakest enemy. Awake, a kill brings him back once.
class qyLiaohua_4 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Condition_MinHpPercent);
        passiveTriggerType = EPassiveTriggerType::DeathAttack;
        damageRatio = hero->isAwake() ? 3 : 1.5;
    }
    void action(Cast& cast) override {
        if (!hero->has(BUFF_TYPE_MISC_YEGUI)) return;
        cast.aim().lastBreath().at(COMBAT_DEATHATTACK_HITFRAME).strike().rest().finish().run([this] {
            if (!hasKilled || !hero->isAwake() || !isFirstTime()) return;
            effect(*hero, 2003);
            hero->resurrect(hero, hero->maxHp);
        });
    }
    void onHurt(const Hit& hit) override { effect(hit.target, 20170041); }
    double getDamageAbs(const qyHero&) override { return getDamageAbsBase() * (hero->isAwake() ? 2 : 1); }
};

const bool added =
    qySkillSystem::add<qyLiaohua_0, qyLiaohua_1, qyLiaohua_2, qyLiaohua_3, qyLiaohua_4>(2017, "Liaohua");

}  // namespace
