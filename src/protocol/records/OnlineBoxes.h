#pragma once
#include "base/data/Described.h"

/// Boxes that open when their time is up: ActivityAct.OnlineBox.
struct OnlineBoxes {
    struct Slot {
        int Index = 0;
        /// The kind of box in it, 0 while it is empty.
        int BoxId = 0;
        /// The VIP level that may use it.
        int Vip = 0;
        /// The box's wait in minutes, and the moment from which it opens for free.
        int CD = 0;
        std::int64_t EndTm = 0;

        bool isEmpty() const { return BoxId == 0; }
    };
    /// Boxes rolled today, how many a day may be, and what the next one costs; 0 is free.
    int RandomCount = 0;
    int DailyCount = 0;
    int RandomCost = 0;
    std::vector<Slot> SlotList;

    int rollsLeft() const { return DailyCount - RandomCount; }
};
BOOST_DESCRIBE_STRUCT(OnlineBoxes::Slot, (), (Index, BoxId, Vip, CD, EndTm))
BOOST_DESCRIBE_STRUCT(OnlineBoxes, (), (RandomCount, DailyCount, RandomCost, SlotList))
