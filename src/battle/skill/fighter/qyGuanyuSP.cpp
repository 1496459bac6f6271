#include "battle/buff/kind/LabelBuffs.h"
#include "battle/buff/kind/MiscBuffs.h"
#include "battle/skill/Skills.h"

// GuanyuSP hunts the weakest enemy with nothing but critical blows, and overawes whoever strikes him.

namespace {

/// All his blows are critical, the harder the more of the loyal are on the field.
class qyGuanyuSP_4 final : public qyBaseSkill {
    void initMy() override {
        passiveTriggerType = EPassiveTriggerType::InitShow;
        changesHit(EHitStep::ViolentFactor, EHitRole::Attacker, [this](double factor, const Hit&) {
            constexpr double kUsual = 2;
            return factor - kUsual + 1.4 + 0.15 * (loyalOf(ForceType::Left) + loyalOf(ForceType::Right));
        });
        changesHit(EHitStep::Violent, EHitRole::Attacker, [this](double damage, const Hit& hit) {
            return hit.critical ? damage + hit.skill.getDamageAbs(hit.target) + getDamageAbsBase() : damage;
        });
    }
    void action(Cast& cast) override {
        cast.at(24_f).run([this] { popupSkillBubble(); });
        cast.at(std::max<BattleTime>(hero->getAnimDuration(ANIMATION_SEQUENCE_SHOW), 27_f)).finish();
    }
    int loyalOf(ForceType side) const { return battle().getHeroLabelCount(side, BUFF_TYPE_LABEL_ZHONGYI); }
};

/// What his three blows have in common.
class qyGuanyuSPBlow : public qyBaseSkill {
protected:
    qyGuanyuSPBlow() { aimAt(ESideType::Enemy, ETargetType::Condition_MinHpPercent); }
    bool isMustViolent(const qyHero&) override { return mustViolent || sibling<qyGuanyuSP_4>(); }
};

/// Twice as hard on all but the loyal.
class qyGuanyuSP_0 final : public qyGuanyuSPBlow {
    void action(Cast& cast) override {
        cast.aim().charge().rise().at(6_f).strike().rest().retreat().finish();
    }
    double getDamageRatio(const qyHero& target) override {
        return target.hasLabel(BUFF_TYPE_LABEL_ZHONGYI) ? 1 : 2;
    }
    double getDamageAbs(const qyHero& target) override { return getDamageAbsBase() * getDamageRatio(target); }
};

/// Throws his blade; a kill makes him and his weakest ally untouchable.
class qyGuanyuSP_1 final : public qyGuanyuSPBlow {
    void initMy() override { damageRatio = 3; }
    void action(Cast& cast) override {
        cast.aim().opening().rise().at(35_f).sound("audio/sound/vo_male.mp3").at(38_f).volley();
        cast.rest().retreat().finishMissile();
    }
    void onStruck(const Hit& hit) override {
        battle().lighten(*hero);
        if (!hit.killed) return;
        sound("audio/sound/rise_normal.mp3");
        if (qyHero* weakest = allies().least(&qyHero::curHp); weakest && weakest != hero)
            createBuff(*weakest, BUFF_TYPE_MISC_GUWU);
        createBuff(*hero, BUFF_TYPE_MISC_GUWU);
    }
};

/// A blow that heals him, the more the worse he is and the more there are on the field.
class qyGuanyuSP_2 final : public qyGuanyuSPBlow {
    void initMy() override { damageRatio = 2; }
    void action(Cast& cast) override {
        cast.aim().charge().rise().at(22_f).strike().rest().retreat().finish();
    }
    void onHurt(const Hit& hit) override {
        const auto living = static_cast<double>(allies().size() + enemies().size());
        hero->cure(hero, hit.damage * 0.6 + (hero->maxHp - hero->curHp) * living * 0.05);
    }
};

/// He takes less damage and no debuffs, and whoever hits him is overawed.
class qyGuanyuSP_3 final : public qyBaseSkill {
    void initMy() override {
        passiveTriggerType = EPassiveTriggerType::InitShow;
        damageRatio = 0.3;
        changesHit({EHitStep::RoundShield, 130}, EHitRole::Target, [this](double damage, const Hit& hit) {
            return hit.softened(std::max(lessened(damage, hit), 1.0));
        });
    }
    void action(Cast& cast) override {
        if (isFirstTime()) {
            passiveTriggerType = EPassiveTriggerType::Beattacked;
            hero->set(EStatus::ImmuneDebuff);
            return popupSkillBubble();
        }
        if (!hero->lastAttacker) return;
        cast.rise().at(12_f).run([this] {
            if (hero->lastAttacker) createBuff(*hero->lastAttacker, BUFF_TYPE_MISC_WEISHE);
        });
        cast.sound("audio/sound/rise_normal.mp3").rest().retreat().finish();
    }
};

const bool added = qySkillSystem::add<qyGuanyuSP_0, qyGuanyuSP_1, qyGuanyuSP_2, qyGuanyuSP_3, qyGuanyuSP_4>(
    2104, "GuanyuSP");

}  // namespace
