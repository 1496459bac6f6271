#include "localserver/hero/Heroes.h"
#include "localserver/role/NewRole.h"
#include "tables/hero/qyHeroTable.h"

namespace {

constexpr int kFragments = 400;
constexpr int kFewFragments = 5;
constexpr int kSkillPoints = 5000;
/// From 0 for a hero that has just come to this for one that fights.
constexpr int kMostGrowth = 8;

void recruit(Role& role, int id, int growth) {
    const int level = std::max(1, (role.level() - 10) * growth / kMostGrowth);
    HeroEntry hero = grownHero(id, level, growth * 4, growth);
    hero.HeroSubInfo.SkillPoint = kSkillPoints;
    role.game.HeroList.put(std::move(hero));
}

/// Of three heroes one is owned, one can be composed, and one is far off.
void gatherHeroes(Role& role) {
    const std::vector<int>& lineUp = role.game.Formation.Layout;
    int count = 0;
    for (const qyHeroRecord& hero : g_HeroTable.records()) {
        if (!hero.preShow) continue;
        const int third = count++ % 3;
        const bool isOwned = third == 0 || role.game.HeroList.find(hero.id);
        if (isOwned)
            recruit(role, hero.id, std::ranges::count(lineUp, hero.id) ? kMostGrowth : count % kMostGrowth);
        Role::add(role.game.HeroFragList, hero.id, isOwned || third == 1 ? kFragments : kFewFragments);
    }
}

const VeteranShare share{gatherHeroes, Turn::Early};

}  // namespace
