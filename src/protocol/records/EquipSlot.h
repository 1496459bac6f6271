#pragma once

#include "protocol/records/EquipEntry.h"

/// Where a piece comes from or goes to, in WS_Hero_WearEquip.
struct EquipSlot {
    EEquipSlotType SlotType = EEquipSlotType::Bag;
    int HeroTid = 0;
    /// The piece that is there; 0 for an empty slot of a hero, nothing for the bag as a target.
    Value EquipId{};
};
BOOST_DESCRIBE_STRUCT(EquipSlot, (), (SlotType, HeroTid, EquipId))
