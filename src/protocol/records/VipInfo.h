#pragma once
#include "protocol/records/PaidGifts.h"
#include "tables/vip/VipEnums.h"

// What a player has bought for money, and what is on offer.

/// The growth that purchases bring, and what the next VIP level takes in all.
struct VipBaseInfo {
    double Exp = 0;
    double NextTotalExp = 0;
};
BOOST_DESCRIBE_STRUCT(VipBaseInfo, (), (Exp, NextTotalExp))

/// The gift of a VIP level, which waits to be bought once it is reached.
struct VipLevelGift {
    int Level = 0;
    ClaimState State{};
};
BOOST_DESCRIBE_STRUCT(VipLevelGift, (), (Level, State))

/// Diamonds or a card, for money: an entry of `VipShop`.
struct VipGoods {
    int GoodsId = 0;
    /// 0 while it was never bought.
    int BuyState = 0;
    int IsHot = 0;
    /// In money: 6.99.
    double Price = 0;
    int Diamond = 0;
    std::string Icon;
    EVipGoodsType GoodsType{};
    int FirstDiamond = 0;
    int FollowDiamond = 0;

    /// What the next purchase gives on top.
    int bonus() const { return BuyState == 0 ? FirstDiamond : FollowDiamond; }
};
BOOST_DESCRIBE_STRUCT(VipGoods, (),
                      (GoodsId, BuyState, IsHot, Price, Diamond, Icon, GoodsType, FirstDiamond,
                       FollowDiamond))

/// Purple diamonds for money: an entry of `PurpleShop`.
struct PurpleGoods {
    int GoodsId = 0;
    double Price = 0;
    int Purple = 0;
    int FirstPurple = 0;
    int BuyCount = 0;

    int amount() const { return BuyCount > 0 ? Purple : FirstPurple + Purple; }
};
BOOST_DESCRIBE_STRUCT(PurpleGoods, (), (GoodsId, Price, Purple, FirstPurple, BuyCount))

/// A growth gift that was offered: an entry of `GrowthGift.BuyRecordList`.
struct GrowthGiftOffer {
    int GoodsId = 0;
    int BuyCount = 0;
    std::int64_t EndTm = 0;
};
BOOST_DESCRIBE_STRUCT(GrowthGiftOffer, (), (GoodsId, BuyCount, EndTm))

/// The subscription with its two awards and its shop: `Subscribe`.
struct Subscription {
    /// The awards by the numbers under which they are claimed.
    enum Claim : int { Month = 1, Daily };
    enum Stock : int { Locked, OnSale, Sold };
    struct DiamondGoods {
        int Index = 0;
        int DiamondCost = 0;
        std::vector<Award> ItemList;
        int State = Locked;
    };
    struct MoneyGoods {
        int GoodsId = 0;
        int State = Locked;
    };

    std::int64_t StartTime = 0;
    std::int64_t EndTime = 0;
    std::int64_t ShopRefresh = 0;
    /// Each a `ClaimState`.
    int MonthState = 0;
    int DailyState = 0;
    std::vector<DiamondGoods> DiamondShop;
    std::vector<MoneyGoods> VipShop;
};
BOOST_DESCRIBE_STRUCT(Subscription::DiamondGoods, (), (Index, DiamondCost, ItemList, State))
BOOST_DESCRIBE_STRUCT(Subscription::MoneyGoods, (), (GoodsId, State))
BOOST_DESCRIBE_STRUCT(Subscription, (),
                      (StartTime, EndTime, ShopRefresh, MonthState, DailyState, DiamondShop, VipShop))

struct GrowthGifts {
    std::vector<GrowthGiftOffer> BuyRecordList;
};
BOOST_DESCRIBE_STRUCT(GrowthGifts, (), (BuyRecordList))

struct VipInfo {
    static constexpr const char* kToldAs = "VipInfo";

    ::VipBaseInfo VipBaseInfo;
    std::vector<VipLevelGift> VipGift;
    std::vector<VipGoods> VipShop;
    std::vector<PurpleGoods> PurpleShop;
    Subscription Subscribe;
    GrowthGifts GrowthGift;
    // The gift window's.
    std::vector<::NovicePack> NovicePack;
    std::vector<LimitedGift> LimitShop, DailyLimitShop;
    FirstCardGift FirstMonthCard, FirstSuperMonthCard, FirstTwoCard;
    ::MonthCard MonthCard, SuperMonthCard, TwoCard;
    PeakCards PeakCard;
    ::DailyDirect DailyDirect;
};
BOOST_DESCRIBE_STRUCT(VipInfo, (),
                      (VipBaseInfo, VipGift, VipShop, PurpleShop, Subscribe, GrowthGift, NovicePack,
                       LimitShop, DailyLimitShop, FirstMonthCard, FirstSuperMonthCard, FirstTwoCard,
                       MonthCard, SuperMonthCard, TwoCard, PeakCard, DailyDirect))
