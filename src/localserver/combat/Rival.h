#pragma once
#include "protocol/records/BattleInfo.h"
#include "protocol/records/GameData.h"

/// Another player as they come to a fight. Others hold back or outdo themselves, so that everybody meets a
/// match. What is told of them before and what the battle brings are both made of this: so nobody meets
/// another strength than was shown.
struct Rival {
    enum class Effort {
        /// Who holds back hits and bears less, and who gives more only hits harder: either way it is decided
        /// sooner.
        Decisive,
        /// Less or more in everything.
        Even,
    };

    /// As strong as they are.
    Rival(const GameData& player);
    Rival(const GameData& player, double asStrongAs, Effort how = Effort::Decisive);

    BattleInfo::Player card() const;
    BattleInfo::Wave wave() const;

    const GameData& game;
    double fightValue;
    Effort effort = Effort::Decisive;
};

/// A strength near that one. Nobody is exactly as strong as the next.
double about(const GameData& player, double fightValue);
