#include "battle/buff/kind/PropertyBuffs.h"
#include "battle/skill/Skills.h"

// Taishici breaks shields. Every kill heals him and brings his ultimate, for nothing.

namespace {

class qyTaishici_1;

class qyTaishici_3 final : public qyBaseSkill {
    void initMy() override { sequenceName = ANIMATION_SEQUENCE_SHOW; }
    void action(Cast& cast) override {
        cast.rise({.effect = false}).at(15_f).run([this] {
            cure(*hero, hero->physicAttack * 0.5 + getDamageAbsBase());
        });
        cast.rest().offer<qyTaishici_1>();
        // Nobody is left to shoot at, and the last shot's darkness may still lie on the field.
        cast.run([this] {
            if (battle().isDarkFor(*hero)) battle().lighten(*hero);
        });
        cast.finish();
    }
};

/// Every shot of his ultimate makes him stronger.
class qyTaishici_4 final : public qyBaseSkill {
public:
    void empower() {
        popupSkillBubble();
        createBuff(*hero, BUFF_TYPE_PROPERTY_DAMAMGE_PHYSIC, 0.5, getDamageAbsBase(), 2);
    }
};

/// A rain of arrows on everybody.
class qyTaishici_0 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_5);
        damageRatio = 0.35;
    }
    void action(Cast& cast) override {
        cast.aim().rise().at(18_f).targetEffect().wait(6_f).strike().rest();
        cast.offerInCombosToo<qyTaishici_3>([this] { return hasKilled; }).finish();
    }
    bool canClearImmuneShield(const qyHero&) override { return isSucceedRate(600); }
    void onHurt(const Hit& hit) override {
        if (isSucceedRate(600)) buffs().clearHeroShield(hit.target);
    }
};

/// One arrow for the weakest.
class qyTaishici_1 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Condition_MinHpPercent);
        damageRatio = 3;
    }
    void action(Cast& cast) override {
        hasShot_ = false;
        cast.aim().opening().rise().at(26_f).aimAnew([this] {
            hasShot_ = true;
            const HeroList living = targetList.where([](const qyHero& each) { return !each.isDie(); });
            return living.empty() ? selectTarget(sideType, targetType) : living;
        });
        cast.volley().rest().undark();
        // To the others it is an ultimate also where a normal attack began the chain.
        if (!srcSkill->isUltimate()) cast.run([this] { closeAsUltimate(); });
        cast.finishMissile();
    }
    bool canClearImmuneShield(const qyHero&) override { return true; }
    void onHurt(const Hit& hit) override { buffs().clearHeroShield(hit.target); }
    void onStruck(const Hit& hit) override {
        if (auto* momentum = sibling<qyTaishici_4>()) momentum->empower();
        isChainDue_ = isChainDue_ || hit.killed;
        // He may have cast the ultimate himself while the arrow of a chain still flew: that comes first.
        if (!hasShot_ || !std::exchange(isChainDue_, false)) return;
        if (auto* chain = sibling<qyTaishici_3>()) chain->actFor(*srcSkill);
    }

    bool hasShot_ = false;
    bool isChainDue_ = false;
};

/// Takes aim: his next skill counts double and is critical.
class qyTaishici_2 final : public qyBaseSkill {
    void initMy() override { sequenceName = ANIMATION_SEQUENCE_SKILL3; }
    void action(Cast& cast) override {
        cast.rise().at(12_f).run([this] {
            createBuff(*hero, BUFF_TYPE_PROPERTY_DAMAMGE_PHYSICMAGIC, 1, getDamageAbsBase(), 1);
            hero->nextMustViolent = true;
        });
        cast.sound("audio/sound/skill_buff1.mp3").rest().finish();
    }
};

const bool added = qySkillSystem::add<qyTaishici_0, qyTaishici_1, qyTaishici_2, qyTaishici_3, qyTaishici_4>(
    3007, "Taishici");

}  // namespace
