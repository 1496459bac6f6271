#include "gamecore/player/world/Events.h"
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
    }

private:
    void build() override {
        onTap("btnSure", [this] { ask::WS_WorldRes_ClearCD_Req(nodeId_); });
        on(qyGameEvent::Event_UpdateNodeInfo, [this] {
            if (isAsWhenAsked(showCDClearWnd)) hide();
        });
    }

    int nodeId_ = 1;
};

const RegisterWnd<qyCDClearWnd> registered(showCDClearWnd);

}  // namespace
