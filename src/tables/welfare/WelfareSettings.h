#pragma once
#include "base/data/Described.h"
#include "tables/common/Award.h"

/// What has no table of its own.
struct WelfareSettings {
    struct Recharge {
        std::vector<Award> dailyAward;
    };
    /// The daily award beside those for recharging.
    Recharge rechargeTotal;
};
BOOST_DESCRIBE_STRUCT(WelfareSettings::Recharge, (), (dailyAward))
BOOST_DESCRIBE_STRUCT(WelfareSettings, (), (rechargeTotal))
extern WelfareSettings kActCommon;

/// The wheel of wishes. The last step of a price goes on for ever.
struct WishWheelSettings {
    struct Slot {
        int index = 0;
        /// Awards with their weights, `itemRandom`.
        std::vector<Value> itemList;
    };
    int maxRunNum = 0, maxRefreshNum = 0;
    std::vector<int> runCost, refreshCost;
    std::vector<Slot> randSlot;
};
BOOST_DESCRIBE_STRUCT(WishWheelSettings::Slot, (), (index, itemList))
BOOST_DESCRIBE_STRUCT(WishWheelSettings, (), (maxRunNum, maxRefreshNum, runCost, refreshCost, randSlot))
extern WishWheelSettings m_kActWishTurntable;

/// The boxes that open when their time is up.
struct OnlineBoxSettings {
    struct Box {
        int boxid = 0;
        /// Its wait in minutes.
        int cd = 0;
        std::string icon;
        double weight = 0;
        /// Awards, each with its weight behind it.
        std::vector<Value> randItems;
    };
    /// In diamonds for each minute that is left.
    double cdMinuteCost = 0;
    int dailyNum = 0;
    /// The VIP level of each slot, and what each roll of a day costs.
    std::vector<int> slotVip, randCost;
    std::vector<Box> randBoxs;
};
BOOST_DESCRIBE_STRUCT(OnlineBoxSettings::Box, (), (boxid, cd, icon, weight, randItems))
BOOST_DESCRIBE_STRUCT(OnlineBoxSettings, (), (cdMinuteCost, dailyNum, slotVip, randCost, randBoxs))
extern OnlineBoxSettings kOnlineTable;

/// The stages of the lucky diamond.
struct LuckyDiamondSettings {
    struct Win {
        int diamond = 0;
        double weight = 0;
    };
    struct Stage {
        int diamondCost = 0;
        int needVip = 0;
        /// What may be won, the least first: up to each amount, and more than the one before it or the stake.
        std::vector<Win> awardRand;

        int most() const { return awardRand.empty() ? 0 : awardRand.back().diamond; }
        int above(std::size_t win) const { return win == 0 ? diamondCost : awardRand[win - 1].diamond; }
    };
    std::vector<Stage> awardList;
};
BOOST_DESCRIBE_STRUCT(LuckyDiamondSettings::Win, (), (diamond, weight))
BOOST_DESCRIBE_STRUCT(LuckyDiamondSettings::Stage, (), (diamondCost, needVip, awardRand))
BOOST_DESCRIBE_STRUCT(LuckyDiamondSettings, (), (awardList))
extern LuckyDiamondSettings kLuckyDiamondTable;

/// An empty one for a number that isn't there.
inline OnlineBoxSettings::Box getOnlineRandBoxByIndex(int boxId) {
    const auto& boxes = kOnlineTable.randBoxs;
    const auto found = std::ranges::find(boxes, boxId, &OnlineBoxSettings::Box::boxid);
    return found == boxes.end() ? OnlineBoxSettings::Box() : *found;
}

/// The wait for a box in seconds.
inline int getCdByBoxid(int boxId) { return getOnlineRandBoxByIndex(boxId).cd * 60; }
