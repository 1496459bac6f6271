#pragma once
#include <span>

#include "tables/city/CityEnums.h"

/// The buildings of the main city. The layout's nodes carry these numbers as their tags.
enum class EBuildingType {
    Pub = 1,
    Bgz,
    World,
    Trial,
    WaWa,
    Arena,
    Shop,
    Preview,
    God = 10,
    Tech,
    Smithy,
    Rank,
    Kuafu,
    Mail,
    Home,
    HeroSoul = 18,
};

struct Building {
    EBuildingType type{};
    /// An interface text.
    int name = 0;
    /// How far the city is scrolled when the building is in view.
    int rotate = 0;
    /// The feature that closes the building as long as it is locked.
    std::optional<EFuncType> function;
};

std::span<const Building> buildings();
/// Null for a number that is no building.
const Building* findBuilding(EBuildingType type);
