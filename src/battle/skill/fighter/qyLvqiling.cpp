#include "battle/buff/kind/ControlBuffs.h"
#include "battle/buff/kind/PropertyBuffs.h"
#include "battle/skill/Skills.h"

// Lvqiling sweeps all enemies and lives off the damage.

namespace {

/// Heals her by a fifth of what her normal attack did. Awake, that attack does half as much again.
class qyLvqiling_3 final : public qyBaseSkill {
    void initMy() override { sequenceName = ANIMATION_SEQUENCE_SHOW; }
    void action(Cast& cast) override {
        cast.rise({.effect = false}).at(10_f).run([this] {
            hero->cure(hero, srcSkill->damageDealt * 0.2 + getDamageAbsBase());
        });
        cast.rest().finish();
    }
};

/// Each kill of her second skill makes her stronger, and she strikes again.
class qyLvqiling_4 final : public qyBaseSkill {
public:
    void actionKillTarget() {
        popupSkillBubble();
        createBuff(*hero, BUFF_TYPE_PROPERTY_DAMAMGE_PHYSIC, 0.5, getDamageAbsBase(), 2);
    }
};

/// Sweeps all enemies from her own front line. Awake, she locks on to one for each of Qun on her side.
class qyLvqiling_0 final : public qyBaseSkill {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Random_5); }
    void action(Cast& cast) override {
        if (cast.aim(); targetList.empty()) return;
        cast.move(getFormationRowFrontPos(hero->forceType, targetList.first()->getFormationIndex()),
                  FIGHT_CHARGE_TIME);
        cast.rise().at(7_f).strike();
        if (hero->isAwake()) cast.run([this] { lockOn(); });
        cast.rest().retreat().offerInCombosToo<qyLvqiling_3>([this] { return damageDealt > 0; }).finish();
    }
    double getDamageRatio(const qyHero&) override { return 0.3 * times(); }
    double getDamageAbs(const qyHero&) override { return getDamageAbsBase() * times(); }

    double times() const { return hero->isAwake() && sibling<qyLvqiling_3>() ? 1.5 : 1; }
    void lockOn() {
        const auto isOpen = [](const qyHero& enemy) {
            return !enemy.has(BUFF_TYPE_MISC_SUODING) && !enemy.is(EStatus::ImmuneDebuff);
        };
        for (const qyHero* ally : allies()) {
            qyHero* next = enemies().where(isOpen).first();
            if (next && ally->isCountryQun()) createBuff(*next, BUFF_TYPE_MISC_SUODING);
        }
    }
};

/// Heals by half of what it does to all enemies. Awake, she stuns the weakest.
class qyLvqiling_1 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_5);
        skillDurationTime = hero->getAnimDuration(sequenceName) + 15_f;
    }
    void action(Cast& cast) override {
        hurt_.clear();
        cast.aim()
            .opening()
            .rise()
            .at(25_f)
            .bombEffect(skillRecord->targetEffectId)
            .sound("audio/sound/bomb_2.mp3");
        cast.at(35_f).strike().run([this] {
            if (hurt_.empty()) return;
            cure(*hero, damageDealt / 2);
            if (hero->isAwake())
                createControlBuff(*hurt_.least(&qyHero::getHpPercent), BUFF_TYPE_CONTROL_HUNMI);
        });
        cast.rest().undark().retreat().finish();
    }
    void onHurt(const Hit& hit) override { hurt_.add(&hit.target); }

    HeroList hurt_;
};

/// May stun the weakest enemy.
class qyLvqiling_2 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Condition_MinHpPercent);
        damageRatio = 1.5;
    }
    void action(Cast& cast) override {
        cast.aim().rise().at(9_f).targetEffect().at(19_f).strike().rest().retreat().run([this] {
            auto* reward = sibling<qyLvqiling_4>();
            if (!hasKilled || !reward) return;
            reward->actionKillTarget();
            actFor(*this);
        });
        cast.finish();
    }
    void onHurt(const Hit& hit) override {
        if (isSucceedRate(500)) createControlBuff(hit.target, BUFF_TYPE_CONTROL_HUNMI);
    }
};

const bool added = qySkillSystem::add<qyLvqiling_0, qyLvqiling_1, qyLvqiling_2, qyLvqiling_3, qyLvqiling_4>(
    4021, "Lvqiling");

}  // namespace
