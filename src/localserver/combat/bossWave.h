#pragma once
#include "localserver/combat/SignedBattle.h"
#include "localserver/hero/Heroes.h"

/// A boss that a whole server or legion fights: alone in the middle, as a hero of the player's level would
/// be, only twice as strong.
inline BattleInfo::Wave bossWave(int heroId, int level) {
    constexpr int kMiddle = 5;
    BattleInfo::Wave wave;
    wave.Factor = 0.5;
    wave.HeroList.push_back(fighter(newHero(heroId, level), kMiddle, true));
    return wave;
}
