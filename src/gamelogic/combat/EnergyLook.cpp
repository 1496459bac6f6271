/*
 * Reduces a unit's counters to plain values that can be compared. A visible energy comes before
 * the counter, and a unit with neither gets the default look, whose maxCount of 0 means that
 * nothing shows.
 */
#include "gamelogic/combat/EnergyLook.h"

#include "battle/qyHero.h"

namespace {

EnergyLook lookOf(const qyHeroEnergy& energy) {
    EnergyLook look{.count = energy.getCount(),
                    .maxCount = energy.maxCount,
                    .share = energy.share,
                    .halo = "energy_point_halo",
                    .greysEmptyPips = true};
    // All places get the same picture, whatever maxCount is; greysEmptyPips sets the empty ones
    // apart.
    look.pips.fill("energy_point_1");
    return look;
}

EnergyLook lookOf(const HeroCounter& counter) {
    EnergyLook look{.count = counter.getCount(), .maxCount = counter.maxCount, .halo = counter.halo()};
    for (int place = 0; place < counter.maxCount; ++place)
        look.pips[static_cast<std::size_t>(place)] = counter.pip(place);
    return look;
}

}  // namespace

EnergyLook EnergyLook::of(const qyHero& hero) {
    if (hero.energy.visible) return lookOf(hero.energy);
    if (hero.counter) return lookOf(*hero.counter);
    return {};
}
