#include "battle/buff/kind/ControlBuffs.h"
#include "battle/buff/kind/ShieldBuffs.h"
#include "battle/skill/qyBoostedSkill.h"

// Xuhuang hands out shields of his own kind, which add up.

namespace {

constexpr int kShield = BUFF_TYPE_SHIELD_PHYSICMAGIC_XUHUANG;

class qyXuhuangShielding : public qyBaseSkill {
protected:
    void shield(qyHero& ally) { createShield(ally, kShield, hero->maxHp * 0.1); }
    void recover() { hero->cure(hero, hero->physicAttack + getDamageAbsBase()); }
};

/// Shields and heals himself; while his shield still stands, an ally gets one too.
class qyXuhuang_2 final : public qyXuhuangShielding {
    void initMy() override { aimAt(ESideType::Self, ETargetType::Random_1_EXCLUDESELF); }
    void action(Cast& cast) override {
        cast.rise().at(13_f).run([this] {
            if (hero->has(kShield)) {
                for (qyHero* ally : selectTarget(sideType, targetType)) shield(*ally);
            }
            shield(*hero);
            recover();
        });
        cast.rest().retreat().finish();
    }
};

/// His normal attack is harder, by a ratio only on such shields, and may lead into his second skill.
class qyXuhuang_3 final : public qyBaseNamedPassive {
public:
    using qyBaseSkill::popupSkillBubble;

private:
    void initMy() override { damageRatio = 0.2; }
};

/// Taunts.
class qyXuhuang_0 final : public qyBoostedSkill<qyXuhuang_3, qyBaseNormalAttack> {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_1);
        hitFrame = 0.5_s;
        riseEffectDelayTime = 0.4_s;
    }
    void onHurt(const Hit& hit) override {
        createControlBuff(hit.target, BUFF_TYPE_CONTROL_CHAOFENG);
        auto* second = sibling<qyXuhuang_2>();
        const auto* third = sibling<qyXuhuang_3>();
        if (isQteRedoing() || !second || !third || !isSucceedRate(100)) return;
        third->popupSkillBubble();
        second->actFor(*this);
    }
    bool isBoosted(const qyHero& target) override { return target.has(kShield); }
    double getDamageAbs(const qyHero&) override {
        return getDamageAbsBase() + (booster() ? booster()->getDamageAbsBase() : 0);
    }
};

/// Heals himself and shields his whole side.
class qyXuhuang_1 final : public qyXuhuangShielding {
    void initMy() override { aimAt(ESideType::Self, ETargetType::Random_5); }
    void action(Cast& cast) override {
        cast.aim().opening().rise().at(32_f).run([this] { recover(); });
        cast.each([this](qyHero& ally) { shield(ally); }).rest().retreat().undark().finish();
    }
};

/// He enters bigger, and shielded.
class qyXuhuang_4 final : public qyXuhuangShielding {
    void initMy() override {
        passiveTriggerType = EPassiveTriggerType::InitShow;
        sequenceName = ANIMATION_SEQUENCE_WIN;
    }
    void action(Cast& cast) override {
        cast.rise().at(0.5_s).run([this] {
            hero->addBuffMaxHp(hero, (hero->maxHp * 0.2 + getDamageAbsBase()) / hero->baseMaxHp());
            bubble(*hero, ECombatBubble::MaxHpUp);
        });
        cast.at(1_s).run([this] { shield(*hero); }).rest().finish();
    }
};

const bool added =
    qySkillSystem::add<qyXuhuang_0, qyXuhuang_1, qyXuhuang_2, qyXuhuang_3, qyXuhuang_4>(1009, "Xuhuang");

}  // namespace
