/*
 * Shows a guest the reward for binding the account to a store sign-in and lets a bound player
 * claim it. The binding isn't done here: bindToStore() notes the wish in g_Login and leaves the
 * account, and the sign-in that follows carries it out. A claim is sent as a request, and
 * Event_Activity_Ack redraws the window.
 */
#include "gamebase/channel/qyGlobalUtil.h"
#include "gamebase/widget/qyBubble.h"
#include "gamebase/window/childrenOf.h"
#include "gamecore/login/qyLogin.h"
#include "gamecore/player/welfare/Events.h"
#include "gamecore/player/welfare/standingActivity.h"
#include "gamelogic/channel/qyChannelUtil_Login.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/login/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/records/StandingActivities.h"
#include "protocol/welfare/Messages.h"
#include "tables/common/ClaimState.h"
#include "tables/common/CommonSettings.h"
#include "tables/common/qyDataConfig.h"

namespace {

constexpr int kBindFirst = 11483;

bool isGuest() { return qyChannelUtil::isVisitorAccount(g_Login->channel); }

/// The game sees that the player is signed out, and leaves; on its way out it starts the sign-in that binds.
void bindToStore() {
    // Without this check a tap by a player who is already bound would sign them out for nothing.
    if (!isGuest()) return;
    g_Login->bCurBindSdkAccount = true;
    qyChannelUtil_Login::leaveAccount();
    g_Login->bindAccountType = ESdkLogin::Store;
}

void claim() {
    // A guest is told to bind first, and no request is sent.
    if (isGuest()) return g_Bubble.bubbleInfo(kBindFirst);
    ask::WS_ActivityAct_AccountBindAward_Req();
}

/// What a guest gets for binding the account to one of the phone's store.
class qyAcccountAwardWnd : public qyBaseWnd {
public:
    qyAcccountAwardWnd() : qyBaseWnd("login/accountaward") {}

    void refresh() {
        showAwards(part("awards"), qyDataConfig::m_kCommonCfg.accountBind.awardList);
        // Until the activity data is there the button keeps its state; the event wired in build()
        // calls refresh() again.
        if (const auto awards = standing<AccountAward>("AccountAward"))
            setClaim("btnGetAward", claimState(!isGuest(), awards->AccountBind.IsAward == 1));
    }

private:
    void build() override {
        // Each store's button appears on its own platform, and on any other neither does.
        setShown("btnGoogle", g_GlobalUtil->getTargetPlatform() == "android");
        setShown("btnApple", g_GlobalUtil->getTargetPlatform() == "ios");
        for (const char* store : {"btnGoogle", "btnApple"}) onTap(store, bindToStore);
        onTap("btnGetAward", claim);
        for (qyItem* icon : childrenOf<qyItem>(part("awards"))) icon->setSupportTouchTip(true);
        on(qyGameEvent::Event_Activity_Ack, [this] { refresh(); });
    }
};

const RegisterWnd<qyAcccountAwardWnd> registered(showAccountAwardWnd);

}  // namespace
