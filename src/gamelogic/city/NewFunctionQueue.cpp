#include "gamelogic/city/NewFunctionQueue.h"

#include "base/util/qyGameCore.h"
#include "gamecore/login/ownKeys.h"
#include "gamecore/player/city/qyFunHelper.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/welfare/qyActivityHandler.h"
#include "gamelogic/city/qyMainWnd.h"
#include "gamelogic/guide/GuideRows.h"
#include "gamelogic/home/qyMainWnd_Shortcut.h"
#include "gamelogic/newcomer/Openers.h"
#include "gamelogic/scene/qyMainScene.h"
#include "tables/city/qyFunctionUnlockTable.h"

namespace {

/// Up to this level the tutorial lets nobody be distracted.
constexpr int kLastGuidedLevel = 5;

std::string keyOf(EFuncType function) { return ofRole(fmt::format("newfun_{}", static_cast<int>(function))); }

}  // namespace

void NewFunctionQueue::readLocalWaitFunShowList() {
    for (const qyFunctionUnlockRecord& function : g_FunctionUnlockTable.records()) {
        if (qyGameCore::Instance().getConfigValue(keyOf(function.id)) == "1") pushHomeFunShow(function);
    }
}

void NewFunctionQueue::setNewFunLocalFlag(const qyFunctionUnlockRecord& function, bool isWaiting) {
    qyGameCore::Instance().setConfigValue(keyOf(function.id), isWaiting ? 1 : 0);
}

void NewFunctionQueue::pushHomeFunShow(const qyFunctionUnlockRecord& function) {
    if (std::ranges::count(waitShowNewFunList_, &function)) return;
    waitShowNewFunList_.push_back(&function);
    setNewFunLocalFlag(function, true);
}

void NewFunctionQueue::popHomeFunShow(const qyFunctionUnlockRecord& function) {
    setNewFunLocalFlag(function, false);
    std::erase(waitShowNewFunList_, &function);
}

/// The celebration of a new level tells at once of what that very level opens. A sweep or an award can leap
/// over levels, and what they open is told in the city.
void NewFunctionQueue::noticeNewLevels() {
    const int level = g_Self->getLevel();
    const int before = std::exchange(lastLevel_, level);
    if (before == 0 || level <= before) return;
    for (const qyFunctionUnlockRecord& function : g_FunctionUnlockTable.records()) {
        const bool isToldAtOnce = function.showTime == 0 && function.requireLevel == level;
        if (function.requireLevel > before && function.requireLevel <= level && !isToldAtOnce &&
            function.isAnnounced())
            pushHomeFunShow(function);
    }
}

void NewFunctionQueue::offerGift() const {
    const bool isGiftWaiting = !isGiftRefused_ && g_Self->kActivityHandler->hasCreateRoleAwardNotify();
    if (!g_Guide.isGuiding() && isGiftWaiting)
        showCreateRoleAwardWnd();
    else
        g_MainScene->wnd<qyMainWnd>()->mainShortcut->mainFunCheckGiftWnd();
}

void NewFunctionQueue::checkNewFunction() {
    noticeNewLevels();
    const bool isInCity = g_MainScene->isOnlyMainVisible();
    const bool wasInCity = std::exchange(lastOnlyMainVisible_, isInCity);
    if (!isInCity || wasInCity) return;

    const int level = g_Self->getLevel();
    if (level == kLastGuidedLevel && !g_Guide.isGuiding() && isTaskWaiting(kFirstLevelTask))
        g_Guide.execGuide(GUIDE_STEP_LEVEL005);
    if (g_Guide.isGuiding() && level <= kLastGuidedLevel) return;
    if (waitShowNewFunList_.empty()) return offerGift();
    // One thing at a time: the next comes when the player is back.
    const qyFunctionUnlockRecord& oldest = *waitShowNewFunList_.front();
    g_MainScene->checkShowNewFuncWndImmRecord(static_cast<int>(oldest.id));
    popHomeFunShow(oldest);
}
