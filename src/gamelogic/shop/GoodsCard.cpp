/*
 * Fills one shop card from an offer, showing either its price or, greyed, that it is sold, and
 * leads a tap to the purchase window.
 */
#include "gamelogic/shop/GoodsCard.h"

#include "base/text/texts.h"
#include "gamelogic/common/CostSlot.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/shop/Openers.h"

void showGoods(Row& card, const ShopItem& goods, EShopType shop) {
    card.part<qyItem>("icon").refreshAward(goods.Item, {.name = false, .glow = goods.IsPrecious});
    const bool isPiece = goods.Item.awardType == ECommonAwardType::HeroFrag;
    card.setText("lbName", goods.Item.name() + (isPiece ? getStringTable(texts::Fragment) : ""));
    card.part<CostSlot>("price").show(goods.Price);
    card.setShown("price", !goods.IsSold);
    card.setShown("sold", goods.IsSold);
    card.root().setGrey(goods.IsSold);
    // Copies the offer, as the tap may come long after the caller's goods are gone. Icon and card
    // share the handler, which does nothing for sold goods.
    const auto buy = [goods, shop] {
        if (!goods.IsSold) showShopBuyConfirm(goods, shop);
    };
    card.onTap(buy);
    card.part<qyItem>("icon").onTap(buy);
}
