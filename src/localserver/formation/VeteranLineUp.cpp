#include "localserver/hero/Heroes.h"
#include "localserver/role/NewRole.h"
#include "tables/formation/FormationSlots.h"

namespace {

/// The fighters of the first day have stayed, and stand in the first formation.
void takeFormation(Role& role) {
    std::vector<int> heroes;
    for (const auto& [slot, hero] : fighters(role.game)) heroes.push_back(hero->id());
    lineUp(role.game, FormationSlots.front(), heroes);
}

const VeteranShare share{takeFormation};

}  // namespace
