/*
 * Shows the shops in tabs, with their goods, the time of the next renewal and its price. Choosing
 * a tab draws what is known at once and asks the server only if that is outdated; the answer comes
 * back as Event_Update_Shop and draws again. On the way in the window also offers to sell the
 * bag's wares. The price of a renewal comes from one function, used for both the label and the
 * terms of the request.
 */
#include "gamebase/window/passOverSecondTap.h"
#include "gamebase/window/qyTabWnd.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/shop/Events.h"
#include "gamecore/player/shop/qyShopHandler.h"
#include "gamelogic/bag/itemRequests.h"
#include "gamelogic/common/CostSlot.h"
#include "gamelogic/common/MoneyKind.h"
#include "gamelogic/net/AskFirst.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/shop/GoodsCard.h"
#include "gamelogic/shop/Openers.h"
#include "gamelogic/shop/wares.h"
#include "protocol/shop/Messages.h"
#include "protocol/shop/ShopTerms.h"

namespace {

constexpr int kTabs = 6, kRenew = 27107;

// The price depends on how often the shop was renewed. One that isn't known yet counts as renewed
// 0 times.
Award renewalPrice(EShopType shop) {
    const ShopInfo* known = g_Self->kShopHandler->getShopData(shop);
    return shopRenewalPrice(shop, known ? known->RefreshCount : 0);
}
const AskFirst terms = {{MSG_ID::WS_Shop_Refresh_Req,
                         {.price =
                              [](const Value& request) {
                                  return std::vector{renewalPrice(readAs<EShopType>(request["ShopType"]))};
                              },
                          .gain = [](const Value&) { return getStringTable(kRenew); }}}};

/// The shops, a tab each.
class qyShopWnd : public qyTabWnd {
public:
    qyShopWnd() : qyTabWnd("shop/shop") {}

    void refresh(EShopTab tab) {
        // An empty tab means that the caller has no wish, and the current tab stays.
        selectTab(tab == EShopTab{} ? currTab() : static_cast<int>(tab));
        // onShown reads this list, so refresh has to run before it.
        getAutoSaleItemList();
    }

private:
    void build() override {
        onTap("btnRefresh", [this] { onRefresh(); });
        on(qyGameEvent::Event_Update_Shop, [this] { showShop(); });
        initTab(kTabs);
    }

    void onShown() override {
        askIfOutdated();
        // Who has declined is asked again only with more to sell.
        const double worth = sellValueOf(autoSaleItems_);
        // The new worth is stored either way. After an offer of 500, coming back with 500 is
        // silent and 700 asks again. 300 is silent too but lowers the mark, so that 400 asks the
        // next time.
        if (worth > std::exchange(offeredWorth_, worth)) showShopAutoSell(autoSaleItems_);
    }

    void getAutoSaleItemList() { autoSaleItems_ = wares(); }

    EShopType shop() const { return currTab<EShopType>(); }

    void doSelectTab() override {
        list().scrollToTop();
        showShop();
        askIfOutdated();
    }

    void askIfOutdated() {
        // A tab may be selected while the window isn't shown. Nothing is asked then, as onShown
        // makes up for it.
        if (isShow() && g_Self->kShopHandler->needRefreshShop(shop())) ask::WS_Shop_GetShopItems_Req();
    }

    void showShop() {
        const qyShopHandler& shops = *g_Self->kShopHandler;
        // The shop is copied into the cards' filler, so goods stay tied to the shop they came from
        // and not to the tab of a later moment.
        list().fill(shops.getShopListByType(shop()),
                    [shop = shop()](Row& card, const ShopItem& goods) { showGoods(card, goods, shop); });
        countDown("lbTime", shops.getNextRefreshTime(shop()), [this] { askIfOutdated(); });
        part<CostSlot>("price").show(renewalPrice(shop()));
        showMoney();
    }

    /// What the shop's goods cost, besides diamonds.
    void showMoney() {
        std::vector<std::string> kinds = {"Diamond"};
        for (const ShopItem& goods : g_Self->kShopHandler->getShopListByType(shop())) {
            // Goods in a currency without a MoneyKind add nothing, and two in the same currency
            // add it once.
            const MoneyKind* kind = findMoneyKind(goods.Price.awardType);
            if (kind && !std::ranges::count(kinds, kind->name)) kinds.emplace_back(kind->name);
        }
        // exchange returns the old kinds while storing the new, so setMoney runs only when the row
        // differs.
        if (std::exchange(money_, kinds) != kinds) setMoney(kinds);
    }

    void onRefresh() {
        passOverSecondTap();
        ask::WS_Shop_Refresh_Req(shop());
    }

    std::vector<ItemEntry> autoSaleItems_;
    double offeredWorth_ = 0;
    std::vector<std::string> money_;
};

const RegisterWnd<qyShopWnd> registered(showShopWnd);

}  // namespace
