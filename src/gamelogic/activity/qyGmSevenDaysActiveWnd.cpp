/*
 * Feeds the shared offer window from the player's seven-day data. Each read() builds a new Offer
 * from the current event: the hero, the awards listed for that hero, the goods to buy and whether
 * they are already bought. Without an event it returns nullopt, and askAgain() requests the data
 * from the server.
 */
#include "base/text/qyLanguage.h"
#include "gamecore/player/activity/qyGmActivityHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/activity/Openers.h"
#include "gamelogic/common/TrackOfferWnd.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/activity/Messages.h"
#include "tables/vip/qyVipShopTable.h"

namespace {

constexpr int kTitle = 11730;

int goodsId() {
    const auto& goods = g_VipShopTable.records();
    const auto found = std::ranges::find(goods, EVipGoodsType::SevenDays, &qyVipShopRecord::goodsType);
    // The first record of this type wins; -1 stands for a shop table without one.
    return found == std::end(goods) ? -1 : found->id;
}

/// Sells the emperor's awards of the seven days.
class qyGmSevenDaysActiveWnd : public TrackOfferWnd {
    std::optional<Offer> read() const override {
        const auto event = g_Self->kGmActivityHandler->getSevenDaysInfo();
        if (!event) return std::nullopt;
        const int heroId = event->HeroId;
        return Offer{getStringTable(kTitle), heroId, goodsId(), g_SevenDaysLevelTable.getAwardList(heroId),
                     event->isBought()};
    }
    void askAgain() const override { ask::WS_ActivityGm_SevenDaysGetData_Req(); }
};

const RegisterWnd<qyGmSevenDaysActiveWnd> registered(showGmSevenDaysActiveWnd);

}  // namespace
