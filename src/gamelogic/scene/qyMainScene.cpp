/*
 * Keeps the home window in step with the windows above it. Once a frame, step hides it under
 * covering windows and frees those that were hidden for long. When a window shows or hides, the
 * shade of the home window and the covering of money bars are worked out afresh from the visible
 * windows, so no tally can go stale. The home window may be absent, and the code that uses it
 * checks for that.
 */
#include "gamelogic/scene/qyMainScene.h"

#include <ranges>

#include "gamebase/window/FrameClock.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/city/Openers.h"
#include "gamelogic/common/Openers.h"
#include "gamelogic/result/Openers.h"

std::shared_ptr<qyMainScene> g_MainScene;

namespace {

constexpr double kKeptHiddenSeconds = 30;

}  // namespace

std::shared_ptr<qyMainScene> qyMainScene::create() { return g_MainScene = make<qyMainScene>(); }

// The opener is called only if a new level is waiting, and the answer is true only if it returned
// a window. The player must exist by then.
bool qyMainScene::checkShowLevelUpWnd() { return g_Self->isNeedShowLevelUp() && showLevelUpWnd() != nullptr; }

bool qyMainScene::checkShowNewFuncWnd(bool atOnce) {
    prepare(showNewFuncWnd);
    return announceNewFunction(atOnce);
}

bool qyMainScene::checkShowNewFuncWndImmRecord(int functionId) {
    prepare(showNewFuncWnd);
    return announceFunction(functionId);
}

// Null both when there is no such window and when it isn't a HomeWnd.
HomeWnd* qyMainScene::home() const { return dynamic_cast<HomeWnd*>(wnd(showMain.wndClass)); }

void qyMainScene::hideCommonTip() { showAwardTip.hide(); }

bool qyMainScene::isMainVisible() const {
    const HomeWnd* city = home();
    return city && city->isShow() && city->isVisible();
}

void qyMainScene::step() {
    checkWndVisible();
    freeLongHidden();
}

void qyMainScene::checkWndVisible() {
    HomeWnd* city = home();
    if (!city) return;
    const bool covered = std::any_of(windows_.begin(), windows_.end(), [](const auto& entry) {
        return (entry.second.traits & WndEntry::Covers) && isWndVisible(entry.second.wnd.get());
    });
    city->setVisible(!covered);
}

void qyMainScene::freeLongHidden() {
    for (auto it = windows_.begin(); it != windows_.end();) {
        const auto& wnd = it->second.wnd;
        // A window hidden at second 100 becomes due once the clock is past 130. A negative hide
        // time never counts, and without Free30 the window is kept however long it is hidden.
        const bool longHidden = !wnd->isShow() && wnd->lastHideTime() >= 0 &&
                                g_FrameClock.time - wnd->lastHideTime() > kKeptHiddenSeconds;
        const bool isDue = longHidden && (it->second.traits & WndEntry::Free30);
        // Must come before the erase, since wnd refers into the entry that the erase destroys.
        if (isDue) wnd->freeDestroy();
        it = isDue ? windows_.erase(it) : std::next(it);
    }
}

void qyMainScene::notifyWndShow(qyBaseWnd&) {
    checkDarkLight();
    checkMoneyBars();
}

void qyMainScene::notifyWndHide(qyBaseWnd&) {
    checkDarkLight();
    checkMoneyBars();
}

void qyMainScene::checkDarkLight() {
    HomeWnd* city = home();
    if (!city) return;
    const auto anyOf = [](EWinType type) {
        return std::any_of(visibleWindows().begin(), visibleWindows().end(),
                           [type](const qyBaseWnd* wnd) { return wnd->getWinType() == type; });
    };
    // The strongest demand wins: with a Pop_HideAll and a Pop_OnlyDark both visible, only
    // onHideAll is called.
    if (anyOf(EWinType::Pop_HideAll))
        city->onHideAll();
    else if (anyOf(EWinType::Pop_OnlyDark))
        city->onOnlyDark();
    else if (anyOf(EWinType::Pop_Has_MoneyPanel_HeadPanel))
        city->onDark(true, true);
    else
        city->onLight();
}

/// A pop-up's money bar lies where those beneath have theirs, which would shine through its backdrop. A
/// screen hides them anyway, and as it fades they are to be there.
void qyMainScene::checkMoneyBars() {
    bool isCovered = false;
    const auto check = [&isCovered](const qyBaseWnd& wnd) {
        if (!wnd.moneyPanel()) return;
        wnd.moneyPanel()->setCovered(isCovered);
        if (wnd.layout()->setting("is") != "screen") isCovered = true;
    };
    // Goes from the last window to the first, and the home window comes at the end as the lowest.
    // With a screen below a pop-up, both with bars, the pop-up's stays uncovered while those of
    // the screen and the home window are covered. With the screen alone, none is.
    for (const qyBaseWnd* wnd : visibleWindows() | std::views::reverse) check(*wnd);
    if (const HomeWnd* city = home()) check(*city);
}

void qyMainScene::onCityCovered() {
    if (HomeWnd* city = home()) city->onHideAll();
}

void qyMainScene::onCityUncovered() {
    if (HomeWnd* city = home()) city->onEffectLight();
}
