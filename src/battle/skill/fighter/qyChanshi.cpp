#include "battle/skill/Skills.h"

// A monk who shelters his side and heals himself.

namespace {

class qyChanshiPrayer : public qyBaseSkill {
protected:
    Cast& pray(Cast& cast, BattleTime heard) {
        cast.rise({.sequence = ANIMATION_SEQUENCE_SHOW, .effect = false}).at(heard);
        return cast.run([this] { cure(*hero, hero->maxHp * 0.05 + getDamageAbsBase()); });
    }
};

/// He heals after each of his casts.
class qyChanshi_2 final : public qyChanshiPrayer {
    void actionEx(Cast& cast) override { pray(cast, 0.5_s).rest(); }
};

/// He may heal when he is hit; nobody waits for him to finish.
class qyChanshi_3 final : public qyChanshiPrayer {
    void initMy() override { passiveTriggerType = EPassiveTriggerType::Beattacked; }
    void action(Cast& cast) override {
        if (isSucceedRate(300)) pray(cast, 0.6_s).run([this] { endCast(); }).retreat().rest(0.6_s).finish();
    }
};

class qyChanshi_0 final : public qyBaseSkill {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Random_1); }
    void action(Cast& cast) override {
        cast.aim().charge().rise().at(0.2_s).strike().rest().retreat().weave<qyChanshi_2>().finish();
    }
};

/// For a turn nothing hurts his side.
class qyChanshi_1 final : public qyBaseSkill {
    void initMy() override { aimAt(ESideType::Self, ETargetType::Random_5); }
    void action(Cast& cast) override {
        cast.aim().opening().rise().at(0.9_s).each([this](qyHero& ally) {
            ally.resume();
            createWudiImmuneShield(ally, 1);
        });
        cast.rest().weave<qyChanshi_2>().undark().retreat().finish();
    }
};

const bool added = qySkillSystem::add<qyChanshi_0, qyChanshi_1, qyChanshi_2, qyChanshi_3>(25, "Chanshi");

}  // namespace
