#include "battle/buff/kind/ShieldBuffs.h"
#include "battle/skill/Skills.h"

// ZhaoyunSP leaps from enemy to enemy, once more for every country of the warriors at his side.

namespace {

/// Before each of his skills he grows stronger for good. It also counts his added blows.
class qyZhaoyunSP_3 final : public qyBaseSkill {
    void initMy() override { sequenceName = ANIMATION_SEQUENCE_SHOW; }
    void actionEx(Cast& cast) override {
        cast.rise({.effect = false}).at(16_f).run([this] {
            DamageModifier& damage = hero->damageOf(EAttackType::Physic);
            damage.ratio += 0.1;
            damage.abs += getDamageAbsBase();
            bubble(*hero, ECombatBubble::PhysicMagicDamageUp);
        });
        cast.sound("audio/sound/rise_normal.mp3").rest();
    }
};

/// One for each country among the other heroes of force on his side.
int getAddCount(const qyHero& hero) {
    if (!siblingOf<qyZhaoyunSP_3>(hero)) return 0;
    const HeroList allies = hero.battle.getLivedHeros(hero.forceType);
    using enum ECountryType;
    return static_cast<int>(std::ranges::count_if(std::array{Wei, Shu, Wu, Qun}, [&](ECountryType country) {
        return std::ranges::any_of(allies, [&](const qyHero* ally) {
            return ally != &hero && ally->isForceHero() && ally->getCountry() == country;
        });
    }));
}

/// With seven energy a storm of four blows on all enemies follows his skill.
class qyZhaoyunSP_4 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_5);
        sequenceName = ANIMATION_SEQUENCE_SKILL1;
        damageRatio = 1.2;
        damageSectionCount = 4;
    }
    void action(Cast& cast) override {
        if (!hero->energy.isFull()) return;
        cast.aim()
            .rise()
            .at(40_f)
            .bombEffect(skillRecord->targetEffectId)
            .sound("audio/sound/rise_normal.mp3");
        for (const BattleTime frame : {52_f, 59_f, 66_f, 73_f})
            cast.at(frame).run([this] { hero->energy.clearCount(); }).strike();
        cast.rest(33_f).finish();
    }
};

class LeapingAttack : public qyBaseSkill {
protected:
    /// To the next target, or to the last again when nobody is left.
    Cast& leap(Cast& cast) {
        cast.aimAnew([this] {
            const HeroList next = selectTarget(sideType, targetType, subTargetType);
            return next.empty() ? targetList : next;
        });
        return cast.charge({});
    }
};

/// Every hit gives him MP and energy; from the third blow on he strikes a whole column.
class qyZhaoyunSP_0 final : public LeapingAttack {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Default);
        damageRatio = 0.5;
        hero->energy.show(7);
    }
    void action(Cast& cast) override {
        subTargetType = ESubTargetType::All;
        cast.aim().weave<qyZhaoyunSP_3>();
        const int blows = isQteRedoing() ? 1 : 1 + getAddCount(*hero);
        for (int blow = 1; blow <= blows; ++blow) {
            if (blow == 3) cast.run([this] { subTargetType = ESubTargetType::Column; });
            leap(cast).rise().at(8_f).strike().rest().retreat();
        }
        cast.offer<qyZhaoyunSP_4>().finish();
    }
    void onHurt(const Hit&) override {
        hero->addMpAndTell(5);
        hero->energy.addCount();
    }
};

/// Three blows or more on anybody, each a tenth harder than the last.
class qyZhaoyunSP_1 final : public LeapingAttack {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_1);
        sequenceName = ANIMATION_SEQUENCE_SKILL2;
    }
    void action(Cast& cast) override {
        cast.aim().opening().weave<qyZhaoyunSP_3>();
        for (int blow = 0, blows = 3 + getAddCount(*hero); blow < blows; ++blow) {
            leap(cast).rise().sound("audio/sound/rise_normal.mp3").at(9_f);
            cast.run([this, blow] { growth_ = std::pow(1.1, blow); })
                .targetEffect()
                .strike()
                .rest()
                .retreat();
        }
        cast.undark().offer<qyZhaoyunSP_4>().finish();
    }
    double getDamageRatio(const qyHero&) override { return 0.75 * growth_; }
    double getDamageAbs(const qyHero&) override { return getDamageAbsBase() * growth_; }

    double growth_ = 1;
};

/// A shield that keeps debuffs off, too.
class qyZhaoyunSP_2 final : public qyBaseSkill {
    void initMy() override { sequenceName = ANIMATION_SEQUENCE_SKILL3; }
    void action(Cast& cast) override {
        cast.weave<qyZhaoyunSP_3>().rise().at(27_f).run([this] {
            createShield(*hero, BUFF_TYPE_SHIELD_ZHAOYUNSP, hero->physicAttack * 0.5 + getDamageAbsBase());
        });
        cast.sound("audio/sound/rise_normal.mp3").rest().retreat().offer<qyZhaoyunSP_4>().finish();
    }
};

const bool added =
    qySkillSystem::add<qyZhaoyunSP_0, qyZhaoyunSP_1, qyZhaoyunSP_2, qyZhaoyunSP_3, qyZhaoyunSP_4>(
        2102, "ZhaoyunSP");

}  // namespace
