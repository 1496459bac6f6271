#pragma once
#include "battle/skill/Skills.h"

// Skills that units are taught to see what the rules do with them.

/// Counts when and how often it answers.
struct Answer : qyBaseSkill {
    void action(Cast& cast) override {
        cast.run([this] { ++times; }).finish();
    }
    int times = 0;
};
struct AnswerBlow final : Answer {
    void initMy() override { passiveTriggerType = EPassiveTriggerType::Beattacked; }
};
struct AnswerDeath final : Answer {
    void initMy() override { passiveTriggerType = EPassiveTriggerType::DeathAttack; }
};
struct AnswerOthersDeath final : Answer {
    void initMy() override { passiveTriggerType = EPassiveTriggerType::NonMyDied; }
};

/// Strikes back whenever it is struck.
struct Revenge final : qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Default);
        passiveTriggerType = EPassiveTriggerType::Beattacked;
    }
    void action(Cast& cast) override {
        cast.aim({hero->lastAttacker}).rise().at(5_f).strike().rest().finish();
    }
};

/// Strikes everybody twice.
struct Sweep final : qyBaseSkill {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Random_5); }
    void action(Cast& cast) override { cast.aim().rise().at(5_f).strike().at(10_f).strike().rest().finish(); }
};
