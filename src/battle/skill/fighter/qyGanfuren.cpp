#include "battle/buff/kind/ShieldBuffs.h"
#include "battle/skill/qyBoostedSkill.h"

// Ganfuren heals the weakest of her side, and somebody more whenever her own MP is low.

namespace {

/// At 20 MP or less every cast ends with a small heal for anybody.
class qyGanfuren_3 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Self, ETargetType::Random_1);
        sequenceName = ANIMATION_SEQUENCE_SKILL2;
        damageRatio = hero->isAwake() ? 0.4 : 0.1;
    }
    void actionEx(Cast& cast) override {
        if (hero->curMp > 20) return;
        cast.rise().effect(2003).at(10_f).run([this] {
            for (qyHero* ally : selectTarget(sideType, targetType)) ally->cure(hero, cureValue());
        });
        cast.rest();
    }
};

/// Her heals are stronger and give MP.
class qyGanfuren_4 final : public qyBaseNamedPassive {
    void initMy() override { damageRatio = 0.05; }
};

/// What her two heals have in common.
class qyGanfurenHeal : public qyBoostedSkill<qyGanfuren_4> {
protected:
    void heal(qyHero& ally) {
        cure(ally, cureValue());
        if (!booster()) return;
        ally.addMp(hero->isAwake() && ally.isCountryShu() ? 20 : 10);
        if (!ally.is(EStatus::Canfei)) bubble(ally, ECombatBubble::MpUp, 0.3_s);
    }
};

/// Awake, her shot takes MP from the crippled.
class qyGanfuren_0 final : public qyBaseSkill {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Default); }
    void action(Cast& cast) override {
        cast.aim().rise().at(12_f).volley().rest().weave<qyGanfuren_3>();
        cast.finishMissile(ECastEnd::StepsAndFirstMissile);
    }
    void onHurt(const Hit& hit) override {
        if (hero->isAwake() && hit.target.is(EStatus::Canfei)) hit.target.addMpAndTell(-10);
    }
};

/// Heals the two or three weakest.
class qyGanfuren_1 final : public qyGanfurenHeal {
    void initMy() override {
        aimAt(ESideType::Self, ETargetType::Random_1);
        damageRatio = 0.5;
    }
    void action(Cast& cast) override {
        cast.aim(weakest(isSucceedRate(500) ? 2 : 3)).opening().rise().at(25_f).each([this](qyHero& ally) {
            ally.resume();
            heal(ally);
        });
        cast.rest().undark().retreat().weave<qyGanfuren_3>().finish();
    }
    HeroList weakest(std::size_t count) const {
        HeroList all = allies();
        std::ranges::stable_sort(all, {}, &qyHero::getHpPercent);
        HeroList chosen;
        for (std::size_t i = 0; i < std::min(count, all.size()); ++i) chosen.add(all[i]);
        return chosen;
    }
};

/// Heals the weakest; awake, she shields him too.
class qyGanfuren_2 final : public qyGanfurenHeal {
    void initMy() override { aimAt(ESideType::Self, ETargetType::Condition_MinHpPercent); }
    void action(Cast& cast) override {
        cast.aim().rise().at(10_f).each([this](qyHero& ally) {
            heal(ally);
            if (hero->isAwake()) createBuff(ally, BUFF_TYPE_SHIELD_ROUNDREDUCE, 0.5, getDamageAbs(ally), 2);
        });
        cast.rest().weave<qyGanfuren_3>().finish();
    }
};

const bool added = qySkillSystem::add<qyGanfuren_0, qyGanfuren_1, qyGanfuren_2, qyGanfuren_3, qyGanfuren_4>(
    2008, "Ganfuren");

}  // namespace
