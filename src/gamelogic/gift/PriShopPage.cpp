/*
 * Lists the goods of a subscription shop, some priced in diamonds and some in money. Both kinds
 * are turned into an Offer that carries its own buying function, so showOffer() can draw and sell
 * either without knowing which it has. refresh() rebuilds the whole list, diamond goods first, and
 * onSecond() renews just the countdown.
 */
#include "base/data/readIfTold.h"
#include "base/text/TimeText.h"
#include "base/text/texts.h"
#include "gamebase/widget/qyBubble.h"
#include "gamecore/player/serverNow.h"
#include "gamecore/player/told.h"
#include "gamelogic/channel/qyChannelUtil_Pay.h"
#include "gamelogic/common/CostSlot.h"
#include "gamelogic/common/firstAward.h"
#include "gamelogic/common/moneyText.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/gift/GiftPage.h"
#include "protocol/records/VipInfo.h"
#include "protocol/vip/Messages.h"
#include "tables/vip/qyVipShopTable.h"

namespace {

enum Text { RefreshedIn = 11430, SubscribersOnly = 27406 };

/// Goods of either kind.
struct Offer {
    Award award;
    std::string name;
    // Sold disables the button, while Locked leaves it enabled so that a tap can explain who may
    // buy.
    int state;
    /// In diamonds; 0 for what costs money.
    int diamonds;
    std::string price;
    std::function<void()> buy;
};

Offer offerOf(const Subscription::DiamondGoods& goods) {
    const Award award = firstAward(goods.ItemList);
    return {award,       award.name(),
            goods.State, goods.DiamondCost,
            "",          [index = goods.Index] {
                // Captures the index by value, because the goods belong to a copy of the shop that
                // is gone once refresh() returns.
                ask::WS_Vip_SubscribeShop_Req(index); }};
}

Offer offerOf(const Subscription::MoneyGoods& goods) {
    const qyVipShopRecord& record = g_VipShopTable.getOrEmpty(goods.GoodsId);
    return {firstAward(record.awardList),
            record.goodsName.text,
            goods.State,
            0,
            moneyText(goods.GoodsId),
            [id = goods.GoodsId] { qyChannelUtil_Pay::onPay(id); }};
}

void showOffer(Row& cell, const Offer& offer) {
    const bool isSold = offer.state == Subscription::Sold;
    cell.setText("lbName", offer.name);
    cell.setShown("icon", offer.award.awardType != ECommonAwardType{});
    cell.part<qyItem>("icon").refreshAward(offer.award, {.name = false});
    // At most one price is seen: 60 diamonds show the slot, 0 diamonds show the text in lbPrice,
    // and a sold offer shows neither.
    cell.setShown("price", !isSold && offer.diamonds > 0);
    cell.part<CostSlot>("price").show({ECommonAwardType::Diamond, 0, offer.diamonds});
    cell.setShown("lbPrice", !isSold && offer.diamonds == 0);
    cell.setText("lbPrice", offer.price);
    auto& button = cell.part<Button>("btnBuy");
    button.setTitle(getStringTable(isSold ? texts::Bought : texts::Buy));
    button.setEnabled(!isSold);
    // Copies the offer, since the vector it comes from lives no longer than refresh().
    cell.onTap("btnBuy", [offer] {
        if (offer.state == Subscription::Locked) return g_Bubble.bubbleInfo(SubscribersOnly);
        offer.buy();
    });
}

/// The shop of who has a subscription.
class PriShopPage : public GiftPage {
public:
    explicit PriShopPage(qyBaseWnd& window) : GiftPage(window, "pri_shop") {}

    void refresh() override {
        // A default record stands in until the server has told one, so the loops below need no
        // check of their own.
        const Subscription shop = ifTold(&VipInfo::Subscribe).value_or(Subscription());
        std::vector<Offer> offers;
        for (const auto& goods : shop.DiamondShop) offers.push_back(offerOf(goods));
        for (const auto& goods : shop.VipShop) offers.push_back(offerOf(goods));
        list().fill(offers, showOffer);
        // Fills in the countdown at once instead of leaving the label as it was until the next
        // second.
        onSecond();
    }

    void onSecond() override {
        const auto shop = ifTold(&VipInfo::Subscribe);
        if (!shop) return;
        setText("lbTime",
                getStringTable(RefreshedIn) + qyUtil::timeLeftText(secondsUntil(shop->ShopRefresh)));
    }
};

const GiftPages registered = {{EGiftType::PriShop, giftPage<PriShopPage>}};

}  // namespace
