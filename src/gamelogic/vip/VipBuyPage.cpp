/*
 * Fills the page with a card for each entry of the shop that the server has told. Picture, bonus
 * state and the hot mark come from that entry, name and daily diamonds from the shop table.
 */
#include "base/text/qyLanguage.h"
#include "gamecore/player/told.h"
#include "gamelogic/channel/qyChannelUtil_Pay.h"
#include "gamelogic/common/moneyText.h"
#include "gamelogic/vip/VipPages.h"
#include "protocol/records/VipInfo.h"
#include "tables/vip/qyVipShopTable.h"

namespace {

enum Text { FirstBonus = 27201, LaterBonus = 27202, CardBonus = 27203 };

std::string bonusText(const VipGoods& goods) {
    const int daily = g_VipShopTable.getOrEmpty(goods.GoodsId).dailyDiamond;
    // Daily diamonds win over a bonus: with 100 a day and a bonus of 50, the card speaks of the
    // 100.
    if (daily > 0) return formatText(CardBonus, daily);
    if (goods.bonus() == 0) return "";
    return formatText(goods.BuyState == 0 ? FirstBonus : LaterBonus, goods.bonus());
}

void showGoods(Row& card, const VipGoods& goods) {
    card.setPicture("spIcon", "image/vip/" + goods.Icon);
    card.setText("lbName", g_VipShopTable.getGoodName(goods.GoodsId));
    card.setText("lbBonus", bonusText(goods));
    card.setText("lbPrice", moneyText(goods.GoodsId));
    card.setShown("hot", goods.IsHot == 1);
    // Copies the id, as the reference to the goods may be gone by the time of the tap.
    card.onTap([id = goods.GoodsId] { qyChannelUtil_Pay::onPay(id); });
}

}  // namespace

void VipBuyPage::refresh() { list().fill(told(&VipInfo::VipShop), showGoods); }
