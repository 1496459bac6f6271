#include "battle/buff/kind/ControlBuffs.h"
#include "battle/buff/kind/MiscBuffs.h"
#include "battle/buff/kind/ShieldBuffs.h"
#include "battle/skill/Skills.h"

// Xingcai taunts and shields. Below half her hit points her blood is up: she takes less, hits critically and
// heals.

namespace {

/// Brings her blood up when it is time, and then heals her before every skill.
class qyXingcai_3 final : public qyBaseSkill {
    void initMy() override { sequenceName = ANIMATION_SEQUENCE_WIN; }
    void actionEx(Cast& cast) override {
        if (hero->getHpPercent() < 50) createBuff(*hero, BUFF_TYPE_MISC_XUESHA);
        if (!hero->has(BUFF_TYPE_MISC_XUESHA)) return;
        cast.rise({.effect = false})
            .at(0.5_s)
            .run([this] { cure(*hero, hero->physicAttack * 0.1 + getDamageAbsBase()); })
            .rest();
    }
};

/// With her blood up, the hits of her ultimate heal her.
class qyXingcai_4 final : public qyBaseSkill {
public:
    void drink(double damage) {
        if (!hero->has(BUFF_TYPE_MISC_XUESHA)) return;
        popupSkillBubble();
        hero->addHp(hero, (damage * 0.2 + getDamageAbsBase()) * (hero->isAwake() ? 1.5 : 1));
        view().cured(*hero, *hero);
    }
};

/// Taunts; awake, it cripples an enemy who had more MP than she.
class qyXingcai_0 final : public qyBaseSkill {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Random_1); }
    void action(Cast& cast) override {
        cast.aim().weave<qyXingcai_3>().charge().rise().at(19_f).run([this] {
            cripples_ = hero->isAwake() && hero->getMpPercent() < targetList.first()->getMpPercent();
        });
        cast.strike().rest().retreat().finish();
    }
    void onHurt(const Hit& hit) override {
        createControlBuff(hit.target, BUFF_TYPE_CONTROL_CHAOFENG);
        if (cripples_) createControlBuff(hit.target, BUFF_TYPE_CONTROL_CANFEI);
    }
    bool isMustViolent(const qyHero&) override { return hero->has(BUFF_TYPE_MISC_XUESHA); }

    bool cripples_ = false;
};

/// Four waves over all enemies, the stronger the more of her side live. Awake, it surely stuns one.
class qyXingcai_1 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_5);
        damageSectionCount = 4;
        skillDurationTime = std::max<BattleTime>(67_f, hero->getAnimDuration(sequenceName));
    }
    void action(Cast& cast) override {
        wounded_.clear();
        cast.aim().opening().weave<qyXingcai_3>().rise().at(17_f).run([this] {
            bombEffect(enemySide(), ahead(enemySide(), getCombatHeroPos(enemySide(), 5), 150),
                       skillRecord->targetEffectId);
        });
        cast.wait(0.5_s).undark();
        for (int wave = 1; wave <= damageSectionCount; ++wave) {
            cast.sound("audio/sound/bomb_2.mp3").wait(0.2_s).strike();
            if (wave == damageSectionCount && hero->isAwake()) cast.run([this] { stunOne(); });
            cast.wait(0.1_s);
        }
        cast.rest(56_f).retreat().finish();
    }
    void onHurt(const Hit& hit) override {
        if (isSucceedRate(75)) createControlBuff(hit.target, BUFF_TYPE_CONTROL_HUNMI);
        if (auto* thirst = sibling<qyXingcai_4>()) thirst->drink(hit.damage);
        wounded_.add(&hit.target);
    }
    void stunOne() {
        qyTargetHandler::randomTargetList(battle(), wounded_);
        const HeroList standing = wounded_.where([](const qyHero& enemy) { return !enemy.isDie(); });
        if (!standing.empty()) createControlBuff(*standing.first(), BUFF_TYPE_CONTROL_HUNMI);
    }
    int living() const { return battle().getLivedHeroCount(hero->forceType); }
    double getDamageRatio(const qyHero&) override { return 0.5 * living(); }
    double getDamageAbs(const qyHero&) override { return getDamageAbsBase() * living(); }
    bool isMustViolent(const qyHero&) override { return hero->has(BUFF_TYPE_MISC_XUESHA); }

    HeroList wounded_;
};

/// Shields her side; awake, the better for every unit of Shu.
class qyXingcai_2 final : public qyBaseSkill {
    void initMy() override { aimAt(ESideType::Self, ETargetType::Random_5); }
    void action(Cast& cast) override {
        cast.aim().weave<qyXingcai_3>().rise().at(32_f).targetEffect().each([this](qyHero& ally) {
            const int ofShu =
                hero->isAwake() ? battle().getLiveCountryCount(hero->forceType, ECountryType::Shu) : 0;
            createShield(ally, BUFF_TYPE_SHIELD_PHYSICMAGIC,
                         hero->maxHp * (0.07 + 0.03 * ofShu) + getDamageAbsBase());
        });
        cast.rest().retreat().finish();
    }
};

const bool added =
    qySkillSystem::add<qyXingcai_0, qyXingcai_1, qyXingcai_2, qyXingcai_3, qyXingcai_4>(2016, "Xingcai");

}  // namespace
