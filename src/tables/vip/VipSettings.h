#pragma once
#include "base/data/Described.h"
#include "tables/common/Award.h"

/// What cards, subscriptions and packs give beyond their rows in the table of paid goods: awards, the
/// subscription's shop, and the goods that belong to each.
struct VipSettings {
    struct Gift {
        std::vector<Award> awardList;
    };
    struct Subscription {
        struct Goods {
            int diamondCost = 0;
            std::vector<Award> awardList;
        };
        std::vector<Award> monthAward, dailyAward;
        std::vector<Goods> diamondShop;
        /// What it sells for money.
        std::vector<int> vipShop;
    };
    /// A free gift a day, and goods that can be bought a few times a day.
    struct DailyDirect {
        struct Goods {
            int goodsId = 0, limitLevel = 0, limitNum = 0;
        };
        std::vector<Award> dailyAward;
        std::vector<Goods> goodsList;
    };
    struct NovicePacks {
        struct Pack {
            int goodsId = 0;
            std::vector<Award> awardList;
        };
        std::vector<Pack> goodsList;
    };
    struct PeakCards {
        struct Card {
            int goodsId = 0, cardDays = 0;
            std::vector<Award> dailyAward;
        };
        std::vector<Card> goodsList;
        std::vector<Award> twoCardAward;
    };
    Gift firstMonthCard, firstSuperMonthCard, firstTwoCard, twoCardAward;
    Subscription subscribe;
    DailyDirect dailyDirect;
    NovicePacks novicePack;
    PeakCards peakCard;
};
BOOST_DESCRIBE_STRUCT(VipSettings::Gift, (), (awardList))
BOOST_DESCRIBE_STRUCT(VipSettings::Subscription::Goods, (), (diamondCost, awardList))
BOOST_DESCRIBE_STRUCT(VipSettings::Subscription, (), (monthAward, dailyAward, diamondShop, vipShop))
BOOST_DESCRIBE_STRUCT(VipSettings::DailyDirect::Goods, (), (goodsId, limitLevel, limitNum))
BOOST_DESCRIBE_STRUCT(VipSettings::DailyDirect, (), (dailyAward, goodsList))
BOOST_DESCRIBE_STRUCT(VipSettings::NovicePacks::Pack, (), (goodsId, awardList))
BOOST_DESCRIBE_STRUCT(VipSettings::NovicePacks, (), (goodsList))
BOOST_DESCRIBE_STRUCT(VipSettings::PeakCards::Card, (), (goodsId, cardDays, dailyAward))
BOOST_DESCRIBE_STRUCT(VipSettings::PeakCards, (), (goodsList, twoCardAward))
BOOST_DESCRIBE_STRUCT(VipSettings, (),
                      (firstMonthCard, firstSuperMonthCard, firstTwoCard, twoCardAward, subscribe,
                       dailyDirect, novicePack, peakCard))

extern VipSettings kVipBase;
