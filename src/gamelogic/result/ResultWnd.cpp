/*
 * Gives the windows that close a battle their shared buttons and their way out: leave first, then
 * the battle's own screen or, if there is none, the formation.
 */
#include "gamelogic/result/ResultWnd.h"

#include "battle/ECombatType.h"
#include "gamecore/GameData.h"
#include "gamecore/qyMemoryManager.h"
#include "gamelogic/combat/qyCombatSystem.h"
#include "gamelogic/formation/Openers.h"
#include "gamelogic/result/Openers.h"
#include "gamelogic/result/returnToOwnScreen.h"
#include "tables/campaign/qyForceSetTable.h"

void ResultWnd::build() {
    onTap("btnReturn", [this] { onReturn(); });
    // A layout without btnStat must not use offer, which moves that button from the place stored
    // here.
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
    // Starts from the stored place, so repeated calls do not drift.
    part("btnStat").setPosition(isOffered ? statPlace_.x : part(button).position().x, statPlace_.y);
}

bool ResultWnd::earnsStars() {
    return g_CombatSystem->combatType != COMBAT_TYPE_LEVEL ||
           g_ForceSetTable.getOrEmpty(g_CombatSystem->combatData->getLevelId()).isGeneral();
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
    // onDamageStat reads this entry, so statistics can be opened only before leaving.
    g_GameData.store("balanceData", {});
}

void ResultWnd::returnThroughFormation() { leaveEmbattle(); }
