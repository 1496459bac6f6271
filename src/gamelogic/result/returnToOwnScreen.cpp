#include "gamelogic/result/returnToOwnScreen.h"

#include "gamecore/net/qyWsMsgHandler.h"
#include "gamecore/player/activity/qyGmActivityHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/activity/Openers.h"
#include "gamelogic/arena/Openers.h"
#include "gamelogic/combat/qyCombatSystem.h"
#include "gamelogic/crossserver/Openers.h"
#include "gamelogic/legionwar/Openers.h"
#include "gamelogic/mine/Openers.h"

namespace {

void toWarHall() { showCSWarHallWnd(); }
void toLadder() {
    g_WsMsgHandler->WS_CrossServer_GetData_Req();
    showCSLadderWnd();
}
/// The answer opens the battlefield.
void toLegionWar() { g_WsMsgHandler->WS_LegionWar_GetPointDetail_Req(true); }
/// The operators may have taken their boss away meanwhile.
void toTimeForce() {
    const qyGmActivityHandler& activities = *g_Self->kGmActivityHandler;
    const Value force = activities.getActivity({"LimitTimeForce", activities.timeForceInfo});
    if (force.isTable()) showGmTimeForceFightWnd(force);
}

struct WayBack {
    ECombatType from;
    void (*go)();
};
constexpr WayBack kWaysBack[] = {
    {COMBAT_TYPE_CSMATCH, toWarHall},
    {COMBAT_TYPE_CSCOMBAT, toWarHall},
    {COMBAT_TYPE_CSDANRACE, toWarHall},
    {COMBAT_TYPE_CSLADDER, toLadder},
    {COMBAT_TYPE_CSCOMMON, toLadder},
    {COMBAT_TYPE_LEGIONBATTLE, toLegionWar},
    {COMBAT_TYPE_LEGIONWARBOSS, toLegionWar},
    {COMBAT_TYPE_GMTIMEFORCE, toTimeForce},
    {COMBAT_TYPE_CSCOMMONWOR, [] { showCSWorshipWnd(); }},
    {COMBAT_TYPE_ARENACOMMONWOR, [] { showArenaWorshipWnd(); }},
    {COMBAT_TYPE_LEGIONDISPUTE, [] { showLegionDisputeWnd(); }},
    {COMBAT_TYPE_MINEWAR, [] { showMineCrossScene(); }},
};

}  // namespace

bool returnToOwnScreen() {
    const auto* way = std::ranges::find(kWaysBack, g_CombatSystem->combatType, &WayBack::from);
    if (way == std::end(kWaysBack)) return false;
    way->go();
    return true;
}
