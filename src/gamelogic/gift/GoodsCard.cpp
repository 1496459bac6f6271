/*
 * Draws one article of the gift window and handles its button. PaidGoods tells the limit, the
 * number bought and the awards, while the name comes from the shop table. A GoodsId of 0 marks the
 * free daily gift, which changes the name, the title of the button and what a tap does.
 */
#include "gamelogic/gift/GoodsCard.h"

#include "base/text/AmountText.h"
#include "base/text/texts.h"
#include "gamebase/widget/qyBubble.h"
#include "gamelogic/channel/qyChannelUtil_Pay.h"
#include "gamelogic/common/moneyText.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/common/timesLeftText.h"
#include "protocol/welfare/Messages.h"
#include "tables/vip/qyVipShopTable.h"

namespace {

enum Text { BoughtOut = 27402, Free = 27403, DailyGift = 27404 };

struct Tier {
    int fromPrice;
    std::string_view colour, picture;
};
constexpr Tier kPlain = {0, "blue", "image/gift/card0.png"};
/// Of the coins for draws, the dearest first.
constexpr Tier kTiers[] = {{3000, "red", "image/gift/card3.png"},
                           {649, "gold", "image/gift/card2.png"},
                           {328, "purple", "image/gift/card1.png"}};

// Takes the first tier whose price is reached, so kTiers has to run from dear to cheap: 700 misses
// 3000 and gets gold at 649, and 100 reaches none and stays plain. Goods of other types are plain
// at any price.
const Tier& tierOf(const qyVipShopRecord& goods) {
    const bool isCoin =
        goods.goodsType == EVipGoodsType::PrivilegeLimit || goods.goodsType == EVipGoodsType::TreasureLimit;
    const auto tier =
        std::ranges::find_if(kTiers, [&](const Tier& one) { return goods.price >= one.fromPrice; });
    return isCoin && tier != std::end(kTiers) ? *tier : kPlain;
}

bool isFree(const PaidGoods& goods) { return goods.GoodsId == 0; }

std::string priceOf(const PaidGoods& goods) {
    if (isFree(goods)) return getStringTable(goods.isSoldOut() ? texts::Taken : Free);
    return moneyText(goods.GoodsId);
}

void get(const PaidGoods& goods) {
    // Asked before isFree, so a free gift already taken gets the bubble too and sends no request.
    if (goods.isSoldOut()) return g_Bubble.bubbleInfo(BoughtOut);
    if (isFree(goods)) {
        ask::WS_ActivityAct_DailyDirectDaily_Req();
        return;
    }
    qyChannelUtil_Pay::onPay(goods.GoodsId);
}

}  // namespace

// Counts down the awards as places are filled, then gives the last item the number that found no
// place: 6 awards in 4 places leave 2. Without awards last stays null and nothing is marked.
void showContents(Row& card, const std::vector<Award>& awards) {
    qyItem* last = nullptr;
    std::size_t left = awards.size();
    card.fillPlaces("award.", awards, [&](Parts& line, const Award& award) {
        --left;
        last = &line.part<qyItem>("icon");
        last->refreshAward(award, {.name = false, .count = false});
        line.setText("lbName", award.name());
        line.setText("lbCount", "x" + amountText(award.awardCount));
    });
    if (last) last->setMore(left, awards);
}

void showGoodsCard(Row& card, const PaidGoods& goods) {
    const Tier& tier = tierOf(g_VipShopTable.getOrEmpty(goods.GoodsId));
    card.setPicture("spCard", tier.picture);
    card.setText("lbName",
                 isFree(goods) ? getStringTable(DailyGift) : g_VipShopTable.getGoodName(goods.GoodsId));
    card.part<Label>("lbName").setColor(styleColor(tier.colour));
    // A LimitNum of 0 means there is no limit to show.
    card.setShown("lbLimit", goods.LimitNum != 0);
    card.setText("lbLimit", timesLeftText(goods.BuyCount, goods.LimitNum));
    showContents(card, goods.AwardList);
    auto& button = card.part<Button>("btnBuy");
    button.setTitle(priceOf(goods));
    button.setGrey(goods.isSoldOut());
    // Captures a copy, because the caller's list may be gone by the time of the tap, like the
    // local one in DailyDirectPage.
    card.onTap("btnBuy", [goods] { get(goods); });
}
