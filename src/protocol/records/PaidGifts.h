#pragma once
#include "protocol/records/PaidGoods.h"
#include "tables/common/ClaimState.h"

// What is bought first and claimed afterwards, in the gift window: members of `VipInfo`.

/// An entry of NovicePack: each can be bought once.
struct NovicePack {
    int GoodsId = 0;
    ClaimState State{};
    std::vector<Award> AwardList;

    bool isOpen() const { return State != ClaimState::Taken; }
};
BOOST_DESCRIBE_STRUCT(NovicePack, (), (GoodsId, State, AwardList))

/// An entry of LimitShop, which sells a hero once for all, and of DailyLimitShop with its small packs.
struct LimitedGift {
    int GoodsId = 0;
    ClaimState State{};
    /// How often it can still be bought.
    int LeftCount = 0;
};
BOOST_DESCRIBE_STRUCT(LimitedGift, (), (GoodsId, State, LeftCount))

/// FirstMonthCard, FirstSuperMonthCard and FirstTwoCard: an award for the first purchase.
struct FirstCardGift {
    ClaimState State{};
    std::vector<Award> AwardList;
};
BOOST_DESCRIBE_STRUCT(FirstCardGift, (), (State, AwardList))

/// MonthCard, SuperMonthCard, and TwoCard for days on which both run.
struct MonthCard {
    /// `NotReached` while it doesn't run.
    ClaimState DailyAward{};
    int LeftDay = 0;
    std::vector<Award> AwardList;
};
BOOST_DESCRIBE_STRUCT(MonthCard, (), (DailyAward, LeftDay, AwardList))

/// PeakCard: the dearer pair. What they bring stands in the settings.
struct PeakCards {
    struct Card {
        int GoodsId = 0;
        ClaimState DailyAward{};
        int LeftDay = 0;
    };
    std::vector<Card> GoodsList;
    ClaimState TwoPeakState{};
};
BOOST_DESCRIBE_STRUCT(PeakCards::Card, (), (GoodsId, DailyAward, LeftDay))
BOOST_DESCRIBE_STRUCT(PeakCards, (), (GoodsList, TwoPeakState))

/// DailyDirect: a free gift a day, and goods that can be bought a few times a day.
struct DailyDirect {
    /// 0 as long as today's free gift waits.
    int DailyAward = 1;
    std::vector<PaidGoods> GoodsList;
};
BOOST_DESCRIBE_STRUCT(DailyDirect, (), (DailyAward, GoodsList))
