/*
 * Shows one offer with its price and the number already owned, and sends the purchase on a tap.
 * refresh fills the window and remembers which offer it is. Later news of the shop is checked
 * against that, and closes the window if the offer is gone or sold.
 */
#include "gamebase/ui/qyColor.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/shop/Events.h"
#include "gamecore/player/shop/qyShopHandler.h"
#include "gamelogic/common/CostSlot.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/net/onTheseTerms.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/shop/Openers.h"
#include "protocol/shop/Messages.h"

namespace {

/// Asks whether to buy what a shop offers. The answer closes it.
class qyShopBuyConfirmWnd : public qyBaseWnd {
public:
    qyShopBuyConfirmWnd() : qyBaseWnd("shop/buy_confirm") {}

    void refresh(const ShopItem& goods, EShopType shop) {
        // Shop and index are kept instead of the goods, so that the handler in build can look up
        // how the offer stands now.
        shop_ = shop;
        index_ = goods.ShopIndex;
        const Award& award = goods.Item;
        part<qyItem>("icon").refreshAward(award, {.name = false});
        setText("lbName", award.name());
        part<Label>("lbName").setColor(qyColor::getItemColor(award.colour()));
        setText("lbOwned",
                formatText(kOwned, g_Self->kShopHandler->gethaveShopItem(award.awardType, award.awardId)));
        part<CostSlot>("price").show(goods.Price);
        // Wired here and not in build, because the request and the terms, a price for an award,
        // belong to this one offer.
        onTap("btnBuy", onTheseTerms(request::WS_Shop_Buy(shop, goods.ShopIndex), {{goods.Price}, {award}}));
    }

    // This opener passes no shop, so the goods have to be of the normal one, where index and
    // purchase are looked for.
    void refreshTool(const ShopItem& goods) { refresh(goods, EShopType::Normal); }

private:
    /// The shop may have other goods by now, and would refuse the yes.
    void build() override {
        onWhileShown(qyGameEvent::Event_Update_Shop, [this] {
            const ShopItem* offered = g_Self->kShopHandler->getShopItemByShopIndex(shop_, index_);
            if (!offered || offered->IsSold) hide();
        });
    }

    EShopType shop_{};
    int index_ = 0;

    static constexpr int kOwned = 27100;
};

const RegisterWnd<qyShopBuyConfirmWnd> registered(showShopBuyConfirm, showShopBuyTool);

}  // namespace
