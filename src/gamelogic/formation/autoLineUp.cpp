/*
 * Works out which hero goes on which slot of a formation, as a map from slot to hero id, and
 * changes nothing in the player's formation itself. Both functions sort heroes by depth and deal
 * them out to the shape's cells in the order that the shape lists them. autoLineUp picks from all
 * heroes and also fills supporters' slots; fightersIn only rearranges those who fight already.
 */
#include "gamelogic/formation/autoLineUp.h"

#include "gamecore/player/formation/qyFormation.h"
#include "gamecore/player/hero/qyHeroHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "tables/formation/FormationSlots.h"
#include "tables/hero/qyHeroTable.h"

namespace {

constexpr std::array kFrontToBack = {EHeroType::Tili, EHeroType::Force, EHeroType::Intelligence};

// The hero type's index in kFrontToBack: 0 for Tili, 1 for Force, 2 for Intelligence. A type that
// is not in the list gets 3 and so stands behind the rest.
auto depthOf(const HeroEntry* hero) {
    return std::ranges::find(kFrontToBack, g_HeroTable.getOrEmpty(hero->id()).heroType) -
           kFrontToBack.begin();
}

const auto& cellsOf(int techId) {
    const FormationShape* shape = findFormationShape(techId);
    return (shape ? *shape : FormationSlots.front()).slots;
}

}  // namespace

std::map<int, int> autoLineUp(int techId) {
    const auto& cells = cellsOf(techId);
    std::vector<int> slots(cells.begin(), cells.end());
    // Supporters' slots are numbered after the cells. Appending them here keeps the fighting cells
    // first in line for the strongest heroes.
    for (int slot = qyFormation::kCells + 1; slot <= qyFormation::kSlots; ++slot)
        if (qyFormation::canPartner(slot)) slots.push_back(slot);

    auto heroes = g_Self->kHeroHandler->getSortedHeros();
    // Only the heroes who will fight are sorted by depth. Sorting the whole list would let a weak
    // but sturdy hero push a strong one out of the cells. The stable sort keeps the order of
    // strength within a type, and the min keeps the span inside a list shorter than the shape.
    std::ranges::stable_sort(std::span(heroes).first(std::min(heroes.size(), cells.size())), {}, depthOf);
    std::map<int, int> lineUp;
    // With five cells, two open supporters' slots and six heroes, the sixth becomes a supporter
    // and the last slot is missing from the map.
    for (std::size_t i = 0; i < std::min(heroes.size(), slots.size()); ++i)
        lineUp[slots[i]] = heroes[i]->id();
    return lineUp;
}

std::map<int, int> fightersIn(int techId) {
    std::vector<const HeroEntry*> fighters;
    for (const int id : g_Self->kFormation->getWorkingHeroIds())
        fighters.push_back(g_Self->kHeroHandler->getHeroByTemplateId(id));
    std::ranges::stable_sort(fighters, {}, depthOf);
    std::map<int, int> lineUp;
    // Every cell gets a 0 first, so whoever applies the map also clears the cells that the new
    // shape leaves free. Supporters' slots are not in it.
    for (int cell = 1; cell <= qyFormation::kCells; ++cell) lineUp[cell] = 0;
    const auto& cells = cellsOf(techId);
    for (std::size_t i = 0; i < std::min(fighters.size(), cells.size()); ++i)
        lineUp[cells[i]] = fighters[i]->id();
    return lineUp;
}
