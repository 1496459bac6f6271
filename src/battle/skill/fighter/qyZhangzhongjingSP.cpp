#include "battle/buff/kind/MiscBuffs.h"
#include "battle/buff/kind/PropertyBuffs.h"
#include "battle/buff/kind/ShieldBuffs.h"
#include "battle/skill/Skills.h"

// ZhangzhongjingSP does nothing but heal. Five heals fill his energy, with which he calls a fallen ally back.

namespace {

/// With full energy his next skill first revives an ally, whom nothing can hurt for a turn.
class qyZhangzhongjingSP_3 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Self, ETargetType::Random_1_Died);
        hero->energy.show(5);
    }
    void actionEx(Cast& cast) override {
        if (!hero->energy.isFull()) return;
        cast.aim().rise().run([this] { hero->energy.clearCount(); }).at(13_f).each([this](qyHero& ally) {
            ally.resurrect(hero, cureValue());
            createWudiImmuneShield(ally, 1);
        });
        cast.rest();
    }
};

/// When he heals others he may heal and guard himself as well.
class qyZhangzhongjingSP_4 final : public qyBaseSkill {
    void actionEx(Cast& cast) override {
        cast.run([this] {
            if (!isSucceedRate(300)) return;
            popupSkillBubble();
            hero->cure(hero, cureValue());
            createBuff(*hero, BUFF_TYPE_SHIELD_ROUNDREDUCE, 0.5, getDamageAbsBase(), 2);
        });
    }
};

class Treatment : public qyBaseSkill {
protected:
    void treat(qyHero& ally) {
        cure(ally, cureValue(), skillRecord->targetEffectId);
        hero->energy.addCount();
    }
};

/// Heals the weakest ally, with a boon for its kind.
class qyZhangzhongjingSP_0 final : public Treatment {
    void initMy() override { aimAt(ESideType::Self, ETargetType::Condition_MinHpPercent); }
    void action(Cast& cast) override {
        cast.aim().weave<qyZhangzhongjingSP_3>().rise().at(1_s).each([this](qyHero& ally) {
            treat(ally);
            if (ally.isForceHero()) createBuff(ally, BUFF_TYPE_MISC_QINGXING);
            if (ally.isIntelligenceHero())
                createBuff(ally, BUFF_TYPE_PROPERTY_HP_UP, 0.2 * cureValue(), 0, 3);
            if (ally.isTiliHero()) createBuff(ally, BUFF_TYPE_SHIELD_ROUNDREDUCE, 0.5, getDamageAbsBase(), 2);
        });
        cast.weave<qyZhangzhongjingSP_4>().rest().finish();
    }
};

/// Heals all allies; he and the weakest of the others will shake off their next stun.
class qyZhangzhongjingSP_1 final : public Treatment {
    void initMy() override { aimAt(ESideType::Self, ETargetType::Random_5); }
    void action(Cast& cast) override {
        cast.aim();
        std::ranges::stable_sort(targetList, {}, &qyHero::getHpPercent);
        cast.weave<qyZhangzhongjingSP_3>()
            .opening()
            .rise()
            .at(42_f)
            .each([this](qyHero& ally) { treat(ally); })
            .run([this] {
                qyHero* weakest =
                    targetList.where([this](const qyHero& ally) { return &ally != hero; }).first();
                for (qyHero* ally : HeroList{weakest, hero}) createBuff(*ally, BUFF_TYPE_MISC_QINGXING);
            });
        cast.weave<qyZhangzhongjingSP_4>().rest().undark().finish();
    }
};

/// Heals the weakest ally twice as much. One that he frees of debuffs steals MP with its hits.
class qyZhangzhongjingSP_2 final : public Treatment {
    void initMy() override {
        aimAt(ESideType::Self, ETargetType::Condition_MinHpPercent);
        damageRatio = 2;
    }
    void action(Cast& cast) override {
        cast.aim().weave<qyZhangzhongjingSP_3>().rise().at(17_f).each([this](qyHero& ally) {
            if (buffs().heroHasDebuffThisRound(ally)) {
                buffs().removeHeroAllDebuff(ally);
                createBuff(ally, BUFF_TYPE_MISC_KANPO);
            }
            treat(ally);
        });
        cast.weave<qyZhangzhongjingSP_4>().rest().finish();
    }
};

const bool added = qySkillSystem::add<qyZhangzhongjingSP_0, qyZhangzhongjingSP_1, qyZhangzhongjingSP_2,
                                      qyZhangzhongjingSP_3, qyZhangzhongjingSP_4>(4109, "ZhangzhongjingSP");

}  // namespace
