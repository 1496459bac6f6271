/*
 * Shows the travelling merchant's goods with the time he has left. refresh asks for new offers if
 * they are outdated but draws the known ones at once. Events of the shop or the world, and the
 * countdown, lead back to showOffers, which decides by the time left alone.
 */
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/shop/Events.h"
#include "gamecore/player/shop/qyShopHandler.h"
#include "gamecore/player/world/Events.h"
#include "gamecore/player/world/qyWorldHandler.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/shop/GoodsCard.h"
#include "gamelogic/shop/Openers.h"
#include "protocol/shop/Messages.h"

namespace {

/// What the merchant sells who travels the world map, for as long as he is there.
class qyShopWorldWnd : public qyBaseWnd {
public:
    qyShopWorldWnd() : qyBaseWnd("shop/shop_world") {}

    void refresh() {
        if (g_Self->kShopHandler->needRefreshShop(EShopType::World)) ask::WS_Shop_GetShopItems_Req();
        showOffers();
    }

private:
    void build() override {
        for (const GameEvent change : {qyGameEvent::Event_Update_Shop, qyGameEvent::Event_UpdateWorldInfo,
                                       qyGameEvent::Event_UpdateSpecialInfo})
            on(change, [this] { showOffers(); });
    }

    void showOffers() {
        const double left = g_Self->kWorldHandler->getWorldShopLessTimeByNodeId();
        // At 0 or less the time is hidden and no countdown starts.
        setShown("time", left > 0);
        if (left > 0) countDown("lbTime", left, [this] { showOffers(); });
        // The list is filled even when he is gone, with no goods, since cards from before would
        // otherwise stay and could be tapped.
        list().fill(
            left > 0 ? g_Self->kShopHandler->getShopListByType(EShopType::World) : std::vector<ShopItem>(),
            [](Row& card, const ShopItem& goods) { showGoods(card, goods, EShopType::World); });
    }
};

const RegisterWnd<qyShopWorldWnd> registered(showShopWorldWnd);

}  // namespace
