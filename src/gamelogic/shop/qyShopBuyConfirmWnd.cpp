#include "gamebase/ui/qyColor.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/shop/qyShopHandler.h"
#include "gamelogic/common/CostSlot.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/shop/Openers.h"
#include "protocol/shop/Messages.h"

namespace {

/// Asks whether to buy what a shop offers. The answer closes it.
class qyShopBuyConfirmWnd : public qyBaseWnd {
public:
    qyShopBuyConfirmWnd() : qyBaseWnd("shop/buy_confirm") {}

    void refresh(ShopItem goods, EShopType shop) {
        goods_ = std::move(goods);
        shop_ = shop;
        const Award& award = goods_.Item;
        part<qyItem>("icon").refreshAward(award, {.name = false});
        setText("lbName", award.name());
        part<Label>("lbName").setColor(qyColor::getItemColor(award.colour()));
        setText("lbOwned", formatText(kOwned, ownedCount()));
        part<CostSlot>("price").show(goods_.Price);
    }

    void refreshTool(ShopItem goods) { refresh(std::move(goods), EShopType::Normal); }

private:
    static constexpr int kOwned = 27100;

    void build() override {
        onTap("btnBuy", [this] { onBuy(); });
    }

    double ownedCount() const {
        return g_Self->kShopHandler->gethaveShopItem(goods_.Item.awardType, goods_.Item.awardId);
    }

    void onBuy() { ask::WS_Shop_Buy_Req(shop_, goods_.ShopIndex); }

    ShopItem goods_;
    EShopType shop_{};
};

const RegisterWnd<qyShopBuyConfirmWnd> registered(showShopBuyConfirm, showShopBuyTool);

}  // namespace
