/*
 * Keeps the fixed list of the city's buildings and finds one by its number.
 */
#include "tables/city/Buildings.h"

namespace {

// An empty last field means that no feature locks the building. The building numbers skip 9 and
// 17, so they can't serve as an index: Home is number 16 but stands at index 14.
constexpr Building kBuildings[] = {
    {EBuildingType::Pub, 10973, 150, {}},
    {EBuildingType::Bgz, 10974, -150, {}},
    {EBuildingType::World, 10975, -500, EFuncType::World},
    {EBuildingType::Trial, 10976, -300, EFuncType::Trial},
    {EBuildingType::WaWa, 10978, -300, {}},
    {EBuildingType::Arena, 10580, 300, EFuncType::Arena},
    {EBuildingType::Shop, 10977, -600, EFuncType::Shop},
    {EBuildingType::Preview, 11412, -664, {}},
    {EBuildingType::God, 10980, 600, {}},
    {EBuildingType::Tech, 10981, 600, EFuncType::Tech},
    {EBuildingType::Smithy, 10982, 600, EFuncType::Smelt},
    {EBuildingType::Rank, 10983, 550, EFuncType::Rank},
    {EBuildingType::Kuafu, 10984, 550, {}},
    {EBuildingType::Mail, 10985, 550, {}},
    {EBuildingType::Home, 10987, 550, EFuncType::Temple},
    {EBuildingType::HeroSoul, 10986, 550, {}},
};

}  // namespace

std::span<const Building> buildings() { return kBuildings; }

const Building* findBuilding(EBuildingType type) {
    // Searches by type, so a tag that belongs to no building, such as 9, ends in null.
    const auto found = std::ranges::find(kBuildings, type, &Building::type);
    return found == std::end(kBuildings) ? nullptr : found;
}
