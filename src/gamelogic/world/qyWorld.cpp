/*
 * Runs the world map window. build makes the map and ties each kind of news to the part that it
 * changes; onShown asks the server for fresh data, whose answers come back through those events.
 * Every frame the map is updated, with a flag when a second has passed.
 */
#include "gamelogic/world/qyWorld.h"

#include "base/text/texts.h"
#include "gamebase/widget/Obstacle.h"
#include "gamebase/window/FrameClock.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/tech/Events.h"
#include "gamecore/player/world/Events.h"
#include "gamecore/player/world/qyWorldHandler.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/world/Openers.h"
#include "protocol/world/Messages.h"

namespace {

const RegisterWnd<qyWorld> registered(showWorld);

constexpr int kGatherAgainIn = 24400;
constexpr int kSecondsBetweenHarvests = 10;

qyWorldHandler& world() { return *g_Self->kWorldHandler; }

// Less than a whole piece counts as nothing: 0.9 isn't gathered, 1 is.
bool hasGathered(const WorldInfo::HoldNode& node) { return world().gatheredAt(node.NodeId) >= 1; }

// The wait is told before the lack of goods. While the world info isn't known nothing is said to
// be lacking, but a known empty list of held places counts as nothing to gather.
std::string whyNotGather() {
    const int seconds = world().fastgetResCoolTm;
    if (seconds > 0) return formatText(kGatherAgainIn, seconds);
    const auto& known = world().worldInfo;
    return tellIf(known && std::ranges::none_of(known->HoldNodeList, hasGathered), texts::NothingToGather);
}

}  // namespace

void qyWorld::build() {
    // Must come first, for the handlers and the refresh below use wordMap without a check.
    wordMap.emplace(part<engine::MapView>("map"));
    onTapUnless(part<Button>("btnGainAll"), whyNotGather, [] {
        world().fastgetResCoolTm = kSecondsBetweenHarvests;
        ask::WS_WorldRes_GainAll_Req();
    });
    redDot("btnGainAll", [] { return world().hasNotiFyResNode(); });

    using namespace qyGameEvent;
    on(Event_UpdateWorldInfo, [this] { wordMap->refresh(); });
    on(Event_UnlockWorldAck, [this] { wordMap->unlock(); });
    on(Event_UpdateNodeInfo, [this] { wordMap->mapNodeMgr.initNodes(); });
    on(Event_UpdateWorldTaskNode, [this] { wordMap->mapNodeMgr.initNodes(); });
    on(Event_UpdateSpecialInfo, [this] { wordMap->mapNodeMgr.initRandNodeInfo(); });
    on(Event_Update_Tech, [this] { wordMap->openTitleMgr.refreshInfo(); });
    // Draws what is already known, as news from before the handlers were set would not reach them.
    wordMap->refresh();
}

void qyWorld::onShown() {
    world().needRefreshOpenDlg = false;
    wordMap->mapNodeMgr.refreshBosses();
    wordMap->fadeIn();
    ask::WS_World_GetInfo_Req();
    ask::WS_WorldRes_Change_Req();
    ask::WS_WorldBoss_GetInfo_Req();
}

void qyWorld::onHidden() { wordMap->mapNodeMgr.forgetTaps(); }

void qyWorld::onFrame(double) { wordMap->update(g_FrameClock.isOneSecondPassed); }
