/*
 * Offers to end the wait for other defenders of a resource point at a price. refresh binds the
 * window to one place, and from then on it closes when that wait is over or when the news of a
 * node calls for it.
 */
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/serverNow.h"
#include "gamecore/player/world/Events.h"
#include "gamecore/player/world/qyWorldHandler.h"
#include "gamelogic/net/onTheseTerms.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/scene/whereabouts.h"
#include "gamelogic/world/Openers.h"
#include "protocol/world/Messages.h"
#include "tables/world/WorldSettings.h"

namespace {

int clearCDCost() { return kWorldBaseTable.res.clearCDCost; }

/// Ends the wait for other defenders of a resource point.
class qyCDClearWnd : public qyBaseWnd {
public:
    qyCDClearWnd() : qyBaseWnd("world/clear_cooldown") {}

    void refresh(int nodeId) {
        nodeId_ = nodeId;
        setDigits("lbPrice", clearCDCost());
        // Bound anew with each refresh, so the button clears the wait of the place now shown.
        onTap("btnSure", onTheseTerms(request::WS_WorldRes_ClearCD(nodeId)));
    }

private:
    void build() override {
        on(qyGameEvent::Event_UpdateNodeInfo, [this] {
            if (isAsWhenAsked(showCDClearWnd)) hide();
        });
    }

    /// The wait may end by itself.
    void onSecond() override {
        const WorldInfo::ViewNode* seen = g_Self->kWorldHandler->getViewNode(nodeId_);
        // A place that is no longer among the seen ones has no wait to clear, so the window closes
        // then too.
        if (!seen || secondsUntil(seen->RefreshTm) <= 0) hide();
    }

    int nodeId_ = 0;
};

const RegisterWnd<qyCDClearWnd> registered(showCDClearWnd);

}  // namespace
