/*
 * Asks whether a raid on another server's mine is to be made by name or in secret, and then starts
 * it. Either button leads to onSelect, which takes the point and the raided player from the shared
 * mine handler.
 */
#include "gamecore/player/mine/qyMineCrossHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/mine/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/mine/Messages.h"

namespace {

/// Before a raid: whether the raided learn the player's name.
class qyMineCrossFightNotifyWnd : public qyBaseWnd {
public:
    qyMineCrossFightNotifyWnd() : qyBaseWnd("mine/raid_notice") {}
    void refresh() {}

private:
    void build() override {
        onTap("btnNamed", [this] { onSelect(1); });
        onTap("btnSecret", [this] { onSelect(0); });
    }

    void onSelect(int choice) {
        hide();
        qyMineCrossHandler& mines = *g_Self->kMineCrossHandler;
        // 1 stands for named, 0 for secret; the choice is put in the handler and isn't among the
        // arguments of the request.
        mines.IsNtf = choice;
        ask::WS_MineWar_CrossServerFightStart_Req(mines.playerId, mines.pointId);
    }
};

const RegisterWnd<qyMineCrossFightNotifyWnd> registered(showMineCrossFightNotifyWnd);

}  // namespace
