#pragma once
#include "base/data/Described.h"
#include "battle/qyCombatDefine.h"

/// What decides a battle beside its record. The same record, options and orders give the same battle.
struct BattleOptions {
    /// Without one it is a local test.
    ECombatType combatType{};
    ETrialType trialType{};
    /// Nightmare levels and legion disputes: the stars count the teams used, not the dead.
    bool gradedByWaves = false;
    /// The player's side casts its ultimates by itself.
    bool autoCombat = false;
    /// Somebody watches and can tap the rings of combos.
    bool withCombos = false;
    /// What a big boss has left of its hit points when the battle begins, in per cent.
    double bossHpPercent = 100;
    /// How hard a friend's boss is.
    int bossDegree = 0;
    /// A new player's first battle, which goes by its script.
    bool isFirstCombat = false;

    bool isPvP() const { return isPvPCombatType(combatType); }
};
BOOST_DESCRIBE_STRUCT(BattleOptions, (),
                      (combatType, trialType, gradedByWaves, autoCombat, withCombos, bossHpPercent,
                       bossDegree, isFirstCombat))
