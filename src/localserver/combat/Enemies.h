#pragma once
#include "battle/qyCombatDefine.h"
#include "protocol/records/BattleInfo.h"
#include "protocol/records/GameData.h"

// Whoever the design data send against the player. Other players fight with their own line-ups
// (SignedBattle.h).

struct Request;

struct Enemy {
    int templateId = 0;
    int level = 1;
    /// The cell of the grid, 1 to 9.
    int slot = 0;
    bool isBoss = false;
    /// Multiplies what somebody fresh hits, bears and withstands at this level.
    double strength = 1;
    /// Multiplies the hit points besides.
    double toughness = 1;
    /// The strength raises its defence, too. Where it doesn't, fights are sooner decided.
    bool isArmoured = true;
    /// Its ratings rise with its level as those of players do by their techs. A boss that many fight keeps
    /// its own.
    bool gainsRatings = true;
};

/// Fights with the whole kit: troops and bosses know every skill, heroes those of players' heroes of their
/// level.
BattleInfo::Hero enemy(const Enemy& enemy);

/// Changes how much somebody hits and bears. Who hits more and bears less is as strong, but sooner decided.
void sharpen(std::vector<AttributeValue>& attributes, double attack, double life);

/// A boss that many fight: alone in the middle, of the player's level, twice as strong as fresh heroes if not
/// more.
BattleInfo::Wave bossWave(int templateId, int level, double strength = 2);

/// What one of the cast deals to a boss in a fight, as it would really go. It is always the same.
double damageInFight(const GameData& other, const BattleInfo::Wave& boss, ECombatType kind, int rounds);
/// The hit points with which a boss begins such a fight, unhurt.
double lifeInFight(const BattleInfo::Wave& boss, ECombatType kind);
/// The damage that a result reports, as far as the boss has so much life.
double damageReported(const Request& result, const BattleInfo::Wave& boss, ECombatType kind);
