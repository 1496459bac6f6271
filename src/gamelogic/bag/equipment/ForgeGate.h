#pragma once
#include "protocol/bag/EquipRules.h"
#include "tables/bag/BagEnums.h"
#include "tables/city/CityEnums.h"

/// What a way of growing equipment asks of the player and of the piece.
struct ForgeGate {
    EFuncType function;
    EItemQuality lowest;
    int tooLowText;
};

constexpr std::optional<ForgeGate> forgeGate(EEquipForgeTab tab) {
    switch (tab) {
        case EEquipForgeTab::Emchant:
            return ForgeGate{EFuncType::GemSet, kLowestForGems, 10175};
        case EEquipForgeTab::Cuilian:
            return ForgeGate{EFuncType::Cuilian, kLowestForRefining, 10176};
        case EEquipForgeTab::StarUp:
            return ForgeGate{EFuncType::EquipUpStar, kLowestForStars, 10177};
        default:
            return std::nullopt;
    }
}
