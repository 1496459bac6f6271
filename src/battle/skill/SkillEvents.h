#pragma once
#include <bitset>

/// What a unit's skills are told of, whoever acts. Each has its function in `qyBaseSkill`.
enum class ESkillEvent {
    DeathActionDue,
    NewBigRound,
    NewRound,
    TurnEnded,
    HpChanged,
    Beaten,
    BuffReceived,
    UltimateEnded,
    Count,
};

using SkillEvents = std::bitset<static_cast<std::size_t>(ESkillEvent::Count)>;
