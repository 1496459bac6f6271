/*
 * Links five skills through a shared shield and a shared storm. qySunquan_2 and the entrance
 * qySunquan_3 put up the same kind of shield, and qySunquan_0 counts the allies who hold it
 * whenever its damage is asked for. qySunquan_4 runs the storm of qySunquan_1 as a prelude woven
 * into qySunquan_0 and qySunquan_2, with damage built on that of qySunquan_1.
 */
#include "battle/buff/kind/ShieldBuffs.h"
#include "battle/skill/Skills.h"

// Sunquan hands out shields, and his own shots grow with every ally that holds one.

namespace {

/// Three blows on all enemies. Only units of Wu can dodge them, and they lose MP.
class qySunquanStorm : public qyBaseSkill {
protected:
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_5);
        sequenceName = ANIMATION_SEQUENCE_SKILL1;
        skillDurationTime = 63_f;
        damageSectionCount = 3;
    }
    // Returns the cast unfinished: qySunquan_1 still has to lift the darkness and finish, and
    // after the prelude the host skill goes on with the same cast.
    static Cast& storm(Cast& cast) {
        cast.rise().groundEffect(kCombatCenter).at(27_f).sound("audio/sound/sunquan_skill1.mp3");
        return cast.at(32_f).strike().at(42_f).strike().at(52_f).strike().rest().retreat();
    }
    bool isMustHit(const qyHero& target) override { return !target.isCountryWu(); }
    void onHurt(const Hit& hit) override {
        if (hit.target.isCountryWu()) hit.target.addMpAndTell(-10);
    }
};

class qySunquan_1 final : public qySunquanStorm {
    void action(Cast& cast) override { storm(cast.aim().opening()).undark().finish(); }
};

/// A storm for nothing, before his other skills, while he has little MP.
class qySunquan_4 final : public qySunquanStorm {
    void actionEx(Cast& cast) override {
        // Above 50 MP nothing is added, and the host skill starts straight away.
        if (hero->curMp <= 50) storm(cast.aim());
    }
    // Half a hit on top of what qySunquan_1 would do to this target: if that answers 2, the result
    // is 2.5. Without that skill, 0.5 stands alone.
    double getDamageRatio(const qyHero& target) override {
        auto* storm = sibling<qySunquan_1>();
        return 0.5 + (storm ? storm->getDamageRatio(target) : 0);
    }
    double getDamageAbs(const qyHero& target) override {
        auto* storm = sibling<qySunquan_1>();
        return getDamageAbsBase() + (storm ? storm->getDamageAbs(target) : 0);
    }
};

class qySunquan_0 final : public qyBaseSkill {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Default); }
    void action(Cast& cast) override {
        cast.aim().weave<qySunquan_4>().rise().at(6_f).volley().rest().settle();
    }
    // Three shielded allies give 1.3. The count is taken anew at each call, so a shield that is
    // gone by then no longer adds.
    double getDamageRatio(const qyHero&) override {
        return 1 + 0.1 * std::ranges::count_if(allies(), [](const qyHero* ally) {
                       return ally->has(BUFF_TYPE_SHIELD_PHYSICMAGIC_SUNQUAN);
                   });
    }
    // The flat part grows by the same factor: a base of 100 with three shields becomes 130.
    double getDamageAbs(const qyHero& target) override { return getDamageAbsBase() * getDamageRatio(target); }
};

class qySunquan_2 final : public qyBaseSkill {
public:
    // Public because the entrance skill calls it too. The size comes from this skill's own base,
    // whoever calls: magicAttack 500 and a base of 100 give 1100.
    void shield(qyHero& ally) {
        createShield(ally, BUFF_TYPE_SHIELD_PHYSICMAGIC_SUNQUAN, 2 * hero->magicAttack + getDamageAbsBase());
    }

private:
    void initMy() override { aimAt(ESideType::Self, ETargetType::Random_5); }
    void action(Cast& cast) override {
        cast.aim().weave<qySunquan_4>().rise().at(6_f).targetEffect().wait(1_s);
        cast.each([this](qyHero& ally) { shield(ally); }).rest().retreat().finish();
    }
};

/// His entrance hardens the units of Wu for good, and shields them.
class qySunquan_3 final : public qyBaseSkill {
    void initMy() override {
        passiveTriggerType = EPassiveTriggerType::InitShow;
        sequenceName = ANIMATION_SEQUENCE_SHOW;
    }
    void action(Cast& cast) override {
        cast.rise().at(10_f).run([this] {
            // This cast never aims, so the allies are picked here, when the frame is reached.
            for (qyHero* ally : selectTarget(ESideType::Self, ETargetType::Random_5)) {
                if (!ally->isCountryWu()) continue;
                ally->addExtraDamageDefend(0.1, getDamageAbsBase());
                bubble(*ally, ECombatBubble::PhysicMagicDefendUp);
                // The hardening above stands on its own; only the shield depends on qySunquan_2
                // being there.
                if (auto* shields = sibling<qySunquan_2>()) shields->shield(*ally);
            }
        });
        cast.sound("audio/sound/skill_buff1.mp3").rest().finish();
    }
};

const bool added =
    qySkillSystem::add<qySunquan_0, qySunquan_1, qySunquan_2, qySunquan_3, qySunquan_4>(3001, "Sunquan");

}  // namespace
