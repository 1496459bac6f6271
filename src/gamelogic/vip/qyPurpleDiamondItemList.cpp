/*
 * Fills the page with cards for purple diamonds, sorted by price, and marks those whose first
 * purchase brings more than its price. A tap starts the payment with money straight away.
 */
#include "gamelogic/vip/qyPurpleDiamondItemList.h"

#include "base/text/qyLanguage.h"
#include "gamecore/player/told.h"
#include "gamelogic/channel/qyChannelUtil_Pay.h"
#include "gamelogic/common/moneyText.h"
#include "protocol/records/VipInfo.h"
#include "tables/vip/qyVipShopTable.h"

namespace {

enum Text { PurpleDiamonds = 10495, FirstDoubled = 27211, FirstPercent = 27212 };

/// What the first purchase brings, in percent of its price; nothing where it brings no more than later ones.
std::optional<int> firstPercent(const PurpleGoods& goods) {
    // The price is checked here too, because the next line divides by it.
    if (goods.FirstPurple <= 0 || goods.BuyCount > 0 || goods.Price <= 0) return std::nullopt;
    // An amount of 900 at a price of 600 gives 150; 600 at 600 gives 100, which is no gain and so
    // yields nothing.
    const auto percent = static_cast<int>(std::lround(100.0 * goods.amount() / goods.Price));
    return percent > 100 ? std::optional(percent) : std::nullopt;
}

void showGoods(Row& card, const PurpleGoods& goods) {
    const auto percent = firstPercent(goods);
    card.setPicture("spIcon", "image/vip/red/" + g_VipShopTable.getOrEmpty(goods.GoodsId).icon);
    card.setText("lbAmount", getStringTable(PurpleDiamonds) + std::to_string(goods.amount()));
    card.setShown("percent", percent.has_value());
    // Exactly 200 has a wording of its own. Without a percentage the text is made with 0, but the
    // line above has hidden the mark.
    card.setText("lbPercent", percent == 200 ? getStringTable(FirstDoubled)
                                             : formatText(FirstPercent, percent.value_or(0)));
    card.setText("lbPrice", moneyText(goods.GoodsId));
    card.onTap([id = goods.GoodsId] { qyChannelUtil_Pay::onPayWithMoney(id); });
}

}  // namespace

void qyPurpleDiamondItemList::refresh() {
    auto goods = ifTold(&VipInfo::PurpleShop);
    // Until the shop is told, the list stays as it is.
    if (!goods) return;
    // Stable, so goods of equal price keep the server's order.
    std::ranges::stable_sort(*goods, {}, &PurpleGoods::Price);
    list().fill(*goods, showGoods);
}
