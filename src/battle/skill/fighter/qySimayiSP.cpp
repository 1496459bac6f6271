#include "battle/buff/kind/ControlBuffs.h"
#include "battle/buff/kind/MiscBuffs.h"
#include "battle/buff/kind/ShieldBuffs.h"
#include "battle/skill/Skills.h"

// SimayiSP saves up his MP and his wounds. A full store lets his ultimate loose before his next skill.

namespace {

/// Pours the store over the weakest enemy. Whom it kills, nobody brings back.
class qySimayiSP_1 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Condition_MinHpPercent);
        damageRatio = 3;
        skillDurationTime = 58_f;
    }
    void action(Cast& cast) override {
        cast.aim().opening();
        if (!targetList.empty()) annihilate(cast).retreat().finish();
    }
    void actionEx(Cast& cast) override {
        if (hero->accumulator.value >= hero->accumulator.max && !hero->isKeptFromUltimate()) annihilate(cast);
    }
    Cast& annihilate(Cast& cast) {
        spent_ = std::exchange(hero->accumulator.value, 0);
        cast.aim().opening().rise().sound("audio/sound/rise_normal.mp3");
        if (const qyHero* target = targetList.first())
            cast.bombEffect(skillRecord->targetEffectId, target->getFormationIndex());
        return cast.at(29_f).strike().rest().undark();
    }
    void onHurt(const Hit& hit) override {
        if (hit.killed) createBuff(hit.target, BUFF_TYPE_MISC_YANMIE);
    }
    double getDamageAbs(const qyHero&) override { return getDamageAbsBase() + spent_; }

    double spent_ = 0;
};

/// Heals himself and his neighbours, and stores all his MP.
class qySimayiSP_0 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Self, ETargetType::Self, ESubTargetType::Ten);
        hero->accumulator.max = 3 * hero->magicAttack;
    }
    void action(Cast& cast) override {
        cast.aim().weaveInCombosToo<qySimayiSP_1>().rise().run([this] {
            // Silenced, he still has a full store.
            if (hero->accumulator.value >= hero->accumulator.max) return;
            hero->accumulator.add(hero->getMpPercent() * hero->accumulator.max / 100);
            hero->addMp(-hero->curMp);
        });
        cast.sound("audio/sound/rise_normal.mp3").at(14_f);
        cast.each([this](qyHero& ally) { cure(ally, cureValue(), skillRecord->hitEffectId); });
        cast.rest().retreat().finish();
    }
};

/// Frees his side of debuffs, then strips, curses and drains all enemies.
class qySimayiSP_2 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_5);
        damageRatio = 0.7;
    }
    void action(Cast& cast) override {
        constexpr int kOnHimself = 11050021, kOnEnemies = 11050022, kOnAllies = 11050023;
        const HeroList side = allies();
        cast.aim().weave<qySimayiSP_1>().rise().effect(kOnHimself).sound("audio/sound/rise_normal.mp3");
        cast.each([this](qyHero& enemy) { effect(enemy, kOnEnemies); });
        cast.run([this, side] {
            for (const qyHero* ally : side) effect(*ally, kOnAllies);
        });
        cast.at(15_f).run([this, side] {
            for (qyHero* ally : side) buffs().removeHeroAllDebuff(*ally);
        });
        cast.at(28_f).strike().rest().retreat().finish();
    }
    bool canClearImmuneShield(const qyHero&) override { return true; }
    void onHurt(const Hit& hit) override {
        buffs().clearHeroShield(hit.target);
        createBuff(hit.target, BUFF_TYPE_MISC_ZUZHOU);
        hero->cure(hero, hit.damage);
        stealMp(hit.target, 15);
    }
};

/// Rises again once, behind a shield, and strikes at once.
class qySimayiSP_3 final : public qyBaseSkill {
    void initMy() override {
        passiveTriggerType = EPassiveTriggerType::DeathAttack;
        damageRatio = 3;
    }
    bool deathActionDue() const override { return !triggered; }
    void action(Cast&) override {
        constexpr int kGlow = 2003;
        if (!isFirstTime()) return;
        popupSkillBubble();
        resurrect(*hero, hero->maxHp * 0.5, kGlow);
        createShield(*hero, BUFF_TYPE_SHIELD_PHYSICMAGIC, cureValue());
        if (auto* curse = sibling<qySimayiSP_2>()) curse->actFor(*this);
    }
};

/// Takes less for every fifth of his hit points that he has lost, and stores what he loses.
class qySimayiSP_4 final : public qyBaseNamedPassive {
    void initMy() override {
        damageRatio = 0.2;
        changesHit({EHitStep::RoundShield, 140}, EHitRole::Target, [this](double damage, Hit& hit) {
            const double lostFifths = std::floor((100 - hero->getHpPercent()) / 20);
            return hit.softened(std::max(lessened(damage, hit, lostFifths), 1.0));
        });
    }
    void onHpChanged(const qyHero*, double change, double) override {
        if (change < 0) hero->accumulator.add(-change);
    }
};

const bool added = qySkillSystem::add<qySimayiSP_0, qySimayiSP_1, qySimayiSP_2, qySimayiSP_3, qySimayiSP_4>(
    1105, "SimayiSP");

}  // namespace
