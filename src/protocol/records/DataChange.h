#pragma once
#include "base/data/Described.h"

/// What has become of the things of one kind: whole entries, and the ids of those that are gone.
struct ListChange {
    std::vector<Value> New, Update, Del;
};
BOOST_DESCRIBE_STRUCT(ListChange, (), (New, Update, Del))

/// The same of all that a player owns, as answers tell it.
struct DataChange {
    ListChange BagItem, HeroFrag, EquipFrag, BagEquip, Hero;
};
BOOST_DESCRIBE_STRUCT(DataChange, (), (BagItem, HeroFrag, EquipFrag, BagEquip, Hero))

/// Both in an answer. What has no wealth changes none.
struct PossessionChange {
    Value Wealth;
    ::DataChange DataChange;
};
BOOST_DESCRIBE_STRUCT(PossessionChange, (), (Wealth, DataChange))
