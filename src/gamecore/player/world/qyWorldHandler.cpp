#include "gamecore/player/world/qyWorldHandler.h"

#include "gamebase/window/WindowHost.h"
#include "gamecore/net/qyWsMsgHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/qyTimeHandler.h"

void qyWorldHandler::openWorldInfoRes(int nodeId) const {
    const Value& held = worldInfo["HoldNodeList"].entryWith("NodeId", nodeId);
    if (held.isNothing()) {
        if (worldInfo["ViewNodeList"].entryWith("NodeId", nodeId).isRecord())
            WindowHost::current().open("showWorldResInfoWnd", WndArgs(nodeId));
    } else if (g_Self->kTimeHandler->getServerTime() > held["FullTm"].number()) {
        g_WsMsgHandler->WS_WorldRes_Gain_Req(nodeId);
    } else {
        WindowHost::current().open("showWorldResWnd", WndArgs(nodeId));
    }
}
