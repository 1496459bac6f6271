/*
 * qySunceSP_2 grants BAWANG_SP, and the blows built on qySunceSPBlow look for it: while it is up
 * they must be critical, and feedOn passes their damage back to qySunceSP_2 to be turned into
 * healing. qySunceSP_4 is woven into the skills 0, 1 and 2 as an extra strike. qySunceSP_3 works
 * alone, on the deaths of others.
 */
#include "battle/buff/kind/MiscBuffs.h"
#include "battle/skill/Skills.h"

// SunceSP as the overlord lands nothing but critical hits, and they heal him.

namespace {

class qySunceSP_4;

/// Shakes off his debuffs and makes him the overlord for two turns.
class qySunceSP_2 final : public qyBaseSkill {
public:
    // Public because the blows reach it as a sibling. Damage of 1000 heals 400 plus the flat base.
    void actionCure(double damage) {
        constexpr int kGlow = 2003;
        cure(*hero, damage * 0.4 + getDamageAbsBase(), kGlow);
    }

private:
    void initMy() override { sequenceName = ANIMATION_SEQUENCE_SHOW; }
    void action(Cast& cast) override {
        // The extra strike is woven in ahead of the step that grants the buff, so it gains only
        // from a BAWANG_SP that was already up.
        cast.weave<qySunceSP_4>().rise().sound("audio/sound/rise_normal.mp3").at(14_f).run([this] {
            buffs().removeHeroAllDebuff(*hero);
            createBuff(*hero, BUFF_TYPE_MISC_BAWANG_SP, 0.3, getDamageAbsBase(), 2);
        });
        cast.rest().finish();
    }
};

class qySunceSPBlow : public qyBaseSkill {
protected:
    bool isMustViolent(const qyHero&) override { return hero->has(BUFF_TYPE_MISC_BAWANG_SP); }
    // Zero damage must stop here, since actionCure would still heal its flat part.
    void feedOn(double damage) {
        auto* overlord = sibling<qySunceSP_2>();
        if (overlord && damage > 0 && hero->has(BUFF_TYPE_MISC_BAWANG_SP)) overlord->actionCure(damage);
    }
};

/// Before his other skills he strikes the strongest enemy, and takes half the MP of one weaker than he.
class qySunceSP_4 final : public qySunceSPBlow {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Condition_MaxForce);
        sequenceName = ANIMATION_SEQUENCE_SKILL2;
        damageRatio = 0.75;
    }
    void actionEx(Cast& cast) override {
        cast.aim().rise().at(15_f).targetEffect().sound("audio/sound/bomb_2.mp3").at(17_f).strike();
        cast.at(30_f).run([this] { feedOn(damageDealt); }).rest();
    }
    void onHurt(const Hit& hit) override {
        // The force must be strictly lower. A target with 80 MP loses 40.
        if (hit.target.force < hero->force && hit.target.curMp > 1) stealMp(hit.target, hit.target.curMp / 2);
    }
};

/// Twice against the taunted.
class qySunceSP_0 final : public qySunceSPBlow {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Random_1); }
    void action(Cast& cast) override {
        thrust(cast.aim().weave<qySunceSP_4>());
        if (!isQteRedoing() && !targetList.empty() && targetList.first()->isChaofeng()) thrust(cast);
        // Feeds once after both thrusts, so the flat part of the cure comes once; qySunceSP_1
        // feeds on each hit instead.
        cast.run([this] { feedOn(damageDealt); }).finish();
    }
    static void thrust(Cast& cast) { cast.charge().rise().at(6_f).strike().rest().retreat(); }
};

/// A spear for the most wounded and one for the worst armoured; a heavier one where they are the same.
class qySunceSP_1 final : public qySunceSPBlow {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Condition_MinHpPercent);
        damageRatio = 1.5;
        skillDurationTime = hero->getAnimDuration(sequenceName) + 6_f;
    }
    // Both choices may fall on the same enemy. The tests for a size of 1 below rely on the pair
    // then holding him once.
    HeroList chooseTargets() override {
        HeroList pair = selectTarget(sideType, targetType);
        pair.add(selectTarget(sideType, ETargetType::Condition_MinPhyDefend));
        return pair;
    }
    void action(Cast& cast) override {
        cast.aim().opening().weave<qySunceSP_4>().rise();
        const std::size_t spears = targetList.size();
        if (spears == 1) cast.run([this] { bubble(*hero, ECombatBubble::PhysicMagicDamageUp); });
        cast.at(26_f);
        for (std::size_t spear = 0; spear < spears; ++spear) {
            // The target is picked at launch, so a spear skips whoever has fallen. With one of two
            // left, spear 1 takes index 1 % 1 = 0, the survivor. If all are down the full list is
            // used, which keeps the modulus above zero.
            cast.volley([this, spear] {
                HeroList standing = targetList.where(std::not_fn(&qyHero::isDie));
                if (standing.empty()) standing = targetList;
                launch(*standing[spear % standing.size()], *hero);
            });
            cast.wait(10_f);
        }
        cast.rest(16_f + 10_f * static_cast<int>(spears))
            .retreat()
            .undark()
            .finishMissile(ECastEnd::LastMissile);
    }
    void onHurt(const Hit& hit) override { feedOn(hit.damage); }
    // The lone target adds 30 percent of his current HP, capped at three times the hero's attack:
    // 10000 HP would add 3000, but an attack of 500 holds it to 1500.
    double getDamageAbs(const qyHero& target) override {
        return getDamageAbsBase() +
               (targetList.size() == 1 ? std::min(target.curHp * 0.3, hero->physicAttack * 3) : 0);
    }
};

/// Every death on the field makes him stronger for good.
class qySunceSP_3 final : public qyBaseSkill {
    void initMy() override { passiveTriggerType = EPassiveTriggerType::NonMyDied; }
    void action(Cast&) override {
        popupSkillBubble();
        hero->addExtraDamage(0.1, getDamageAbsBase());
        bubble(*hero, ECombatBubble::PhysicMagicDamageUp);
        hero->addMpAndTell(20);
    }
};

const bool added =
    qySkillSystem::add<qySunceSP_0, qySunceSP_1, qySunceSP_2, qySunceSP_3, qySunceSP_4>(3101, "SunceSP");

}  // namespace
