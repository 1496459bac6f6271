/*
 * Shows the log of the mines. A refresh only asks the server for it; the list is filled when the
 * event of the answer comes, from the log that the mine handler holds by then, so until that event
 * the rows stay as they were.
 */
#include "gamecore/player/mine/Events.h"
#include "gamecore/player/mine/qyMineCrossHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/common/showLogEntry.h"
#include "gamelogic/mine/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/mine/Messages.h"

namespace {

/// What has happened on the player's mines.
class qyMineCrossLogWnd : public qyBaseWnd {
public:
    qyMineCrossLogWnd() : qyBaseWnd("mine/log") {}
    void refresh() { ask::WS_MineWar_GetLogData_Req(); }

private:
    void build() override {
        on(qyGameEvent::Event_MineWarLogData_Ack,
           [this] { list().fill(g_Self->kMineCrossHandler->mineWarLogList, showLogEntry); });
    }
};

const RegisterWnd<qyMineCrossLogWnd> registered(showMineCrossLogWnd);

}  // namespace
