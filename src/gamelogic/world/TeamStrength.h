#pragma once
#include "gamecore/player/hero/qyHeroHandler.h"
#include "gamecore/player/qySelfRole.h"

/// The fight value of some of the player's heroes together.
inline double strengthOf(const std::vector<int>& heroes) {
    double strength = 0;
    for (const int id : heroes)
        if (const HeroEntry* hero = g_Self->kHeroHandler->getHeroByTemplateId(id))
            strength += hero->HeroBaseInfo.FV;
    return strength;
}
