#pragma once
#include "protocol/records/EquipEntry.h"
#include "protocol/records/ItemEntry.h"

class qyItem;

/// What one card of the bag stands for. It points nowhere, so it may outlive the thing.
struct BagEntry {
    enum class Kind { Item, Equip, Fragment };

    Kind kind{};
    ItemEntry stack;
    EquipEntry::Id equipId{};

    /// Null for what is no piece of equipment, or has left the bag.
    const EquipEntry* equip() const;
    bool canCompose() const;
    void showOn(qyItem& icon) const;
};

/// In the order of the cards. Sub-tabs count from 1.
std::vector<BagEntry> bagEntries(EBagTab tab, int subTab);
