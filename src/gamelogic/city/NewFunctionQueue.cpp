/*
 * Queues notices of features that new levels open and shows one at each return to the bare city.
 * checkNewFunction() drives it: it takes in new levels on every call, but shows a notice, or turns
 * to the gift, only when the city has just become bare. A waiting notice has a flag in the
 * device's config, set on push and cleared on pop, from which the constructor rebuilds the queue.
 * The last level seen is kept there too.
 */
#include "gamelogic/city/NewFunctionQueue.h"

#include "base/util/qyGameCore.h"
#include "gamecore/login/ownKeys.h"
#include "gamecore/player/city/qyFunHelper.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/welfare/qyActivityHandler.h"
#include "gamelogic/city/qyMainWnd.h"
#include "gamelogic/guide/qyGuide.h"
#include "gamelogic/home/qyMainWnd_Shortcut.h"
#include "gamelogic/newcomer/Openers.h"
#include "gamelogic/scene/qyMainScene.h"
#include "tables/city/qyFunctionUnlockTable.h"

namespace {

/// Up to this level the tutorial lets nobody be distracted.
constexpr int kLastGuidedLevel = 5;

std::string keyOf(EFuncType function) { return ofRole(fmt::format("newfun_{}", static_cast<int>(function))); }

std::string levelKey() { return ofRole("newfun_level"); }

/// The game may have ended before it heard of a new level. Who has risen further has played elsewhere.
int levelBeforeStart() {
    constexpr int kMostUnheard = 2;
    const int level = g_Self->getLevel();
    const int told = static_cast<int>(toNumber(qyGameCore::Instance().getConfigValue(levelKey())));
    // With 10 stored and level 12 reached, the answer is 10, so 11 and 12 still get their notices.
    // With 9 stored the gap is 3, and the answer is 12, which announces nothing. A stored value of
    // 0 also gives the present level.
    return told > 0 && level - told <= kMostUnheard ? told : level;
}

}  // namespace

void NewFunctionQueue::readLocalWaitFunShowList() {
    // After a restart the notices wait in the order of the table, whatever order they were queued
    // in before.
    for (const qyFunctionUnlockRecord& function : g_FunctionUnlockTable.records()) {
        if (qyGameCore::Instance().getConfigValue(keyOf(function.id)) == "1") pushHomeFunShow(function);
    }
}

void NewFunctionQueue::setNewFunLocalFlag(const qyFunctionUnlockRecord& function, bool isWaiting) {
    qyGameCore::Instance().setConfigValue(keyOf(function.id), isWaiting ? 1 : 0);
}

void NewFunctionQueue::pushHomeFunShow(const qyFunctionUnlockRecord& function) {
    // Records are told apart by address, here and in told_, so the table has to keep them in place
    // while this queue lives.
    if (wasTold(function) || std::ranges::count(waitShowNewFunList_, &function)) return;
    waitShowNewFunList_.push_back(&function);
    setNewFunLocalFlag(function, true);
}

void NewFunctionQueue::popHomeFunShow(const qyFunctionUnlockRecord& function) {
    setNewFunLocalFlag(function, false);
    std::erase(waitShowNewFunList_, &function);
    told_.insert(&function);
}

void NewFunctionQueue::noticeNewLevels() {
    const int level = g_Self->getLevel();
    if (level == lastLevel_) return;
    // On the first call the level comes from the device, so this must run before the new level is
    // stored over it.
    const int before = lastLevel_ ? lastLevel_ : levelBeforeStart();
    lastLevel_ = level;
    qyGameCore::Instance().setConfigValue(levelKey(), level);
    for (const qyFunctionUnlockRecord& function : g_FunctionUnlockTable.records()) {
        // The old level is left out and the new one included: a rise from 4 to 6 queues what needs
        // 5 or 6.
        if (function.requireLevel > before && function.requireLevel <= level && function.isAnnounced())
            pushHomeFunShow(function);
    }
}

void NewFunctionQueue::offerGift() const {
    const bool isGiftWaiting = !isGiftRefused_ && g_Self->kActivityHandler->hasCreateRoleAwardNotify();
    // While a guide runs, or when no gift waits, the home shortcut's own gift check is called
    // instead.
    if (!g_Guide.isGuiding() && isGiftWaiting)
        showCreateRoleAwardWnd();
    else
        g_MainScene->wnd<qyMainWnd>()->mainShortcut->mainFunCheckGiftWnd();
}

void NewFunctionQueue::checkNewFunction() {
    noticeNewLevels();
    const bool isInCity = g_MainScene->isOnlyMainVisible();
    // Remembered before any return, so that only the step from elsewhere into the city gets past
    // the next line. Later frames in the city stop there.
    const bool wasInCity = std::exchange(lastOnlyMainVisible_, isInCity);
    if (!isInCity || wasInCity) return;

    const int level = g_Self->getLevel();
    if (level == kLastGuidedLevel && !g_Guide.isGuiding() && g_Guide.isDue(GUIDE_STEP_LEVEL005))
        g_Guide.execGuide(GUIDE_STEP_LEVEL005);
    // A guide started just above is caught here too. The return to the city is then used up, and
    // the notices wait for the next one. From level 6 on, a running guide no longer holds them
    // back.
    if (g_Guide.isGuiding() && level <= kLastGuidedLevel) return;
    const qyFunctionUnlockRecord* function = oldest();
    if (!function) return offerGift();
    // One thing at a time: the next comes when the player is back.
    g_MainScene->checkShowNewFuncWndImmRecord(static_cast<int>(function->id));
    popHomeFunShow(*function);
}
