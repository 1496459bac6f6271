#include "battle/buff/kind/PropertyBuffs.h"
#include "battle/skill/Skills.h"

// Zhenji heals, revives and gives MP, even with her last breath.

namespace {

/// Before each of her skills an ally gains magic and MP.
class qyZhenji_4 final : public qyBaseSkill {
    void initMy() override { aimAt(ESideType::Self, ETargetType::Random_1); }
    void actionEx(Cast& cast) override {
        cast.aim().rise().at(7_f).each([this](qyHero& ally) {
            createBuff(ally, BUFF_TYPE_PROPERTY_DAMAMGE_MAGIC, 0.3, getDamageAbsBase(), 1);
        });
        cast.sound("audio/sound/skill_buff1.mp3")
            .at(26_f)
            .each([](qyHero& ally) { ally.addMpAndTell(20); })
            .rest();
    }
};

/// A fifth of her damage heals the weakest ally.
class qyZhenji_0 final : public qyBaseSkill {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Default); }
    void action(Cast& cast) override {
        cast.aim().weave<qyZhenji_4>().rise().at(15_f).targetEffect().at(21_f).strike().run([this] {
            if (isQteRedoing() || damageDealt <= 0) return;
            for (qyHero* ally : selectAllies(ETargetType::Condition_MinHpPercent))
                cure(*ally, 0.2 * damageDealt, 10130021);
        });
        cast.rest().finish();
    }
};

/// Revives a fallen ally, then heals and cleanses the others.
class qyZhenji_1 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Self, ETargetType::Random_5);
        damageRatio = 0.75;
    }
    void action(Cast& cast) override {
        cast.aim().opening().weave<qyZhenji_4>().rise().at(13_f).run([this] {
            for (qyHero* fallen : selectTarget(sideType, ETargetType::Random_1_Died))
                resurrect(*fallen, cureValue(), skillRecord->targetEffectId);
        });
        cast.sound("audio/sound/cure.mp3").at(33_f).targetEffect().each([this](qyHero& ally) {
            ally.resume();
            ally.cure(hero, cureValue(), {.bubbles = 7, .interval = 20_f});
            buffs().removeHeroAllDebuff(ally);
        });
        cast.sound("audio/sound/cure.mp3").rest().settle(ECastEnd::NoMissile).wait(1_s).undark();
        cast.wait(FIGHT_NORMAL_WAIT_TIME).run([this] { endCast(); });
    }
};

/// Heals all allies and gives them MP.
class qyZhenji_2 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Self, ETargetType::Random_5);
        damageRatio = 0.35;
    }
    void action(Cast& cast) override {
        cast.aim().weave<qyZhenji_4>().rise().at(15_f).each([this](qyHero& ally) {
            cure(ally, cureValue(), skillRecord->targetEffectId);
            ally.addMpAndTell(10);
        });
        cast.rest().finish();
    }
};

/// Whenever she is killed she heals the weakest ally and fills its MP.
class qyZhenji_3 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Self, ETargetType::Condition_MinHpPercent);
        passiveTriggerType = EPassiveTriggerType::DeathAttack;
        damageRatio = 0.5;
    }
    void action(Cast& cast) override {
        cast.aim().lastBreath().at(COMBAT_DEATHATTACK_HITFRAME).each([this](qyHero& ally) {
            ally.cure(hero, cureValue());
            effect(ally, skillRecord->targetEffectId, 5_f);
            ally.addMpAndTell(100);
        });
        cast.rest().retreat().finish();
    }
};

const bool added =
    qySkillSystem::add<qyZhenji_0, qyZhenji_1, qyZhenji_2, qyZhenji_3, qyZhenji_4>(1013, "Zhenji");

}  // namespace
