#include "battle/buff/kind/ControlBuffs.h"
#include "battle/buff/kind/MiscBuffs.h"
#include "battle/buff/kind/PropertyBuffs.h"
#include "battle/skill/Skills.h"

// JiaxuSP poisons whoever has most MP, avenges fallen allies and strikes the poisoned from the grave.

namespace {

bool isPoisoned(const qyHero& hero) { return hero.has(BUFF_TYPE_MISC_ZHONGDU); }

/// After an ally was killed, his next attack makes him stronger for good and his second skill follows it.
class qyJiaxuSP_3 final : public qyBaseSkill {
public:
    static void avengeAfter(const qyBaseSkill& attack) {
        auto* grudge = siblingOf<qyJiaxuSP_3>(*attack.hero);
        qyBaseSkill* revenge = attack.hero->skill(2);
        if (grudge && grudge->isDue_ && revenge && revenge->actFor(*attack.srcSkill)) grudge->isDue_ = false;
    }

private:
    void initMy() override {
        changesHit(EHitStep::Killed, EHitRole::TargetSide, [this](double damage, Hit&) {
            isDue_ = isFresh_ = true;
            return damage;
        });
    }
    void actionEx(Cast&) override {
        if (std::exchange(isFresh_, false))
            createBuff(*hero, BUFF_TYPE_PROPERTY_DAMAMGE_PHYSICMAGIC, 0.5, getDamageAbsBase(), 1000);
    }

    /// His second skill has still to follow.
    bool isDue_ = false;
    /// He isn't stronger for it yet.
    bool isFresh_ = false;
};

/// Poisons the enemy with most MP.
class qyJiaxuSP_0 final : public qyBaseSkill {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Condition_MaxMp); }
    void action(Cast& cast) override {
        cast.aim().weaveInCombosToo<qyJiaxuSP_3>().rise().at(9_f).volley().rest().finishMissile();
    }
    void onHurt(const Hit& hit) override { createBuff(hit.target, BUFF_TYPE_MISC_ZHONGDU); }
    void onStruck(const Hit&) override {
        if (isActioning()) qyJiaxuSP_3::avengeAfter(*this);
    }
};

/// Poisons the enemy with most MP, or silences it if it is poisoned already.
class qyJiaxuSP_1 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Condition_MaxMp);
        damageRatio = 3;
    }
    void action(Cast& cast) override {
        cast.aim().opening().weave<qyJiaxuSP_3>().rise().targetEffect().at(37_f).strike().rest().undark();
        cast.run([this] { qyJiaxuSP_3::avengeAfter(*this); }).finish();
    }
    void onHurt(const Hit& hit) override {
        if (isPoisoned(hit.target)) {
            createControlBuff(hit.target, BUFF_TYPE_CONTROL_CHENMO);
        } else {
            createBuff(hit.target, BUFF_TYPE_MISC_ZHONGDU);
        }
    }
};

/// Hits all enemies, and once more for each that is poisoned. If none is, all will be.
class qyJiaxuSP_2 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_5);
        damageRatio = 0.7;
    }
    void action(Cast& cast) override {
        cast.aim().weave<qyJiaxuSP_3>().rise().bombEffect(skillRecord->targetEffectId).at(25_f);
        zhongduCount_ = targetList.where(isPoisoned).size();
        for (std::size_t hits = 0; hits <= zhongduCount_; ++hits) cast.strike().wait(5_f);
        cast.rest().run([this] { qyJiaxuSP_3::avengeAfter(*this); }).finish();
    }
    void onHurt(const Hit& hit) override {
        if (zhongduCount_ == 0) createBuff(hit.target, BUFF_TYPE_MISC_ZHONGDU);
    }

    std::size_t zhongduCount_ = 0;
};

/// Dying, he shoots all who are poisoned; twice as hard those with more than 50 MP.
class qyJiaxuSP_4 final : public qyBaseSkill {
    void initMy() override { passiveTriggerType = EPassiveTriggerType::DeathAttack; }
    void action(Cast& cast) override {
        cast.aim(enemies().where(isPoisoned)).rise().at(9_f).volley().rest().finishMissile();
    }
    double getDamageRatio(const qyHero& target) override { return target.curMp > 50 ? 2 : 1; }
    double getDamageAbs(const qyHero& target) override { return getDamageAbsBase() * getDamageRatio(target); }
};

const bool added =
    qySkillSystem::add<qyJiaxuSP_0, qyJiaxuSP_1, qyJiaxuSP_2, qyJiaxuSP_3, qyJiaxuSP_4>(4118, "JiaxuSP");

}  // namespace
