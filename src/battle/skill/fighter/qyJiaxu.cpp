#include "battle/buff/kind/MiscBuffs.h"
#include "battle/skill/qyBoostedSkill.h"

// Jiaxu spreads poison, and every poisoned unit on the field makes him stronger.

namespace {

bool isPoisoned(const qyHero& hero) { return hero.has(BUFF_TYPE_MISC_ZHONGDU); }

/// The poisoned of both sides add to his damage, and do him only half of theirs.
class qyJiaxu_4 final : public qyBaseSkill {
    void initMy() override {
        passiveTriggerType = EPassiveTriggerType::InitShow;
        sequenceName = ANIMATION_SEQUENCE_SHOW;
        changesHit({EHitStep::RoundShield, 110}, EHitRole::Target, [](double damage, Hit& hit) {
            return isPoisoned(hit.attacker) ? hit.softened(damage * 0.5) : damage;
        });
    }
    void action(Cast& cast) override {
        cast.rise().at(10_f).sound("audio/sound/skill_buff1.mp3").rest().finish();
    }
    double getDamageRatio(const qyHero&) override { return 0.1 * countPoisoned(); }
    double getDamageAbs(const qyHero&) override { return getDamageAbsBase() * countPoisoned(); }
    double countPoisoned() const {
        return static_cast<double>(allies().where(isPoisoned).size() + enemies().where(isPoisoned).size());
    }
};

/// Before his attacks the poison spreads; once it has reached everybody, it strikes.
class qyJiaxu_3 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_5);
        damageRatio = 0.2;
    }
    void actionEx(Cast& cast) override {
        cast.aim().rise({.effect = false}).effect(40020040).effect(40020041);
        cast.at(15_f).run([this] { spread(); }).rest();
    }
    void onStruck(const Hit& hit) override { createBuff(hit.target, BUFF_TYPE_MISC_ZHONGDU); }

    void spread() {
        const std::size_t poisoned = enemies().where(isPoisoned).size();
        if (poisoned == targetList.size()) return strike(targetList);
        std::size_t infected = 0;
        for (qyHero* target : targetList.where(std::not_fn(isPoisoned))) {
            createBuff(*target, BUFF_TYPE_MISC_ZHONGDU);
            if (++infected >= poisoned) break;
        }
    }
};

/// An attack that gains from the poisoned.
using JiaxuAttack = qyBoostedSkill<qyJiaxu_4>;

/// Poisons a row.
class qyJiaxu_0 final : public JiaxuAttack {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Default, ESubTargetType::Row); }
    void action(Cast& cast) override {
        cast.aim().weave<qyJiaxu_3>().rise().at(12_f).volley().rest().finishMissile();
    }
    void onHurt(const Hit& hit) override { createBuff(hit.target, BUFF_TYPE_MISC_ZHONGDU); }
};

/// Four waves over all enemies, whoever taunts him. The poisoned suffer by what they have lost.
class qyJiaxu_1 final : public JiaxuAttack {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_5);
        damageSectionCount = 4;
    }
    void action(Cast& cast) override {
        cast.aim(enemies()).opening().weave<qyJiaxu_3>().rise().at(25_f).bombEffect(
            skillRecord->targetEffectId);
        for (int wave = 0; wave < damageSectionCount; ++wave) cast.wait(8_f).strike();
        cast.rest().undark().finish();
    }
    double getDamageAbs(const qyHero& target) override {
        const double byPoison = std::min(2 * hero->magicAttack, (target.maxHp - target.curHp) / 2);
        return JiaxuAttack::getDamageAbs(target) + (isPoisoned(target) ? byPoison : 0);
    }
};

/// Shoots everybody once anybody is poisoned, or else poisons one. Twice as hard on the wounded.
class qyJiaxu_2 final : public JiaxuAttack {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_5);
        damageRatio = 0.7;
    }
    void action(Cast& cast) override {
        cast.aim();
        poisons_ = targetList.where(isPoisoned).empty();
        if (poisons_) cast.aim(selectTarget(sideType, ETargetType::Random_1));
        cast.weave<qyJiaxu_3>().rise().at(18_f).volley().rest().finishMissile(ECastEnd::LastMissile);
    }
    void onHurt(const Hit& hit) override {
        if (poisons_) createBuff(hit.target, BUFF_TYPE_MISC_ZHONGDU);
    }
    double getDamageRatio(const qyHero& target) override {
        return JiaxuAttack::getDamageRatio(target) + (isWounded(target) ? damageRatio : 0);
    }
    double getDamageAbs(const qyHero& target) override {
        return JiaxuAttack::getDamageAbs(target) + (isWounded(target) ? getDamageAbsBase() : 0);
    }
    static bool isWounded(const qyHero& target) { return target.getHpPercent() < 50; }

    bool poisons_ = false;
};

const bool added = qySkillSystem::add<qyJiaxu_0, qyJiaxu_1, qyJiaxu_2, qyJiaxu_3, qyJiaxu_4>(4002, "Jiaxu");

}  // namespace
