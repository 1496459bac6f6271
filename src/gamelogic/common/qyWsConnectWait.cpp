#include "gamecore/net/qyWsMsgHandler.h"
#include "gamelogic/common/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/state/qyGameStateMachine.h"

namespace {

/// Stands over the game until its connection is back, or the player gives up.
class qyWsConnectWait : public qyBaseWnd {
public:
    qyWsConnectWait() : qyBaseWnd("common/wait_connect") {}

private:
    void build() override {
        onTap("btnLeave", [] { g_GameStateMachine->SetState(GameState_Login); });
    }
    void onFrame(double) override {
        if (g_WsMsgHandler->isSignedIn()) hide();
    }
};

const RegisterWnd<qyWsConnectWait> registered(showWsConnectWaitWnd);

}  // namespace
