/*
 * Offers the award for a newly created role and asks the server for it. If no other guide is
 * running, refresh opens the guide window with its finger on the claim button, and a touch there
 * sends the same request as the button. The activity event hides the window, while a refused claim
 * goes to giveUp, which also stops the queue from offering the gift.
 */
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/welfare/Events.h"
#include "gamecore/player/welfare/standingActivity.h"
#include "gamelogic/city/NewFunctionQueue.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/guide/Openers.h"
#include "gamelogic/guide/qyGuide.h"
#include "gamelogic/guide/qyGuideWnd.h"
#include "gamelogic/net/Acks.h"
#include "gamelogic/newcomer/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/scene/qyMainScene.h"
#include "protocol/records/StandingActivities.h"
#include "protocol/welfare/Messages.h"
#include "tables/common/ClaimState.h"
#include "tables/common/CommonSettings.h"
#include "tables/common/qyDataConfig.h"

namespace {

void onGetAward() { ask::WS_ActivityAct_CreateRoleAward_Req(); }

/// What every new role gets once. The tutorial's finger shows where.
class qyCreateRoleAwardWnd : public qyBaseWnd {
public:
    qyCreateRoleAwardWnd() : qyBaseWnd("newcomer/create_role_award") {}

    void refresh() {
        showAwards(part("awards"), qyDataConfig::m_kCommonCfg.createRole.awardList);
        const auto awards = standing<AccountAward>("AccountAward");
        // The awards come from the settings and can be shown at once, but the claim needs the
        // server's record.
        if (!awards) return;
        const bool isTaken = awards->CreateRole.IsAward == 1;
        setClaim("btnGet", claimState(true, isTaken));
        // A guide that is already running keeps its finger where it is.
        if (!isTaken && !g_Guide.isGuiding()) pointAtClaim();
    }

private:
    void build() override {
        onTap("btnGet", onGetAward);
        on(qyGameEvent::Event_Activity_Ack, [this] { hide(); });
    }

    void onHidden() override {
        const auto* guide = g_MainScene->wnd<qyGuideWnd>();
        // Closes the guide only if it still points at this button, so that one which has moved on
        // elsewhere isn't cut off.
        if (guide && guide->pointsAt(part("btnGet"))) showGuideWnd.hide();
    }

    void pointAtClaim() {
        showGuideWnd();
        // Looked up after opening, and still tested, as there may be no such window.
        auto* guide = g_MainScene->wnd<qyGuideWnd>();
        if (!guide) return;
        guide->setFingerPosition(part("btnGet").shared_from_this());
        guide->setTouchFunction([] {
            onGetAward();
            showGuideWnd.hide();
        });
    }
};

/// The finger leads to nothing else than what was refused.
void giveUp() {
    showCreateRoleAwardWnd.hide();
    if (g_Self) g_Self->part<NewFunctionQueue>().stopOfferingGift();
}

const Failures failures = {{MSG_ID::WS_ActivityAct_CreateRoleAward_Ack, giveUp}};

const RegisterWnd<qyCreateRoleAwardWnd> registered(showCreateRoleAwardWnd);

}  // namespace
