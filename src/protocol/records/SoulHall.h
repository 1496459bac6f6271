/*
 * Records which souls lie at which positions of each hall, with the attribute bonuses, and answers
 * lookups by linear search through the slots.
 */
#pragma once
#include "base/data/Described.h"
#include "tables/hero/HeroEnums.h"

/// The souls that were bought for a hall, and what they add.
struct SoulHall {
    static constexpr int kPositions = 5;
    static constexpr int kQualities = 5;

    struct Soul {
        int HeroSoulId = 0;
    };
    /// A position that is lit.
    struct Slot {
        int Position = 0;
        std::vector<Soul> SoulList;
    };
    struct Bonus {
        int Position = 0;
        EAttrType AttrType{};
        double AttrValue = 0;
    };

    int HallId = 0;
    std::vector<Slot> HeroSoulList;
    std::vector<Bonus> HeroAddAttrList;

    // An entry in the list is what lights a position, even when its SoulList is empty.
    bool isLit(int position) const { return std::ranges::count(HeroSoulList, position, &Slot::Position) > 0; }
    // Only the first slot with this position is searched. An unlit position gives false, and the
    // check against end() must come first, since slot can't be dereferenced there. With souls 7
    // and 9 at position 2, holds(2, 9) is true.
    bool holds(int position, int soulId) const {
        const auto slot = std::ranges::find(HeroSoulList, position, &Slot::Position);
        return slot != HeroSoulList.end() &&
               std::ranges::count(slot->SoulList, soulId, &Soul::HeroSoulId) > 0;
    }
};
BOOST_DESCRIBE_STRUCT(SoulHall::Soul, (), (HeroSoulId))
BOOST_DESCRIBE_STRUCT(SoulHall::Slot, (), (Position, SoulList))
BOOST_DESCRIBE_STRUCT(SoulHall::Bonus, (), (Position, AttrType, AttrValue))
BOOST_DESCRIBE_STRUCT(SoulHall, (), (HallId, HeroSoulList, HeroAddAttrList))

struct SoulHalls {
    static constexpr const char* kToldAs = "HeroSoulHallInfo";

    std::vector<SoulHall> HeroSoulHallList;
};
BOOST_DESCRIBE_STRUCT(SoulHalls, (), (HeroSoulHallList))
