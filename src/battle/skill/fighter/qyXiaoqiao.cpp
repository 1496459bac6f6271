#include "battle/buff/kind/ControlBuffs.h"
#include "battle/buff/kind/MiscBuffs.h"
#include "battle/buff/kind/PropertyBuffs.h"
#include "battle/skill/Skills.h"

// Xiaoqiao heals, and leaves her music on the healed: it heals them again when they are next hit.

namespace {

/// Heals and marks the weakest ally; awake, one more.
class qyXiaoqiao_0 final : public qyBaseSkill {
public:
    void mark(qyHero& ally) { createBuff(ally, BUFF_TYPE_MISC_QINYIN, cureValue(), 0, 30); }

private:
    void initMy() override {
        aimAt(ESideType::Self, ETargetType::Condition_MinHpPercent);
        damageRatio = 0.5;
    }
    void action(Cast& cast) override {
        cast.aim();
        if (hero->isAwake()) {
            targetList.add(selectTarget(ESideType::Self, ETargetType::Random_2)
                               .where([this](const qyHero& ally) { return !targetList.contains(&ally); })
                               .first());
        }
        cast.rise().at(10_f).each([this](qyHero& ally) {
            cure(ally, cureValue(), skillRecord->targetEffectId);
            mark(ally);
        });
        cast.rest().finish();
    }
};

/// Three chords for all enemies. The last may silence; awake, the first two silence who has most MP.
class qyXiaoqiao_1 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_5);
        sequenceName = ANIMATION_SEQUENCE_SKILL2;
        damageRatio = 0.7;
    }
    void action(Cast& cast) override {
        cast.aim().opening().rise();
        for (const BattleTime chord : {12_f, 31_f}) {
            cast.at(chord).run([this] {
                wounded_.clear();
                isLastChord_ = false;
            });
            cast.strike().run([this] {
                if (hero->isAwake() && !wounded_.empty())
                    createControlBuff(*wounded_.most(&qyHero::curMp), BUFF_TYPE_CONTROL_CHENMO);
            });
        }
        cast.at(43_f).run([this] { isLastChord_ = true; }).strike().rest().undark().retreat().finish();
    }
    void onHurt(const Hit& hit) override {
        wounded_.add(&hit.target);
        if (isLastChord_ && isSucceedRate(300)) createControlBuff(hit.target, BUFF_TYPE_CONTROL_CHENMO);
    }

    HeroList wounded_;
    bool isLastChord_ = false;
};

/// Heals and encourages the weakest ally; awake, she marks it too.
class qyXiaoqiao_2 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Self, ETargetType::Condition_MinHpPercent);
        sequenceName = ANIMATION_SEQUENCE_SKILL1;
        damageRatio = 0.7;
    }
    void action(Cast& cast) override {
        cast.aim().rise().at(13_f).each([this](qyHero& ally) {
            cure(ally, cureValue(), skillRecord->targetEffectId);
            ally.addMpAndTell(20);
            if (hero->isAwake()) sibling<qyXiaoqiao_0>()->mark(ally);
        });
        cast.rest().finish();
    }
};

/// A blow at her spurs her side on; awake, it weakens a physical attacker.
class qyXiaoqiao_3 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Self, ETargetType::Random_5);
        passiveTriggerType = EPassiveTriggerType::Beattacked;
        sequenceName = ANIMATION_SEQUENCE_SHOW;
        skillDurationTime = 25_f;
    }
    void action(Cast& cast) override {
        cast.aim().rise().run([this] {
            qyHero* attacker = hero->lastAttacker;
            if (hero->isAwake() && attacker && !attacker->isDie() && attacker->isPhysic())
                createBuff(*attacker, BUFF_TYPE_PROPERTY_DAMAMGE_PHYSICMAGIC, -0.3, 0, 2);
        });
        cast.each([this](qyHero& ally) {
            createBuff(ally, BUFF_TYPE_PROPERTY_DAMAMGE_PHYSICMAGIC, 0.1, getDamageAbsBase(), 1);
        });
        cast.rest().retreat().finish();
    }
};

/// Her fall heals her side and takes the enemies' MP, once in a battle.
class qyXiaoqiao_4 final : public qyBaseSkill {
    void initMy() override {
        passiveTriggerType = EPassiveTriggerType::DeathAttack;
        damageRatio = 0.2;
    }
    void action(Cast& cast) override {
        if (!isFirstTime()) return;
        cast.lastBreath().at(COMBAT_DEATHATTACK_HITFRAME).run([this] {
            for (qyHero* ally : allies()) {
                if (ally != hero) cure(*ally, cureValue());
            }
            for (qyHero* enemy : enemies()) enemy->addMpAndTell(-100);
        });
        cast.rest().finish();
    }
};

const bool added = qySkillSystem::add<qyXiaoqiao_0, qyXiaoqiao_1, qyXiaoqiao_2, qyXiaoqiao_3, qyXiaoqiao_4>(
    3015, "Xiaoqiao");

}  // namespace
