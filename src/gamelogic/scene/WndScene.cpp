/*
 * Opens, keeps and frees the windows of a scene. An opening first checks the arguments and whether
 * the window may still appear, then replaces an unsuitable old window, makes a missing one and
 * presents it as the opener's traits ask. Windows stay in one map by class name, hidden or shown,
 * until they are freed.
 */
#include "gamelogic/scene/WndScene.h"

#include "gamebase/window/qyLayout.h"
#include "gamecore/player/chat/qyChatHandler.h"
#include "gamecore/player/qyRedPointHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/chat/Openers.h"
#include "gamelogic/city/lockTips.h"
#include "gamelogic/common/Openers.h"
#include "gamelogic/common/qyMoneyPanel.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/scene/whereabouts.h"
#include "platform/Log.h"

namespace {

using enum WndEntry::Trait;

}  // namespace

WndScene::WndScene() {
    WindowHost::setCurrent(this);
    addScreenBorders(*this);
}

WndScene::~WndScene() {
    // Another scene may have made itself current by now, and its claim must stand.
    if (&WindowHost::current() == this) WindowHost::setCurrent(nullptr);
}

qyBaseWnd* WndScene::open(const WndEntry& opener, const WndArgs& args) {
    if (!checkWndArgs(opener, args)) return nullptr;
    if (!mayOpenNow(opener.wndClass)) {
        platform::logInfo("{} stays away: the player has gone on", opener.name);
        return nullptr;
    }
    noteOpening(opener.wndClass);
    // Has to come before prepare(), which leaves an existing window as it is.
    if (needsRebuilding(opener, args)) freeWnd(opener.wndClass);
    prepare(opener);
    Made& made = windows_.find(opener.wndClass)->second;
    // Traits add up over all openers used since the window was made, so `Covers` from one still
    // holds after another opens it.
    made.traits |= opener.traits;
    if (opener.is(PerSubject)) made.subject = args.get<Value>(0);

    const auto held = made.wnd;  // what it does when it opens may free it
    present(*held, opener, args);
    // Looked up again, so the caller gets null instead of a dangling pointer if the window was
    // freed while opening.
    return wnd(opener.wndClass);
}

bool WndScene::needsRebuilding(const WndEntry& opener, const WndArgs& args) const {
    const auto found = windows_.find(opener.wndClass);
    if (found == windows_.end()) return false;
    const Made& old = found->second;
    // Opened for subject 5, a window is kept for another 5 but made anew for 7.
    const bool otherSubject = opener.is(PerSubject) && old.subject != args.get<Value>(0);
    return opener.is(Rebuilt) || otherSubject || old.wnd->isOutdated();
}

void WndScene::present(qyBaseWnd& wnd, const WndEntry& opener, const WndArgs& args) {
    const bool fadeRefused = opener.is(FadeOptional) && args.get<Value>(1) == Value(false);
    wnd.canBackspace = !opener.is(NoBackKey);
    if (!opener.is(TouchesBeneath)) wnd.setModel();
    if (opener.is(Reshown)) wnd.hide();
    if (opener.is(RefreshFirst)) callWnd(wnd, opener, args);
    wnd.show(this, opener.is(Fade) && !fadeRefused, opener.is(Transition));
    if (const auto refresh = wndClassOf(opener.wndClass).refresh; refresh && opener.is(Refreshed))
        refresh(wnd);
    // Here the order is show, refresh(), then the opener's method, so the arguments are applied
    // last.
    if (!opener.is(RefreshFirst)) callWnd(wnd, opener, args);
}

void WndScene::prepare(const WndEntry& opener) {
    if (!wnd(opener.wndClass))
        windows_.emplace(std::string(opener.wndClass), Made{wndClassOf(opener.wndClass).create()});
}

qyBaseWnd* WndScene::wnd(std::string_view wndClass) const {
    const auto found = windows_.find(wndClass);
    return found == windows_.end() ? nullptr : found->second.wnd.get();
}

void WndScene::freeWnd(std::string_view wndClass) {
    const auto found = windows_.find(wndClass);
    if (found == windows_.end()) return;
    // The window leaves the map before it is destroyed, so nothing that runs meanwhile can find it
    // there. The local pointer keeps it alive until the notification is done.
    const auto freed = std::move(found->second.wnd);
    windows_.erase(found);
    freed->freeDestroy();
    notifyWndHide(*freed);
}

bool WndScene::isWndVisible(const qyBaseWnd* wnd) {
    return wnd && wnd->isVisible() && wnd->isShow() && !wnd->isFading();
}

void WndScene::free() {
    // Emptying the map first keeps the loop valid even if destroying a window changes windows_.
    const auto all = std::exchange(windows_, {});
    for (const auto& [name, made] : all) made.wnd->freeDestroy();
}

std::shared_ptr<MoneyBar> WndScene::makeMoneyBar(qyBaseWnd& wnd) { return createMoneyPanel(wnd); }

void WndScene::openRules(std::string_view rule) { showRuleWnd(std::string(rule)); }

void WndScene::openChat() {
    if (!g_Self) return;
    // The notice is cleared even where chat is still locked and only the tip appears.
    g_Self->kChatHandler->notifyChat = false;
    g_Self->kRedPointHandler->refresh(ERedPointType::Chat);
    if (!qyFunHelper::isLockAndTip(EFuncType::Chat)) showChat();
}

bool WndScene::hasNewChat() const {
    return g_Self && g_Self->kRedPointHandler->hasRedPoint(ERedPointType::Chat);
}
