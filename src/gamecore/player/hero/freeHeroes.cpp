/*
 * Filters the hero list and ranks the rest by FV, handing out pointers into g_GameData.HeroList
 * that hold only while that list stays as it is.
 */
#include "gamecore/player/hero/freeHeroes.h"

#include "gamecore/GameData.h"
#include "gamecore/player/formation/qyFormation.h"
#include "gamecore/player/qySelfRole.h"

std::vector<const HeroEntry*> freeHeroes(int master) {
    std::vector<const HeroEntry*> free;
    for (const HeroEntry& hero : g_GameData.HeroList)
        if (hero.id() != master && hero.PartnerInfo.MasterTid == 0 &&
            !g_Self->kFormation->isInFormation(hero.id()))
            free.push_back(&hero);
    // Stable, so equals keep their order in the list.
    std::ranges::stable_sort(free, std::greater(),
                             [](const HeroEntry* hero) { return hero->HeroBaseInfo.FV; });
    return free;
}
