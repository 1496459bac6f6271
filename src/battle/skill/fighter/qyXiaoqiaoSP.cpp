#include "battle/buff/kind/MiscBuffs.h"
#include "battle/buff/kind/PropertyBuffs.h"
#include "battle/skill/Skills.h"

// XiaoqiaoSP spurs on the strongest of her side and calls back the fallen.

namespace {

/// Gives the strongest ally MP and one mighty turn.
class qyXiaoqiaoSP_2 final : public qyBaseSkill {
    void initMy() override { aimAt(ESideType::Self, ETargetType::Condition_MaxFV); }
    void action(Cast& cast) override {
        cast.aim().rise().at(25_f).targetEffect().each([this](qyHero& ally) {
            ally.addMpAndTell(30);
            createBuff(ally, BUFF_TYPE_PROPERTY_DAMAMGE_PHYSICMAGIC, 2, getDamageAbsBase(), 1);
            if (ally.isForceHero()) createBuff(ally, BUFF_TYPE_MISC_MENGJI);
        });
        cast.rest().finish();
    }
};

/// Heals and marks the weakest ally. The first of a battle is her second skill instead.
class qyXiaoqiaoSP_0 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Self, ETargetType::Condition_MinHpPercent);
        damageRatio = 0.5;
    }
    void action(Cast& cast) override {
        if (auto* second = sibling<qyXiaoqiaoSP_2>(); second && isFirstTime()) {
            second->actFor(*this);
            return;
        }
        cast.aim().rise().at(0.9_s).each([this](qyHero& ally) {
            cure(ally, cureValue(), skillRecord->targetEffectId);
            createBuff(ally, BUFF_TYPE_MISC_QINYIN, cureValue(), 0, 30);
        });
        cast.rest().finish();
    }
};

/// Calls a fallen ally back; with none, heals the weakest and gives everybody MP.
class qyXiaoqiaoSP_1 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Self, ETargetType::Condition_MinHpPercent);
        damageRatio = 0.7;
    }
    void action(Cast& cast) override {
        const HeroList fallen = selectTarget(ESideType::Self, ETargetType::Random_1_Died);
        const bool revives = !fallen.empty();
        revives ? cast.aim(fallen) : cast.aim();
        cast.opening().rise().at(34_f).each([this](qyHero& ally) {
            ally.resume();
            ally.resurrect(hero, cureValue());
        });
        cast.run([this, revives] {
            for (qyHero* ally : revives ? targetList : battle().getHeros(hero->forceType)) {
                ally->addMp(revives ? 50 : 20);
                effect(*ally, skillRecord->hitEffectId);
            }
        });
        cast.rest().undark().retreat().finish();
    }
};

/// She takes less damage, and a blow at her marks her and an ally.
class qyXiaoqiaoSP_3 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Self, ETargetType::Random_1_EXCLUDESELF);
        passiveTriggerType = EPassiveTriggerType::Beattacked;
        changesHit({EHitStep::Zhuling, 60}, EHitRole::Target,
                   [](double damage, Hit&) { return std::max(damage * 0.7, 1.0); });
    }
    void action(Cast& cast) override {
        targetList = selectTarget(sideType, targetType);
        cast.rise().each([this](qyHero& ally) { effect(ally, skillRecord->riseEffectId); });
        cast.at(10_f).each([this](qyHero& ally) { mark(ally); }).run([this] { mark(*hero); });
        cast.rest().retreat().finish();
    }
    void mark(qyHero& ally) { createBuff(ally, BUFF_TYPE_MISC_QINYIN, cureValue(), 0, 30); }
};

/// Her fall takes all the enemies' MP and marks her side, once in a battle. Who strikes her meanwhile
/// stiffens.
class qyXiaoqiaoSP_4 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_5);
        passiveTriggerType = EPassiveTriggerType::DeathAttack;
        damageRatio = 0.3;
    }
    void action(Cast& cast) override {
        if (triggered) return;
        hero->lastAttacker = nullptr;
        cast.aim()
            .rise()
            .bombEffect(skillRecord->targetEffectId)
            .at(10_f)
            .run([this] { drain(); })
            .rest()
            .finish();
        triggered = !targetList.empty();
    }
    void drain() {
        if (hero->lastAttacker) createBuff(*hero->lastAttacker, BUFF_TYPE_MISC_JIANGZHI);
        for (qyHero* enemy : targetList) {
            enemy->addMpAndTell(-enemy->curMp);
            effect(*enemy, skillRecord->hitEffectId);
        }
        for (qyHero* ally : allies()) {
            createBuff(*ally, BUFF_TYPE_MISC_QINYIN, cureValue(), 0, 30);
            effect(*ally, skillRecord->hitEffectId);
        }
    }
};

const bool added =
    qySkillSystem::add<qyXiaoqiaoSP_0, qyXiaoqiaoSP_1, qyXiaoqiaoSP_2, qyXiaoqiaoSP_3, qyXiaoqiaoSP_4>(
        3115, "XiaoqiaoSP");

}  // namespace
