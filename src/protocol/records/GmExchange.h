#pragma once
#include "protocol/records/GmActivity.h"
#include "tables/common/Award.h"

/// Four kinds of operators' activities give things for others, each offer so many times.
struct GmExchange : GmActivity {
    struct Offer {
        /// Its number in requests.
        int Index = 0;
        /// How often it can be had, 0 for any number of times; and how often it was.
        int LimitNum = 0;
        int ExchangeNum = 0;
        /// What it takes: tokens, diamonds, and things that are bare ids where one of each is enough.
        int CostNum = 0;
        int CostDiamond = 0;
        int SalePrice = 0;
        Value TemplateList;
        std::vector<Award> AwardList;
        /// What trades give, in place of the awards.
        std::vector<Award> ExchangeList;

        bool isLimited() const { return LimitNum != 0; }
        int timesLeft() const { return std::max(LimitNum - ExchangeNum, 0); }
        bool isLeft() const { return !isLimited() || timesLeft() > 0; }
        /// As many as one award can count of all that comes and goes, but always one.
        int mostAtOnce() const;
        const std::vector<Award>& gains() const { return ExchangeList.empty() ? AwardList : ExchangeList; }
        std::vector<Award> price(int tokenId) const;
    };
    enum BoxState : int { Shut = -1, Ready, Opened };
    struct Box {
        int Count = 0;
        BoxState State = Shut;
        std::vector<Award> AwardList;
    };
    /// A bar over the offers, which is filled by what is paid in tokens. Its boxes open one after another.
    struct Theme {
        int Count = 0;
        std::vector<Box> BoxList;
    };

    /// The token that the offers take.
    int TemplateId = 0;
    /// The characters that are collected.
    std::vector<int> TemplateList;
    std::vector<Offer> ExchangeList;
    std::vector<Offer> MutualExchangeDetail;
    std::vector<Offer> GoodsList;
    Theme ThemeInfo;
    /// The picture over a shop; none where it is empty.
    std::string BgImg;
    /// 1 where its goods are marked as cheap.
    int ShowHalf = 0;

    std::vector<Award> priceOf(const Offer& offer) const { return offer.price(TemplateId); }
};
BOOST_DESCRIBE_STRUCT(GmExchange::Offer, (),
                      (Index, LimitNum, ExchangeNum, CostNum, CostDiamond, SalePrice, TemplateList, AwardList,
                       ExchangeList))
BOOST_DESCRIBE_STRUCT(GmExchange::Box, (), (Count, State, AwardList))
BOOST_DESCRIBE_STRUCT(GmExchange::Theme, (), (Count, BoxList))
BOOST_DESCRIBE_STRUCT(GmExchange, (GmActivity),
                      (TemplateId, TemplateList, ExchangeList, MutualExchangeDetail, GoodsList, ThemeInfo,
                       BgImg, ShowHalf))

inline int GmExchange::Offer::mostAtOnce() const {
    constexpr std::int64_t kMost = 999999, kCounted = std::numeric_limits<int>::max() / 2;
    std::vector<Award> all = price(0);
    std::ranges::copy(gains(), std::back_inserter(all));
    std::int64_t most = kMost;
    for (const Award& award : all)
        most = std::min(most, kCounted / std::max<std::int64_t>(award.awardCount, 1));
    return static_cast<int>(std::max<std::int64_t>(most, 1));
}

inline std::vector<Award> GmExchange::Offer::price(int tokenId) const {
    using enum ECommonAwardType;
    std::vector<Award> price{{Item, tokenId, CostNum}, {Diamond, 0, CostDiamond + SalePrice}};
    std::erase_if(price, [](const Award& cost) { return cost.awardCount == 0; });
    for (const Value& thing : TemplateList.items())
        price.push_back(thing.isTable() ? readAward(thing) : Award{Item, thing.integer(), 1});
    return price;
}
