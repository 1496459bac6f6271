/*
 * Sells the subscription through the payment channel and lets the player claim its monthly and
 * daily awards. The offer comes from the tables, the state from what the server told under
 * VipInfo.Subscribe. On being shown the window asks for fresh data; the answer is just stored, so
 * showState() runs every second to pick it up and to count down the time left.
 * Event_Update_Diamond, told after purchases and claims, refreshes both halves.
 */
#include "base/event/qyGameEvent.h"
#include "base/text/TimeText.h"
#include "base/text/qyLanguage.h"
#include "gamebase/widget/qyBubble.h"
#include "gamecore/player/activity/ActivityRecords.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/told.h"
#include "gamecore/player/vip/qyVipHandler.h"
#include "gamelogic/channel/qyChannelUtil_Pay.h"
#include "gamelogic/common/moneyText.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/gift/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/vip/Openers.h"
#include "protocol/records/VipInfo.h"
#include "protocol/vip/Messages.h"
#include "tables/common/ClaimState.h"
#include "tables/vip/VipSettings.h"
#include "tables/vip/qyVipShopTable.h"

namespace {

enum Text { RunsFor = 27206, NotSubscribed = 27207, Subscribe = 27208, Prolong = 27209 };

/// Sells the subscription, and hands out what it brings.
class qyVipBookWnd : public qyBaseWnd {
public:
    qyVipBookWnd() : qyBaseWnd("vip/book") {}

    void refresh() {
        showOffer();
        showState();
    }

private:
    void build() override {
        // The state is worked out at the tap, not when the handler is bound, so it's the newest
        // one.
        onTap("btnMonth", [] { claim(Subscription::Month, monthState()); });
        onTap("btnDaily", [] { claim(Subscription::Daily, dailyState()); });
        onTap("btnShop", [] { showGiftPriShopWnd(); });
        on(qyGameEvent::Event_Update_Diamond, [this] { refresh(); });
    }

    static Subscription subscription() { return told(&VipInfo::Subscribe); }
    static ClaimState monthState() { return stateOf(&Subscription::MonthState); }
    // The daily award needs a running subscription whatever the server tells: a DailyState of
    // Waiting still gives NotReached once the subscription has ended. The monthly state has no
    // such check.
    static ClaimState dailyState() {
        return g_Self->kVipHandler->bSubscribe() ? stateOf(&Subscription::DailyState)
                                                 : ClaimState::NotReached;
    }
    /// Where a server doesn't tell, it may be there for who has subscribed.
    static ClaimState stateOf(int Subscription::* award) {
        // Reads the raw value rather than the finished record, because a plain int there couldn't
        // tell "not told" from 0.
        const Value& state = memberOf(memberOf(toldOf<VipInfo>(), &VipInfo::Subscribe), award);
        if (!state.isNothing()) return readAs<ClaimState>(state);
        return g_Self->kVipHandler->bSubscribe() ? ClaimState::Waiting : ClaimState::NotReached;
    }

    static void claim(int award, ClaimState state) {
        // NotReached is the one state stopped here; for the others the request is sent.
        if (state == ClaimState::NotReached) return g_Bubble.bubbleInfo(NotSubscribed);
        ask::WS_Vip_SubscribeAward_Req(award);
    }

    void onShown() override { ask::WS_Vip_SubscribeData_Req(); }
    /// Its data arrive without an event.
    void onSecond() override { showState(); }

    void showOffer() {
        const auto offers = g_VipShopTable.subscribeItems();
        setShown("btnBook", !offers.empty());
        // With nothing on sale the button is hidden and the labels keep their contents. The return
        // also guards front() below, which must not be called on an empty list.
        if (offers.empty()) return;
        const qyVipShopRecord& offer = *offers.front();
        setText("lbName", offer.goodsName.text);
        setText("lbDesc", offer.desc.text);
        setText("lbPrice", moneyText(offer.id));
        // Bound anew at each refresh with a copy of the id, so that it pays for the offer whose
        // price is shown.
        onTap("btnBook", [id = offer.id] { qyChannelUtil_Pay::onPay(id); });
        showAwards(part("monthAwards"), kVipBase.subscribe.monthAward);
        showAwards(part("dailyAwards"), kVipBase.subscribe.dailyAward);
    }

    void showState() {
        const bool runs = g_Self->kVipHandler->bSubscribe();
        // Computed in either case, but it reaches the text only while the subscription runs.
        const double left = secondsUntil(subscription().EndTime);
        setText("lbState",
                runs ? formatText(RunsFor, qyUtil::timeLeftText(left)) : getStringTable(NotSubscribed));
        // Buying and prolonging are the same purchase through the same button; only its title
        // differs.
        part<Button>("btnBook").setTitle(getStringTable(runs ? Prolong : Subscribe));
        setShown("btnShop", runs);
        setClaim("btnMonth", monthState());
        setClaim("btnDaily", dailyState());
    }
};

const RegisterWnd<qyVipBookWnd> registered(showVipBookWnd);

}  // namespace
