#include "battle/buff/kind/ControlBuffs.h"
#include "battle/skill/Skills.h"

// Lusu keeps the enemy's MP down and his own side's up.

namespace {

/// Before his skills, with half his MP, he feeds the ally with least. Awake, also the shielded scholars.
class qyLusu_4 final : public qyBaseSkill {
    void initMy() override {
        sequenceName = ANIMATION_SEQUENCE_SHOW;
        damageRatio = 0.1;
    }
    void actionEx(Cast& cast) override {
        if (!hasMpToSpare() && !hero->isAwake()) return;
        cast.rise().at(0.5_s).run([this] {
            if (hasMpToSpare()) feedTheHungriest();
            if (hero->isAwake()) feedTheShielded();
        });
        cast.rest();
    }

    bool hasMpToSpare() const { return hero->getMpPercent() >= 50; }
    void feedTheHungriest() {
        for (qyHero* ally : selectTarget(ESideType::Self, ETargetType::Condition_MinMp)) {
            cure(*ally, cureValue());
            feed(*ally, 30);
        }
    }
    void feedTheShielded() {
        for (qyHero* ally : allies()) {
            if (ally->isIntelligenceHero() && buffs().heroHasShield(*ally)) feed(*ally, 20);
        }
    }
    void feed(qyHero& ally, double mp) {
        ally.addMp(mp);
        bubble(ally, ECombatBubble::MpUp, 10_f);
    }
};

/// After his skills he recovers a little; twice as much when he is awake and wounded.
class qyLusu_3 final : public qyBaseSkill {
    void initMy() override {
        sequenceName = ANIMATION_SEQUENCE_SKILL4;
        damageRatio = 0.05;
    }
    void actionEx(Cast& cast) override {
        cast.rise().at(0.5_s).run([this] {
            const double times = hero->isAwake() && hero->getHpPercent() < 50 ? 2 : 1;
            hero->addMpAndTell(10 * times);
            cure(*hero, cureValue() * times);
        });
        cast.rest();
    }
};

/// May silence the enemy with most MP; awake, a taunted one for sure.
class qyLusu_0 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Condition_MaxMp);
        damageRatio = 0.7;
    }
    void action(Cast& cast) override {
        cast.aim().weave<qyLusu_4>().rise().at(28_f).strike().rest().weave<qyLusu_3>().finish();
    }
    void onHurt(const Hit& hit) override {
        if (isSucceedRate(200)) {
            createControlBuff(hit.target, BUFF_TYPE_CONTROL_CHENMO);
            effect(hit.target, skillRecord->targetEffectId);
        }
        if (hero->isAwake() && hit.target.isChaofeng())
            createControlBuff(hit.target, BUFF_TYPE_CONTROL_CHENMO);
    }
};

/// Strikes the enemy with most MP, then heals the weakest ally.
class qyLusu_1 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Condition_MaxMp);
        damageRatio = 1.5;
        skillDurationTime = hero->getAnimDuration(sequenceName) + 10_f;
    }
    void action(Cast& cast) override {
        cast.aim().opening().weave<qyLusu_4>().rise().at(28_f).targetEffect().at(33_f).aimAnew().strike();
        cast.at(40_f).aimAnew([this] { return selectAllies(ETargetType::Condition_MinHpPercent); });
        cast.each([this](qyHero& ally) {
            ally.resume();
            cure(ally, cureValue(), skillRecord->targetEffectId);
        });
        cast.rest().weave<qyLusu_3>().undark().finish();
    }
};

/// Burns 30 MP of any enemy; awake, of the one with most.
class qyLusu_2 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, hero->isAwake() ? ETargetType::Condition_MaxMp : ETargetType::Random_1);
        damageRatio = 1.5;
    }
    void action(Cast& cast) override {
        cast.aim().weave<qyLusu_4>().rise().at(17_f).groundEffect(getCombatHeroPos(hero->forceType, 5));
        cast.at(22_f).strike().rest().weave<qyLusu_3>().finish();
    }
    void onHurt(const Hit& hit) override {
        hit.target.addMp(-30);
        bubble(hit.target, ECombatBubble::MpDown, 10_f);
    }
};

const bool added = qySkillSystem::add<qyLusu_0, qyLusu_1, qyLusu_2, qyLusu_3, qyLusu_4>(3013, "Lusu");

}  // namespace
