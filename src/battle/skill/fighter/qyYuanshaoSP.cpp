#include "battle/buff/kind/ControlBuffs.h"
#include "battle/buff/kind/MiscBuffs.h"
#include "battle/buff/kind/PropertyBuffs.h"
#include "battle/skill/qyBoostedSkill.h"

// YuanshaoSP marks whom he wounds, lives on the marked, and goes on for as long as he kills.

namespace {

/// Hits on the marked heal him, and kills make him stronger.
class qyYuanshaoSP_3 final : public qyBaseSkill {};

/// He is harder on the badly wounded; badly wounded himself, he exhausts whom he hits.
class qyYuanshaoSP_4 final : public qyBaseSkill {
    void initMy() override { damageRatio = 0.3; }
};

class qyYuanshaoSPBlow : public qyBoostedSkill<qyYuanshaoSP_4> {
protected:
    void onHurt(const Hit& hit) override {
        profit(hit);
        createBuff(hit.target, BUFF_TYPE_MISC_YISUN);
    }
    void profit(const Hit& hit) {
        if (booster() && isAtLowEbb(*hero)) createBuff(hit.target, BUFF_TYPE_CONTROL_LIJIE);
        const auto* third = sibling<qyYuanshaoSP_3>();
        if (!third) return;
        if (hit.target.has(BUFF_TYPE_MISC_YISUN)) hero->cure(hero, hit.damage * 0.2);
        if (hit.killed)
            createBuff(*hero, BUFF_TYPE_PROPERTY_DAMAMGE_PHYSICMAGIC, 1, third->getDamageAbsBase(), 1);
    }

private:
    static bool isAtLowEbb(const qyHero& unit) { return unit.getHpPercent() < 30; }
    bool isBoosted(const qyHero& target) override { return isAtLowEbb(target); }
};

/// A missile.
class qyYuanshaoSP_0 final : public qyYuanshaoSPBlow {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Default); }
    void action(Cast& cast) override { cast.aim().rise().at(0.9_s).volley().rest().finishMissile(); }
};

/// Four showers on everybody and one more for each kill; then the healthiest enemy is exhausted.
class qyYuanshaoSP_1 final : public qyYuanshaoSPBlow {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_5);
        damageRatio = 0.25;
    }
    void action(Cast& cast) override {
        killCount_ = 0;
        isEncore_ = false;
        cast.aim().opening().rise().bombEffect(skillRecord->targetEffectId);
        for (const BattleTime shower : {58_f, 68_f, 78_f, 88_f}) cast.at(shower).strike();
        cast.rest().offer([this](Cast& again) { actionAgain(again); });
    }
    void actionAgain(Cast& cast) {
        isEncore_ = true;
        for (int shower = 0; shower < killCount_; ++shower) cast.wait(10_f).strike();
        cast.undark().run([this] {
            if (qyHero* healthiest = enemies().most(&qyHero::getHpPercent))
                createBuff(*healthiest, BUFF_TYPE_CONTROL_LIJIE);
        });
        cast.finish();
    }
    void onHurt(const Hit& hit) override {
        if (hit.killed) ++killCount_;
        if (!isEncore_) return qyYuanshaoSPBlow::onHurt(hit);
        effect(hit.target, skillRecord->riseAttackEffectId);
        profit(hit);
    }

    int killCount_ = 0;
    bool isEncore_ = false;
};

/// Two hits, three on the marked. After a kill he does it again, at the weakest enemy.
class qyYuanshaoSP_2 final : public qyYuanshaoSPBlow {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Default);
        skillDurationTime = hero->getAnimDuration(sequenceName) + 5_f;
    }
    void action(Cast& cast) override { barrage(cast.aim()); }
    void barrage(Cast& cast) {
        if (targetList.empty()) return;
        cast.rise().at(0.9_s).targetEffect().strike().wait(5_f).targetEffect().strike();
        if (targetList.first()->has(BUFF_TYPE_MISC_YISUN)) cast.wait(5_f).targetEffect().strike();
        cast.rest(0.9_s).retreat().offer([this](Cast& again) {
            if (std::exchange(hasKilled, false))
                barrage(again.aim(selectTarget(ESideType::Enemy, ETargetType::Condition_MinHpPercent)));
        });
        cast.finish();
    }
};

const bool added =
    qySkillSystem::add<qyYuanshaoSP_0, qyYuanshaoSP_1, qyYuanshaoSP_2, qyYuanshaoSP_3, qyYuanshaoSP_4>(
        4112, "YuanshaoSP");

}  // namespace
