/*
 * Lists the offers of levels and leads a tap to a purchase. A tap first compares the player's
 * diamonds with the price: too few lead to recharging, enough lead to buyOrAsk(), which buys at
 * once or asks, depending on an earlier agreement. Apart from the window, whyNot() and priceOf()
 * give the obstacle and price of any such request, read from the same award data. An update of
 * that data redraws the offers.
 */
#include "base/data/entryWith.h"
#include "base/text/qyLanguage.h"
#include "base/text/texts.h"
#include "gamecore/GameData.h"
#include "gamecore/player/kingroad/Events.h"
#include "gamecore/player/kingroad/qyKingRoadHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/role/qySetHandler.h"
#include "gamelogic/common/CostSlot.h"
#include "gamelogic/common/Openers.h"
#include "gamelogic/common/timesLeftText.h"
#include "gamelogic/kingroad/Openers.h"
#include "gamelogic/net/AskFirst.h"
#include "gamelogic/net/onTapSend.h"
#include "gamelogic/net/onTheseTerms.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/vip/Openers.h"
#include "protocol/kingroad/LevelOffers.h"
#include "protocol/kingroad/Messages.h"

namespace {

enum Text {
    LimitReached = 10222,
    LevelsAdded = 10712,
    TooFewDiamonds = 10714,
    Recharge = 10715,
    AskToBuy = 10717,
    BuyingLevels = 10718,
    NeverAskAgain = 10719,
    BuyOnce = 10720,
    RiseBy = 11512
};

void buyOrAsk(const KingRoadInfo::LevelOffer& offer) {
    const int price = offer.Price, levels = offer.AddLevel;
    // The price is fixed as the player sees it now, and the purchase is tied to this deal even if
    // the offer changes while the question is open.
    const Deal shown{inDiamonds(price), {}};
    const auto buy = onTheseTerms(request::WS_KingRoad_BuyLevel(offer.Index, 1), shown);
    if (g_Self->kSetHandler->isAgreedForGood(CONFIG_KEY_KINGROAD_UNASKED, amountsIn(shown.price)))
        return buy();
    const std::function<void()> buyFromNowOn = [buy, shown] {
        // Agrees with the same key and amounts that are checked above, so the next purchase at
        // this price can find the agreement. It is recorded before the purchase is sent.
        g_Self->kSetHandler->agreeForGood(CONFIG_KEY_KINGROAD_UNASKED, amountsIn(shown.price));
        buy();
    };
    const bool isTickedAhead = g_Self->kSetHandler->isTickedAhead(CONFIG_KEY_KINGROAD_UNASKED);
    showMessageNewBoxWnd(formatText(AskToBuy, price, levels), getStringTable(BuyingLevels), buyFromNowOn,
                         getStringTable(NeverAskAgain), isTickedAhead ? buyFromNowOn : buy,
                         getStringTable(BuyOnce));
}

std::string whyNot(const Value& request) {
    const auto& road = g_Self->kKingRoadHandler->KingRoadAwardInfo;
    // An empty refusal means that nothing is in the way. Without award data no offer can be
    // checked, so the request counts as illegal.
    const auto refusal = road ? refusalOf(*road, request["Index"].integer(), request["Count"].integer())
                              : EErrorCode::IllegalRequest;
    // This refusal has a message of its own; any other, missing data included, is told as the
    // limit being reached.
    if (refusal == EErrorCode::HeroAtItsHeight) return getErrorCodeMap(static_cast<int>(*refusal));
    return tellIf(refusal.has_value(), LimitReached);
}
std::vector<Award> priceOf(const Value& request) {
    const auto& road = g_Self->kKingRoadHandler->KingRoadAwardInfo;
    const int index = request["Index"].integer();
    const auto* offer =
        road ? entryWith(road->BuyLevelList, &KingRoadInfo::LevelOffer::Index, index) : nullptr;
    // The price is for one purchase, so a price of 50 with a count of 3 costs 150. An index not on
    // the list costs 0; refusing it is the task of whyNot().
    return inDiamonds(offer ? offer->Price * request["Count"].integer() : 0);
}
/// The window asks by itself, until the player wants no more of it.
const AskFirst terms = {{MSG_ID::WS_KingRoad_BuyLevel_Req, {.obstacle = whyNot, .price = priceOf}}};

/// Sells levels of the king road for diamonds.
class qyKingRoadLevelUpWnd : public qyBaseWnd {
public:
    qyKingRoadLevelUpWnd() : qyBaseWnd("kingroad/king_road_level_up") {}

    void refresh() {
        const auto& told = g_Self->kKingRoadHandler->KingRoadAwardInfo;
        if (!told) return;
        for (const KingRoadInfo::LevelOffer& offer : told->BuyLevelList) {
            const std::string name = fmt::format("offer.{}", offer.Index);
            // The layout decides how many offers have a place; one without a part of its name,
            // such as "offer.4", is left out.
            if (!hasPart(name)) continue;
            Parts place(part(name));
            const int levels = offer.AddLevel, limit = offer.LimitNum;
            place.setText("lbLevel", formatText(RiseBy, levels));
            place.setText("lbAddLevel", formatText(LevelsAdded, levels));
            // A limit of 0 means no limit, so no count is shown.
            place.setText("lbBuyCount", limit == 0 ? "" : timesLeftText(offer.BuyCount, limit));
            place.setText("lbPrice", std::to_string(offer.Price));
            // Built but not sent: it only lets the button find out what stands in the way of such
            // a purchase.
            const UnsentRequest buy = request::WS_KingRoad_BuyLevel(offer.Index, 1);
            onTapUnless(place.part<Button>("btnUpgrade"), inTheWayOf([buy] { return buy; }),
                        [this, offer] { upgrade(offer); });
        }
    }

private:
    void build() override {
        // Redraws prices and counts after a purchase; it also fills a window that was opened
        // before the data came.
        on(qyGameEvent::Event_UpdateKingRoadAwardInfo, [this] { refresh(); });
    }

    void upgrade(const KingRoadInfo::LevelOffer& offer) {
        // Having exactly the price is enough: 200 diamonds buy an offer of 200, while 199 lead to
        // recharging.
        if (g_GameData.Wealth[ECommonAwardType::Diamond] < offer.Price) return offerDiamonds();
        buyOrAsk(offer);
    }

    void offerDiamonds() {
        const auto recharge = [] {
            // Recharging leaves the king road altogether, so its main window is hidden along with
            // this one.
            showVipBuyWnd();
            showKingRoadLevelUpWnd.hide();
            showKingRoadWnd.hide();
        };
        showMessageNewBoxWnd(getStringTable(TooFewDiamonds), getStringTable(texts::Hint), recharge,
                             getStringTable(Recharge), {}, getStringTable(texts::Cancel));
    }
};

const RegisterWnd<qyKingRoadLevelUpWnd> registered(showKingRoadLevelUpWnd);

}  // namespace
