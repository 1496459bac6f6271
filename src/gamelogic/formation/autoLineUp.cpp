#include "gamelogic/formation/autoLineUp.h"

#include "gamecore/player/formation/qyFormation.h"
#include "gamecore/player/hero/qyHeroHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "tables/formation/FormationSlots.h"
#include "tables/hero/qyHeroTable.h"

namespace {

constexpr std::array kFrontToBack = {EHeroType::Tili, EHeroType::Force, EHeroType::Intelligence};

auto depthOf(const HeroEntry* hero) {
    return std::ranges::find(kFrontToBack, g_HeroTable.getOrEmpty(hero->id()).heroType) -
           kFrontToBack.begin();
}

}  // namespace

std::map<int, int> autoLineUp(int techId) {
    const FormationShape* shape = findFormationShape(techId);
    const auto& cells = (shape ? *shape : FormationSlots.front()).slots;
    std::vector<int> slots(cells.begin(), cells.end());
    for (int slot = qyFormation::kCells + 1; slot <= qyFormation::kSlots; ++slot)
        if (qyFormation::canPartner(slot)) slots.push_back(slot);

    auto heroes = g_Self->kHeroHandler->getSortedHeros();
    std::ranges::stable_sort(std::span(heroes).first(std::min(heroes.size(), cells.size())), {}, depthOf);
    std::map<int, int> lineUp;
    for (std::size_t i = 0; i < std::min(heroes.size(), slots.size()); ++i)
        lineUp[slots[i]] = heroes[i]->id();
    return lineUp;
}
