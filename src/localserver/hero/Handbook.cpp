/*
 * Counts a target as reached once the player owns at least param2 of the heroes that the handbook
 * lists for the country in param1.
 */
#include "localserver/task/TargetTasks.h"
#include "tables/hero/qyHeroTable.h"

namespace {

bool hasCollected(const Role& role, const qyTargetTaskRecord& target) {
    const auto listed = g_HeroTable.getHeroHandbookList(static_cast<ECountryType>(target.param1));
    return std::ranges::count_if(listed, [&](const qyHeroRecord* hero) {
               return role.game.HeroList.find(hero->id) != nullptr;
           }) >= target.param2;
}

const RegisterTargets collections{ETargetTaskType::HeroHandBook, hasCollected};

}  // namespace
