/*
 * Shows one paid offer with its price, diamonds, awards and hero, and starts the payment. `read`
 * is asked anew for each refresh, tap and second, so an offer that is gone by then is neither
 * drawn nor paid for. A diamond update closes the window and asks again.
 */
#include "gamelogic/common/TrackOfferWnd.h"

#include "base/event/qyGameEvent.h"
#include "base/text/qyLanguage.h"
#include "gamelogic/channel/qyChannelUtil_Pay.h"
#include "gamelogic/common/moneyText.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/hero/featuredHero.h"
#include "tables/vip/qyVipShopTable.h"

void TrackOfferWnd::build() {
    onTap("btnActive", [this] { activate(); });
    // Whoever pays may have closed it before the store has its money.
    on(qyGameEvent::Event_Update_Diamond, [this] {
        hide();
        askAgain();
    });
}

void TrackOfferWnd::refresh() {
    constexpr int kDiamonds = 11729;
    const auto offer = read();
    if (!offer) return;
    setText("lbTitle", offer->title);
    const qyVipShopRecord* goods = g_VipShopTable.getRecord(offer->goodsId);
    setText("lbPrice", moneyText(offer->goodsId));
    // Goods missing from the table, or without diamonds, leave the label empty.
    setText("lbDiamonds", goods && goods->diamond > 0 ? formatText(kDiamonds, goods->diamond) : "");
    list().fill(offer->awards, [](Row& row, const Award& award) {
        row.part<qyItem>("icon").refreshAward(award, {.name = false});
    });
    showFeaturedHero(Parts(part("featured")), offer->heroId);
}

/// The event may end meanwhile.
void TrackOfferWnd::onSecond() {
    if (!read()) hide();
}

void TrackOfferWnd::activate() {
    const auto offer = read();
    if (!offer) return;
    // Once the offer is bought, the button only closes the window.
    if (offer->isBought)
        hide();
    else
        qyChannelUtil_Pay::onPay(offer->goodsId);
}
