#include "gamelogic/combat/EnergyLook.h"

#include "battle/qyHero.h"

namespace {

EnergyLook lookOf(const qyHeroEnergy& energy) {
    EnergyLook look{.count = energy.getCount(),
                    .maxCount = energy.maxCount,
                    .share = energy.share,
                    .halo = "energy_point_halo",
                    .greysEmptyPips = true};
    look.pips.fill("energy_point_1");
    return look;
}

EnergyLook lookOf(const qyHeroEnergyCaopi& stones) {
    constexpr std::string_view kStones[] = {"energy_caopiempty", "energy_caopihei", "energy_caopibai"};
    EnergyLook look{.count = stones.getCount(), .maxCount = stones.maxCount, .halo = "energy_caopi_halo"};
    std::ranges::transform(stones.slots, look.pips.begin(),
                           [&](EQizi stone) { return kStones[static_cast<int>(stone)]; });
    return look;
}

EnergyLook lookOf(const qyHeroEnergySunhao& baoli) {
    EnergyLook look{.count = baoli.getCount(), .maxCount = baoli.maxCount, .halo = "energy_sunhao_halo"};
    look.pips.fill("energy_sunhao_green");
    std::fill_n(look.pips.begin(), look.count, "energy_sunhao_red");
    return look;
}

}  // namespace

EnergyLook EnergyLook::of(const qyHero& hero) {
    if (hero.energy.visible) return lookOf(hero.energy);
    if (hero.energyCaopi.visible) return lookOf(hero.energyCaopi);
    if (hero.energySunhao.visible) return lookOf(hero.energySunhao);
    return {};
}
