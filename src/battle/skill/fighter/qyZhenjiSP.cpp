#include "battle/buff/kind/PropertyBuffs.h"
#include "battle/buff/kind/ShieldBuffs.h"
#include "battle/skill/Skills.h"
#include "battle/skill/qyBoostedSkill.h"

// ZhenjiSP heals her whole side, best where Wei leads it; what the unhurt don't need becomes their shield.

namespace {

/// A heal on the unhurt shields them and makes them stronger.
class qyZhenjiSP_3 final : public qyBaseSkill {
public:
    void beforeHeal(qyHero& ally, double amount) {
        if (ally.getHpPercent() <= 99 || amount <= 0) return;
        popupSkillBubble();
        createBuff(ally, BUFF_TYPE_PROPERTY_DAMAMGE_PHYSICMAGIC, 0.2, getDamageAbsBase(), 1);
        sound("audio/sound/skill_buff1.mp3");
        createShield(ally, BUFF_TYPE_SHIELD_PHYSICMAGIC, amount);
    }
};

/// While Wei outnumbers each other country on her side her heals are stronger, and her normal one comes
/// twice.
class qyZhenjiSP_4 final : public qyBaseSkill {
public:
    bool canTrigger() const {
        using enum ECountryType;
        const auto count = [this](ECountryType country) {
            return battle().getLiveCountryCount(hero->forceType, country);
        };
        return count(Wei) > std::max({count(Shu), count(Wu), count(Qun)});
    }

private:
    void initMy() override { damageRatio = 0.5; }
    void actionEx(Cast& cast) override {
        if (canTrigger()) cast.rise().rest(12_f);
    }
};

class Healing : public qyBoostedSkill<qyZhenjiSP_4> {
public:
    Healing() { aimAt(ESideType::Self, ETargetType::Random_5); }

protected:
    void heal(qyHero& ally, HpShow show = {}) {
        const double amount = cureValue();
        if (auto* overflow = sibling<qyZhenjiSP_3>()) overflow->beforeHeal(ally, amount);
        ally.cure(hero, amount, show);
        effect(ally, skillRecord->targetEffectId);
    }
    bool isBoosted(const qyHero&) override { return booster() && sibling<qyZhenjiSP_4>()->canTrigger(); }
};

/// Heals all allies and guards one of them.
class qyZhenjiSP_0 final : public Healing {
    void initMy() override {
        sequenceName = ANIMATION_SEQUENCE_SKILL2;
        damageRatio = 1.5;
    }
    void action(Cast& cast) override {
        dance(cast.aim().weave<qyZhenjiSP_4>());
        if (!isQteRedoing() && isBoosted(*hero)) dance(cast);
        cast.finish();
    }
    void dance(Cast& cast) {
        cast.rise().at(13_f).each([this](qyHero& ally) { heal(ally); }).run([this] {
            for (qyHero* ally : selectTarget(sideType, ETargetType::Random_1))
                createBuff(*ally, BUFF_TYPE_SHIELD_ROUNDREDUCE, 0.5, 0, 2);
        });
        cast.rest();
    }
};

/// Heals and cleanses all allies; everybody gains MP for each one cleansed.
class qyZhenjiSP_1 final : public Healing {
    void action(Cast& cast) override {
        addMpValue_ = 0;
        cast.aim().opening().weave<qyZhenjiSP_4>().rise().at(13_f).each([this](qyHero& ally) {
            ally.resume();
            heal(ally, {.bubbles = 7, .interval = 20_f});
            if (!buffs().heroHasDebuffThisRound(ally)) return;
            buffs().removeHeroAllDebuff(ally);
            addMpValue_ += 10;
        });
        cast.sound("audio/sound/cure.mp3").at(33_f).each([this](qyHero& ally) {
            if (addMpValue_ > 0) ally.addMpAndTell(addMpValue_);
        });
        cast.rest().settle(ECastEnd::NoMissile).wait(1_s).undark();
        cast.wait(FIGHT_NORMAL_WAIT_TIME).run([this] { endCast(); });
    }

    double addMpValue_ = 0;
};

/// Takes half the MP of the enemy who has most.
class qyZhenjiSP_2 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Condition_MaxMp);
        sequenceName = ANIMATION_SEQUENCE_PHYATTACK;
        damageRatio = 2;
    }
    void action(Cast& cast) override {
        cast.aim().rise().at(12_f).targetEffect().at(18_f).strike().rest().finish();
    }
    void onHurt(const Hit& hit) override { stealMp(hit.target, hit.target.curMp / 2); }
};

const bool added = qySkillSystem::add<qyZhenjiSP_0, qyZhenjiSP_1, qyZhenjiSP_2, qyZhenjiSP_3, qyZhenjiSP_4>(
    1102, "ZhenjiSP");

}  // namespace
