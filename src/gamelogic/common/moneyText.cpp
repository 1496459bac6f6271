/*
 * Finds a price in the first source that has one: the offer, the server's diamond shop, its purple
 * shop, then the table.
 */
#include "gamelogic/common/moneyText.h"

#include "base/data/entryWith.h"
#include "base/text/qyLanguage.h"
#include "base/text/texts.h"
#include "gamecore/player/told.h"
#include "protocol/records/VipInfo.h"
#include "tables/vip/qyVipShopTable.h"

static double listedPrice(int goodsId) {
    const auto diamonds = told(&VipInfo::VipShop);
    // An entry found here ends the search even if its Price is 0.
    if (const auto* goods = entryWith(diamonds, &VipGoods::GoodsId, goodsId)) return goods->Price;
    const auto purple = told(&VipInfo::PurpleShop);
    if (const auto* goods = entryWith(purple, &PurpleGoods::GoodsId, goodsId)) return goods->Price;
    return g_VipShopTable.getOrEmpty(goodsId).price;
}

std::string moneyText(int goodsId, double offered) {
    const double price = offered > 0 ? offered : listedPrice(goodsId);
    // Without a price above zero the text just says to buy.
    return price > 0 ? "￥" + numberText(price) : getStringTable(texts::Buy);
}
