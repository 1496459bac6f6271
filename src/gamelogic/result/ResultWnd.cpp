#include "gamelogic/result/ResultWnd.h"

#include "gamecore/GameData.h"
#include "gamecore/net/qyWsMsgHandler.h"
#include "gamecore/qyMemoryManager.h"
#include "gamelogic/arena/Openers.h"
#include "gamelogic/combat/qyCombatSystem.h"
#include "gamelogic/crossserver/Openers.h"
#include "gamelogic/formation/Openers.h"
#include "gamelogic/legionwar/Openers.h"
#include "gamelogic/mine/Openers.h"
#include "gamelogic/result/Openers.h"

namespace {

void toWarHall() { showCSWarHallWnd(); }
void toLadder() {
    g_WsMsgHandler->WS_CrossServer_GetData_Req();
    showCSLadderWnd();
}
/// The answer opens the battlefield.
void toLegionWar() { g_WsMsgHandler->WS_LegionWar_GetPointDetail_Req(true); }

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
    {COMBAT_TYPE_CSCOMMONWOR, [] { showCSWorshipWnd(); }},
    {COMBAT_TYPE_ARENACOMMONWOR, [] { showArenaWorshipWnd(); }},
    {COMBAT_TYPE_LEGIONDISPUTE, [] { showLegionDisputeWnd(); }},
    {COMBAT_TYPE_MINEWAR, [] { showMineCrossScene(); }},
};

}  // namespace

void ResultWnd::build() {
    onTap("btnReturn", [this] { onReturn(); });
    if (!hasPart("btnStat")) return;
    statPlace_ = part("btnStat").position();
    onTap("btnStat", [this] { onDamageStat(); });
}

void ResultWnd::onShown() {
    // The speed button is still there while the winners cheer.
    g_CombatSystem->setNormalSpeed();
    g_MemMgr.testFreeUnusedMem();
}

void ResultWnd::offer(std::string_view button, bool isOffered) {
    setShown(button, isOffered);
    part("btnStat").setPosition(isOffered ? statPlace_.x : part(button).position().x, statPlace_.y);
}

void ResultWnd::onReturn() {
    leave();
    if (!returnToOwnScreen()) returnThroughFormation();
}

void ResultWnd::onDamageStat() {
    showBalanceData(g_GameData["balanceData"], g_CombatSystem->combatType, true);
}

void ResultWnd::leave() {
    hide();
    g_CombatSystem->finish();
    g_GameData.store("balanceData", {});
}

bool ResultWnd::returnToOwnScreen() {
    const auto* way = std::ranges::find(kWaysBack, g_CombatSystem->combatType, &WayBack::from);
    if (way == std::end(kWaysBack)) return false;
    way->go();
    return true;
}

void ResultWnd::returnThroughFormation() { leaveEmbattle(); }
