#pragma once
#include "protocol/records/VipInfo.h"

/// What the player has bought of VIP privileges, and the gifts that are offered as the player grows.
class qyVipHandler {
public:
    /// A subscription is running.
    bool bSubscribe() const;
    VipLevelGift getVipGiftDetailByLevel(int level) const;
    /// Whether one of the levels that the player has reached offers its gift.
    bool hasVipLevelGift() const;
    /// Such a gift has its price.
    bool canBuyLevelGift(int level) const;
    /// Any of them.
    bool canBuyLevelGift() const;

    /// Has the server offer the growth gifts whose milestones are reached.
    void onSecond() { activeGrowthGift(); }
    void activeGrowthGift();
    /// The offer of a growth gift, or nothing while it was never made.
    std::optional<GrowthGiftOffer> getBuyRecord(int goodsId) const;
    /// The open offer of a kind, or nothing.
    std::optional<GrowthGiftOffer> getGrowthGiftByType(E_GROWTH_TYPE kind) const;
    struct OpenGift {
        std::optional<GrowthGiftOffer> offer;
        E_GROWTH_TYPE kind;
    };
    /// The first open offer, or nothing.
    OpenGift getGrowthGift() const;
    void updateGrowthGift(const Value& growthGift);

private:
    /// Whether its kind waits for this goods: it is on offer, or the server is to offer it.
    bool optionGrowthGift(int goodsId);
    void askFor(int goodsId);

    /// A request that wasn't granted is made again after ever longer pauses.
    struct Asked {
        double again = 0;
        double pause = 0;
    };
    std::map<int, Asked> asked_;
};
