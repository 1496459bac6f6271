#include "battle/buff/kind/ControlBuffs.h"
#include "battle/buff/kind/ShieldBuffs.h"
#include "battle/skill/Skills.h"
#include "battle/skill/qyBaseTroopSkills.h"
#include "battle/skill/qyBoostedSkill.h"

// Zhurong cripples her enemies and feeds on the crippled.

namespace {

/// Her normal attack is harder and may cripple.
class qyZhurong_3 final : public qyBaseHoning {};

/// An attack that hurt a cripple heals her by a fifth of its damage; awake she gains MP too.
class qyZhurong_4 final : public qyBaseSkill {
    void initMy() override { sequenceName = ANIMATION_SEQUENCE_SHOW; }
    void action(Cast& cast) override {
        cast.rise().at(10_f).run([this] {
            cure(*hero, srcSkill->damageDealt * 0.2 + getDamageAbsBase());
            if (hero->isAwake()) hero->addMpAndTell(20);
        });
        cast.rest().finish();
    }
};

/// Awake it is sure to cripple all who aren't of Shu.
class qyZhurong_0 final : public qyBoostedSkill<qyZhurong_3> {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Default); }
    void action(Cast& cast) override {
        hitCanfeiTarget_ = false;
        cast.aim().charge().rise().at(17_f).strike().rest().retreat();
        cast.offer<qyZhurong_4>([this] { return hitCanfeiTarget_; }).finish();
    }
    void onHurt(const Hit& hit) override {
        if (hit.target.is(EStatus::Canfei)) hitCanfeiTarget_ = true;
        if (isQteRedoing() || !sibling<qyZhurong_3>()) return;
        if (isSucceedRate(200) || (hero->isAwake() && !hit.target.isCountryShu()))
            createControlBuff(hit.target, BUFF_TYPE_CONTROL_CANFEI);
    }

    bool hitCanfeiTarget_ = false;
};

/// Shields herself, and awake an ally of Shu too.
class qyZhurong_1 final : public qyBaseSkill {
    void initMy() override { aimAt(ESideType::Self, ETargetType::Random_5); }
    void action(Cast& cast) override {
        targetList = hero->isAwake() ? selectTarget(sideType, targetType) : HeroList{};
        cast.opening().rise().at(44_f).run([this] {
            const double amount = hero->physicAttack * 3 + getDamageAbsBase();
            for (qyHero* ally : HeroList{anyOfShu(), hero})
                createShield(*ally, BUFF_TYPE_SHIELD_PHYSICMAGIC, amount);
        });
        cast.rest().retreat().undark().finish();
    }
    qyHero* anyOfShu() const {
        const HeroList ofShu =
            targetList.where([this](const qyHero& ally) { return &ally != hero && ally.isCountryShu(); });
        for (qyHero* ally : ofShu) {
            if (isSucceedRate(1000 / static_cast<double>(ofShu.size()))) return ally;
        }
        return ofShu.first();
    }
};

/// May stun every enemy; awake she is sure to stun the one of the greatest force.
class qyZhurong_2 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_5);
        damageRatio = 0.5;
    }
    void action(Cast& cast) override {
        hitCanfeiTarget_ = false;
        wounded_.clear();
        cast.aim().charge().rise().at(15_f).strike().run([this] {
            if (hero->isAwake() && !wounded_.empty())
                createControlBuff(*wounded_.most(&qyHero::force), BUFF_TYPE_CONTROL_HUNMI);
        });
        cast.rest().retreat().offer<qyZhurong_4>([this] { return hitCanfeiTarget_; }).finish();
    }
    void onHurt(const Hit& hit) override {
        if (isSucceedRate(200)) createControlBuff(hit.target, BUFF_TYPE_CONTROL_HUNMI);
        if (hit.target.is(EStatus::Canfei)) hitCanfeiTarget_ = true;
        wounded_.add(&hit.target);
    }

    bool hitCanfeiTarget_ = false;
    HeroList wounded_;
};

const bool added =
    qySkillSystem::add<qyZhurong_0, qyZhurong_1, qyZhurong_2, qyZhurong_3, qyZhurong_4>(2013, "Zhurong");

}  // namespace
