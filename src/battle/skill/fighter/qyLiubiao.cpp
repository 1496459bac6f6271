#include "battle/buff/kind/ShieldBuffs.h"
#include "battle/skill/Skills.h"
#include "battle/skill/qyBoostedSkill.h"

// Liubiao heals, and best when his side is outnumbered.

namespace {

/// Adds to his heals while his side is outnumbered.
class qyLiubiao_3 final : public qyBaseNamedPassive {};

/// Adds to his second skill, which may heal another ally as well.
class qyLiubiao_4 final : public qyBaseNamedPassive {
    void action(Cast&) override { popupSkillBubble(sibling<qyLiubiao_3>() ? 1_s : 0_s); }
};

/// A spell on the enemy before him; awake, it burns MP even if it misses.
class qyLiubiao_0 final : public qyBaseSkill {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Default); }
    void action(Cast& cast) override {
        cast.aim().rise().at(14_f).targetEffect();
        if (hero->isAwake() && !isQteRedoing()) cast.each([](qyHero& target) { target.addMpAndTell(-10); });
        cast.at(19_f).strike().rest().retreat().finish();
    }
};

/// A heal that gains while his side is outnumbered.
class LiubiaoHeal : public qyBoostedSkill<qyLiubiao_3> {
    bool isBoosted(const qyHero&) override { return allies().size() < enemies().size(); }
};

/// Cleanses and heals his whole side; awake, he gives it MP.
class qyLiubiao_1 final : public LiubiaoHeal {
    void initMy() override {
        aimAt(ESideType::Self, ETargetType::Random_5);
        damageRatio = 0.5;
    }
    void action(Cast& cast) override {
        cast.aim().opening().rise().at(27_f).targetEffect().each([this](qyHero& ally) {
            buffs().removeHeroAllDebuff(ally);
            ally.cure(hero, cureValue(), {.delay = 7_f});
            if (hero->isAwake()) ally.addMpAndTell(20);
        });
        cast.rest().undark().finish();
    }
};

/// Heals the weakest ally, and maybe the next. Awake, he guards the first if it is of Qun.
class qyLiubiao_2 final : public LiubiaoHeal {
    void initMy() override { aimAt(ESideType::Self, ETargetType::Condition_MinHpPercent); }
    void action(Cast& cast) override {
        if (cast.aim(); targetList.empty()) return;
        cast.rise().at(10_f).each([this](qyHero& ally) {
            tend(ally);
            if (hero->isAwake() && ally.isCountryQun())
                createBuff(ally, BUFF_TYPE_SHIELD_ROUNDREDUCE, 0.5, getDamageAbs(ally), 2);
        });
        if (sibling<qyLiubiao_4>() && (hero->isAwake() || isSucceedRate(500)))
            cast.at(15_f).run([this] { tend(nextWeakest()); });
        cast.rest().finish();
    }

    double getDamageRatio(const qyHero& ally) override {
        const auto* more = sibling<qyLiubiao_4>();
        return LiubiaoHeal::getDamageRatio(ally) + (more ? more->damageRatio : 0);
    }
    double getDamageAbs(const qyHero& ally) override {
        const auto* more = sibling<qyLiubiao_4>();
        return LiubiaoHeal::getDamageAbs(ally) + (more ? more->getDamageAbsBase() : 0);
    }

    void tend(qyHero& ally) { cure(ally, cureValue(), skillRecord->targetEffectId); }
    qyHero& nextWeakest() const {
        const HeroList others =
            allies().where([this](const qyHero& ally) { return !targetList.contains(&ally); });
        return others.empty() ? *targetList.first() : *others.least(&qyHero::getHpPercent);
    }
};

const bool added =
    qySkillSystem::add<qyLiubiao_0, qyLiubiao_1, qyLiubiao_2, qyLiubiao_3, qyLiubiao_4>(4020, "Liubiao");

}  // namespace
