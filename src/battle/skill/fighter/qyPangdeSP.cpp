#include "battle/buff/kind/ControlBuffs.h"
#include "battle/buff/kind/ShieldBuffs.h"
#include "battle/skill/Skills.h"
#include "battle/skill/qyBoostedSkill.h"

// PangdeSP takes double damage, turns his wounds into a shield and the shield into blows.

namespace {

/// The more he has lost, the harder he hits and the more shield a wound gives him.
class qyPangdeSP_4 final : public qyBaseSkill {
    void initMy() override {
        changesHit(EHitStep::Extra, EHitRole::Target, [](double damage, Hit&) { return damage * 2; });
        changesHit(EHitStep::Landing, EHitRole::Target, [this](double damage, Hit& hit) {
            // Beside an ally who heals as shields end, a shield from the deadly blow would make him immortal.
            if (damage - hit.absorbed >= hero->curHp) return damage;
            popupSkillBubble();
            createShield(*hero, BUFF_TYPE_SHIELD_PHYSICMAGIC, damage * (0.5 + lostTenths() / 10));
            return damage;
        });
    }
    double getDamageRatio(const qyHero&) override { return lostTenths() * 0.2; }
    double getDamageAbs(const qyHero&) override { return lostTenths() * getDamageAbsBase(); }
    double lostTenths() const { return std::floor((100 - hero->getHpPercent()) / 10); }
};

/// Whenever he acts behind a shield he shakes off his debuffs, and five times he grows.
class qyPangdeSP_3 final : public qyBaseSkill {
    void actionEx(Cast& cast) override {
        if (hero->shields.get(BUFF_TYPE_SHIELD_PHYSICMAGIC) <= 0) return;
        cast.rise().at(10_f).run([this] {
            if (addCount_ < 5) grow();
            buffs().removeHeroAllDebuff(*hero);
        });
        cast.rest();
    }
    void grow() {
        ++addCount_;
        hero->addBuffMaxHp(hero, (hero->maxHp * 0.3 + getDamageAbsBase()) / hero->baseMaxHp());
        sound("audio/sound/skill_buff1.mp3");
    }

    int addCount_ = 0;
};

class qyPangdeSPBlow : public qyBoostedSkill<qyPangdeSP_4> {
protected:
    double getDamageAbs(const qyHero& target) override {
        const double shield = isUltimate() ? 0 : hero->shields.get(BUFF_TYPE_SHIELD_PHYSICMAGIC);
        return qyBoostedSkill::getDamageAbs(target) + shield;
    }
    void spendShield(Cast& cast) {
        cast.run([this] { buffs().removeHeroBuffById(*hero, BUFF_TYPE_SHIELD_PHYSICMAGIC); }).finish();
    }
};

class qyPangdeSP_0 final : public qyPangdeSPBlow {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Default); }
    void action(Cast& cast) override {
        cast.aim().weaveInCombosToo<qyPangdeSP_3>().charge().rise().at(5_f).sound(
            "audio/sound/rise_normal.mp3");
        spendShield(cast.at(14_f).strike().rest().retreat());
    }
};

/// Two blows on all enemies, which cost them maximum hit points and shield him.
class qyPangdeSP_1 final : public qyPangdeSPBlow {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_5);
        damageRatio = 1.5;
        damageSectionCount = 2;
    }
    void action(Cast& cast) override {
        const auto living = [this] {
            return targetList.where([](const qyHero& each) { return !each.isDie(); });
        };
        cast.aim().opening().weave<qyPangdeSP_3>().charge().rise().at(35_f).sound(
            "audio/sound/rise_normal.mp3");
        cast.at(50_f).strike(living).at(60_f).strike(living).rest().undark().retreat().finish();
    }
    void onHurt(const Hit& hit) override {
        if (!hit.killed) hit.target.reduceBuffMaxHp(hit.damage / hit.target.baseMaxHp());
        createShield(*hero, BUFF_TYPE_SHIELD_PHYSICMAGIC, hit.damage * 0.5);
    }
};

/// Two blows that taunt the strongest enemy.
class qyPangdeSP_2 final : public qyPangdeSPBlow {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Condition_MaxPhyAttack);
        damageRatio = damageSectionCount = 2;
    }
    void action(Cast& cast) override {
        cast.aim().weave<qyPangdeSP_3>().charge().rise().at(35_f).sound("audio/sound/rise_normal.mp3");
        spendShield(cast.at(51_f).strike().at(57_f).strike().rest().retreat());
    }
    void onHurt(const Hit& hit) override { createControlBuff(hit.target, BUFF_TYPE_CONTROL_CHAOFENG); }
};

const bool added = qySkillSystem::add<qyPangdeSP_0, qyPangdeSP_1, qyPangdeSP_2, qyPangdeSP_3, qyPangdeSP_4>(
    4106, "PangdeSP");

}  // namespace
