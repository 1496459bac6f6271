#include "gamelogic/result/ResultWnd.h"

#include "gamecore/GameData.h"
#include "gamecore/net/qyWsMsgHandler.h"
#include "gamecore/qyMemoryManager.h"
#include "gamelogic/combat/qyCombatSystem.h"
#include "gamelogic/scene/qyMainScene.h"

namespace {

void toWarHall() { g_MainScene->showCSWarHallWnd(); }
void toLadder() {
    g_WsMsgHandler->WS_CrossServer_GetData_Req();
    g_MainScene->showCSLadderWnd();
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
    {COMBAT_TYPE_CSCOMMONWOR, [] { g_MainScene->showCSWorshipWnd(); }},
    {COMBAT_TYPE_ARENACOMMONWOR, [] { g_MainScene->showArenaWorshipWnd(); }},
    {COMBAT_TYPE_LEGIONDISPUTE, [] { g_MainScene->showLegionDisputeWnd(); }},
    {COMBAT_TYPE_MINEWAR, [] { g_MainScene->showMineCrossScene(); }},
};

}  // namespace

void ResultWnd::build() {
    statPlace_ = part("btnStat").position();
    onTap("btnStat", [this] { onDamageStat(); });
    onTap("btnReturn", [this] { onReturn(); });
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

void ResultWnd::onDamageStat() {
    g_MainScene->showBalanceData(g_GameData["balanceData"], g_CombatSystem->combatType, true);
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

void ResultWnd::returnThroughFormation() {
    if (g_MainScene->wnd("qyEmbattleWnd")) g_MainScene->ask("qyEmbattleWnd", "gotoPrevWnd");
}
