#include "base/text/qyLanguage.h"
#include "gamelogic/bag/itemRequests.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/shop/Openers.h"

namespace {

/// Offers to sell the wares that a player brings into the shop.
class qyShopAutoSellWnd : public qyBaseWnd {
public:
    qyShopAutoSellWnd() : qyBaseWnd("bag/sale_list") {}

    void refresh(std::vector<ItemEntry> items) {
        items_ = std::move(items);
        list().fill(items_, showStack, false);
        setNumber("lbMoney", sellValueOf(items_));
    }

private:
    void build() override {
        constexpr int kTitle = 27101, kTip = 27102, kSell = 11063;
        setText("lbTitle", getStringTable(kTitle));
        setText("lbTip", getStringTable(kTip));
        setShown("tabs", false);
        part<Button>("btnSure").setTitle(getStringTable(kSell));
        onTap("btnSure", [this] {
            if (!items_.empty()) sellStacks(items_);
            hide();
        });
    }

    static void showStack(Row& card, const ItemEntry& stack) {
        card.part<qyItem>("icon").refreshAward({ECommonAwardType::Item, stack.TemplateId, stack.Count});
    }

    std::vector<ItemEntry> items_;
};

const RegisterWnd<qyShopAutoSellWnd> registered(showShopAutoSell);

}  // namespace
