#pragma once
#include "tables/city/Buildings.h"

/// What a building is for: where a tap leads, and when it bears which mark. A mark without a test never
/// shows.
struct BuildingUse {
    EBuildingType type{};
    void (*enter)() = nullptr;
    bool (*hasNews)() = nullptr;  ///< the red dot
    bool (*canGrow)() = nullptr;  ///< the arrow: something there can be raised, at a price
    bool (*hasDiscount)() = nullptr;
    bool (*hasDoubleDrop)() = nullptr;
    /// Marked as new from its opening until the first visit.
    bool isNewAtFirst = false;
    /// All that lies behind it. While nothing of it is open, the building looks locked, yet a tap tells more.
    std::vector<EFuncType> features = {};
};

const BuildingUse& useOf(EBuildingType type);
