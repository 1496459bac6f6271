/*
 * Lets the player choose how to pay for one item. refresh() shows both prices and binds the purple
 * button anew, while the money button is bound in build() and finds its item through goodsId_.
 * Either choice hides the window.
 */
#include "gamelogic/channel/qyChannelUtil_Pay.h"
#include "gamelogic/common/CostSlot.h"
#include "gamelogic/common/moneyText.h"
#include "gamelogic/net/onTheseTerms.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/vip/Openers.h"
#include "protocol/vip/Messages.h"
#include "tables/vip/qyVipShopTable.h"

namespace {

/// How to pay for something: with money or with purple diamonds.
class qyVipPayFuncWnd : public qyBaseWnd {
public:
    qyVipPayFuncWnd() : qyBaseWnd("vip/pay") {}

    void refresh(int goodsId, double price) {
        goodsId_ = goodsId;
        const qyVipShopRecord& goods = g_VipShopTable.getOrEmpty(goodsId);
        const Award purplePrice{ECommonAwardType::PurpleDiamond, 0, goods.purplePrice};
        setText("lbName", g_VipShopTable.getGoodName(goodsId));
        setShown("spIcon", !goods.icon.empty());
        setPicture("spIcon", "image/vip/" + goods.icon);
        setText("lbPrice", moneyText(goodsId, price));
        part<CostSlot>("price").show(purplePrice, {.owned = true});
        // The request is wrapped now, while the price is being shown, and the tap merely calls the
        // result.
        onTap("btnPurple", [this, pay = onTheseTerms(request::WS_Vip_PurpleConsume(goodsId))] {
            hide();
            pay();
        });
        // A purple price of 0 means that the item can't be had for purple diamonds, so that way of
        // paying is hidden.
        for (const char* control : {"purple", "lbPurpleTerms"}) setShown(control, goods.purplePrice > 0);
    }

private:
    void build() override {
        onTap("btnMoney", [this] {
            // Reads the member at the tap, so it follows the latest refresh() without being bound
            // again.
            qyChannelUtil_Pay::onPayWithMoney(goodsId_);
            hide();
        });
    }

    int goodsId_ = 0;
};

const RegisterWnd<qyVipPayFuncWnd> registered(showVipPayFuncWnd);

}  // namespace
