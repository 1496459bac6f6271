/*
 * Opens the window that belongs to a place or to what was found there. A resource point asked for
 * before the world info is there is remembered in awaitedNodeId, and openAwaitedPlace opens it
 * later.
 */
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/serverNow.h"
#include "gamecore/player/world/qyWorldHandler.h"
#include "gamelogic/shop/Openers.h"
#include "gamelogic/world/Openers.h"
#include "protocol/world/Messages.h"

namespace {

qyWorldHandler& world() { return *g_Self->kWorldHandler; }

}  // namespace

void openWorldInfoRes(int nodeId) {
    if (!world().worldInfo) {
        // Only one place can wait; a later call replaces it.
        world().awaitedNodeId = nodeId;
        return;
    }
    const WorldInfo::HoldNode* held = world().getHoldNode(nodeId);
    // A held place whose store has been full for some time is gathered at once, without a window.
    if (held && serverNow() > static_cast<double>(held->FullTm))
        ask::WS_WorldRes_Gain_Req(nodeId);
    else if (held)
        showWorldResWnd(nodeId);
    else if (world().getViewNode(nodeId))
        showWorldResInfoWnd(nodeId);
}

void openAwaitedPlace() {
    // Taken out before it is opened, so a wish is served once at most; 0 means that none waits.
    const int awaited = std::exchange(world().awaitedNodeId, 0);
    if (awaited && world().worldInfo) openWorldInfoRes(awaited);
}

void openSpecialAck(const Value& found) {
    const int nodeId = found["NodeId"].integer();
    switch (readAs<EWorldSpecialNode>(found["SpecialType"])) {
        case EWorldSpecialNode::HorseCar:
            showWorldRobInfoWnd(nodeId);
            return;
        case EWorldSpecialNode::Face:
            showWorldGameWnd(nodeId);
            return;
        case EWorldSpecialNode::AwardBox:
            showWorldBoxWnd(nodeId);
            return;
        case EWorldSpecialNode::BgzClue:
            showWorldYuanZheng();
            return;
        case EWorldSpecialNode::Shop:
            // A shop whose time is up opens nothing, even when the map still shows it.
            if (world().getWorldShopLessTimeByNodeId() > 0) showShopWorldWnd();
            return;
    }
}
