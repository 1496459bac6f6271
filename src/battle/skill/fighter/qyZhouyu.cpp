#include "battle/buff/kind/ControlBuffs.h"
#include "battle/buff/kind/PropertyBuffs.h"
#include "battle/skill/Manoeuvres.h"
#include "battle/skill/Skills.h"

// Zhouyu heals himself before every skill, and follows each with a strike that may stun.

namespace {

/// Heals him and strengthens his magic for the turn.
class qyZhouyu_3 final : public qyBaseSkill {
    void initMy() override { damageRatio = 0.5; }
    void actionEx(Cast& cast) override {
        cast.rise().at(16_f).run([this] {
            cure(*hero, cureValue(), skillRecord->targetEffectId);
            createBuff(*hero, BUFF_TYPE_PROPERTY_DAMAMGE_MAGIC, 0.2, 0, 1);
        });
        cast.rest();
    }
};

/// A strike on anybody, which may stun.
class qyZhouyu_4 final : public qyBaseSkill {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Random_1); }
    void action(Cast& cast) override {
        if (selectTarget(sideType, targetType).empty()) return;
        cast.rise().at(16_f).aimAnew().strike().rest().retreat().finish();
    }
    void onHurt(const Hit& hit) override {
        if (isSucceedRate(500)) createControlBuff(hit.target, BUFF_TYPE_CONTROL_HUNMI);
    }
};

/// Pierces a row from front to back, critically for the taunted.
class qyZhouyu_0 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Default, ESubTargetType::Row);
        damageRatio = 0.5;
    }
    void action(Cast& cast) override {
        cast.aim().weave<qyZhouyu_3>();
        if (targetList.empty()) return;
        cast.move(getFormationRowFrontPos(hero->forceType, targetList.first()->getFormationIndex()),
                  FIGHT_CHARGE_TIME);
        cast.rise().at(9_f).effect(skillRecord->flyEffectId);
        sweepColumns(cast.at(11_f), *this, 3_f);
        cast.rest().retreat().offer<qyZhouyu_4>().finish();
    }
    bool isMustViolent(const qyHero& target) override { return target.isChaofeng(); }
};

/// Four waves of fire on all enemies; the first that hurts one may stun it.
class qyZhouyu_1 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_5);
        damageRatio = 0.8;
        damageSectionCount = 4;
    }
    void action(Cast& cast) override {
        burnt_.clear();
        cast.aim().opening().weave<qyZhouyu_3>().rise().bombEffect(skillRecord->targetEffectId);
        cast.at(40_f).strike().at(47_f).strike().at(53_f).strike().at(62_f).strike();
        cast.undark().rest().retreat().offer<qyZhouyu_4>().finish();
    }
    void onHurt(const Hit& hit) override {
        if (burnt_.contains(&hit.target)) return;
        burnt_.add(&hit.target);
        if (isSucceedRate(500)) createControlBuff(hit.target, BUFF_TYPE_CONTROL_HUNMI);
    }

    HeroList burnt_;
};

/// Takes all the MP of the enemy who has most.
class qyZhouyu_2 final : public qyBaseSkill {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Condition_MaxMp); }
    void action(Cast& cast) override {
        cast.aim().weave<qyZhouyu_3>().charge().rise().each([this](const qyHero& target) {
            bombEffect(target.forceType, target.getFixPosition(), skillRecord->targetEffectId);
        });
        cast.at(8_f).strike().rest().retreat().offer<qyZhouyu_4>().finish();
    }
    void onHurt(const Hit& hit) override {
        if (hit.target.curMp > 1) stealMp(hit.target, hit.target.curMp);
    }
};

const bool added =
    qySkillSystem::add<qyZhouyu_0, qyZhouyu_1, qyZhouyu_2, qyZhouyu_3, qyZhouyu_4>(3008, "Zhouyu");

}  // namespace
