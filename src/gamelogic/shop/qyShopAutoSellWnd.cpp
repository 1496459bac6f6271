/*
 * Lists stacks from the bag with their total value and sells them all on one tap. Both openers end
 * in offer, and differ in the tip and in whether a button leads on to the exchange of diamonds for
 * gold. The window sells what it was given and doesn't look into the bag itself.
 */
#include "base/text/qyLanguage.h"
#include "base/text/texts.h"
#include "gamelogic/bag/itemRequests.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/shop/Openers.h"

namespace {

enum Text { Title = 27101, Tip = 27102, GoldInTheBag = 27104 };

/// Offers to sell the wares that a player brings into the shop, or has in the bag while gold is wanted.
class qyShopAutoSellWnd : public qyBaseWnd {
public:
    qyShopAutoSellWnd() : qyBaseWnd("bag/sale_list") {}

    void refresh(std::vector<ItemEntry> items) { offer(std::move(items), Tip, false); }
    void refreshForGold(std::vector<ItemEntry> items) { offer(std::move(items), GoldInTheBag, true); }

private:
    void build() override {
        // Set once, as these are the same for both openers. What differs between them is left to
        // offer.
        setText("lbTitle", getStringTable(Title));
        setShown("tabs", false);
        part<Button>("btnSure").setTitle(getStringTable(texts::Sell));
        onTap("btnExchange", [this] {
            hide();
            showGoldenTouch(EExchangeType::Gold);
        });
        onTap("btnSure", [this] {
            // An empty list sends no request; the tap then merely closes the window.
            if (!items_.empty()) sellStacks(items_);
            hide();
        });
    }

    void offer(std::vector<ItemEntry> items, Text tip, bool canExchange) {
        // Kept first, because the list, the total and the later sale all read items_: what is
        // shown is what is sold.
        items_ = std::move(items);
        list().fill(items_, showStack);
        setNumber("lbMoney", sellValueOf(items_));
        setText("lbTip", getStringTable(tip));
        setShown("btnExchange", canExchange);
    }

    static void showStack(Row& card, const ItemEntry& stack) {
        card.part<qyItem>("icon").refreshAward({ECommonAwardType::Item, stack.TemplateId, stack.Count});
    }

    std::vector<ItemEntry> items_;
};

const RegisterWnd<qyShopAutoSellWnd> registered(showShopAutoSell, sellWaresForGold);

}  // namespace
