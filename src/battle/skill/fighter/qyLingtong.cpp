#include "battle/buff/kind/PropertyBuffs.h"
#include "battle/skill/qyBoostedSkill.h"

// Lingtong lives off the damage he deals, and holds out when his side thins.

namespace {

/// Doubles his normal attack; awake, that burns MP.
class qyLingtong_3 final : public qyBaseNamedPassive {};

/// With fewer than five on his side he heals before his attacks. Awake and alone, he is safe for a turn,
/// once.
class qyLingtong_4 final : public qyBaseSkill {
    void initMy() override { sequenceName = ANIMATION_SEQUENCE_SHOW; }
    void actionEx(Cast& cast) override {
        if (allies().size() >= 5) return;
        cast.rise().at(10_f).run([this] {
            const std::size_t living = allies().size();
            if (living < 5) cure(*hero, hero->physicAttack + getDamageAbsBase());
            if (living == 1 && hero->isAwake() && isFirstTime()) createWudiImmuneShield(*hero, 1);
        });
        cast.rest();
    }
};

/// Strikes the enemy before him.
class qyLingtong_0 final : public qyBoostedSkill<qyLingtong_3> {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Default); }
    void action(Cast& cast) override {
        cast.aim().weave<qyLingtong_4>().charge().rise({.effectAfter = 6_f}).at(7_f).strike();
        cast.rest().retreat().finish();
    }
    void onHurt(const Hit& hit) override {
        if (!isQteRedoing() && sibling<qyLingtong_3>() && hero->isAwake()) hit.target.addMpAndTell(-10);
    }
};

/// An attack that heals him by its damage.
class LingtongLeech : public qyBaseSkill {
protected:
    void comeBack(Cast& cast) {
        cast.retreat().run([this] {
            if (damageDealt > 0) cure(*hero, damageDealt);
        });
        cast.finish();
    }
};

/// Feeds on the enemy before him; awake, a kill makes him stronger.
class qyLingtong_1 final : public LingtongLeech {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Default);
        damageRatio = 1.5;
    }
    void action(Cast& cast) override {
        comeBack(
            cast.aim().opening().weave<qyLingtong_4>().charge().rise().at(27_f).strike().rest().undark());
    }
    void onHurt(const Hit& hit) override {
        if (hit.killed && hero->isAwake()) createBuff(*hero, BUFF_TYPE_PROPERTY_DAMAMGE_PHYSIC, 0.3, 0, 2);
    }
};

/// Feeds on a column; awake, he burns its MP.
class qyLingtong_2 final : public LingtongLeech {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Default, ESubTargetType::Column);
        damageRatio = 0.5;
    }
    void action(Cast& cast) override {
        comeBack(cast.aim().weave<qyLingtong_4>().rise().at(15_f).strike().rest());
    }
    void onHurt(const Hit& hit) override {
        if (hero->isAwake()) hit.target.addMpAndTell(-20);
    }
};

const bool added = qySkillSystem::add<qyLingtong_0, qyLingtong_1, qyLingtong_2, qyLingtong_3, qyLingtong_4>(
    3018, "Lingtong");

}  // namespace
