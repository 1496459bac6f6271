/*
 * Compares the windows shown after each of the player's frames with those of the frame before,
 * reports what opened, and holds the player up before each new sight. It hangs in
 * `afterEachFrame`, and a look passes frames of the same player, so the callback runs inside
 * itself; `isLooking_` then limits the inner calls to noticing windows.
 */
#include "testbed/Sightseer.h"

#include <boost/core/demangle.hpp>

#include "engine/Stage.h"
#include "gamebase/window/qyTabWnd.h"
#include "gamelogic/scene/WndCatalogue.h"
#include "gamelogic/scene/WndScene.h"
#include "testbed/ClientTime.h"

namespace {

/// Long enough for a window's flourish, and shorter than a toast.
constexpr double kLook = 0.7;
constexpr double kLongestFade = 2;

const WndScene* scene() { return dynamic_cast<const WndScene*>(engine::Stage::instance().scene()); }

/// Lowest first.
std::vector<const qyBaseWnd*> shownWindows() {
    std::vector<const qyBaseWnd*> shown(visibleWindows().begin(), visibleWindows().end());
    const qyBaseWnd* home = scene() ? scene()->wnd("qyMainWnd") : nullptr;
    if (g_isWndShowOk(home)) shown.insert(shown.begin(), home);
    return shown;
}

std::string classOf(const qyBaseWnd& wnd) {
    if (const WndScene* host = scene()) {
        static const auto catalogue = wndCatalogue();
        for (const std::string_view wndClass : catalogue)
            if (host->wnd(wndClass) == &wnd) return std::string(wndClass);
    }
    const std::string type = boost::core::demangle(typeid(wnd).name());
    // "ui::TipWnd" becomes "TipWnd". Without a colon rfind() gives npos, and npos + 1 is 0, which
    // keeps the whole name.
    return type.substr(type.rfind(':') + 1);
}

int tabOf(const qyBaseWnd* wnd) {
    const auto* tabbed = dynamic_cast<const qyTabWnd*>(wnd);
    return tabbed ? tabbed->currTab() : 0;
}

}  // namespace

void Sightseer::follow(Traveller& player) {
    player_ = &player;
    shown_.clear();
    seen_.clear();
    isLooking_ = false;
    lastFrame_ = clientSeconds();
    // Holds `this` and the player by reference, so both must live as long as frames pass. It
    // replaces any callback set before.
    player.afterEachFrame = [this, &player] {
        noticeOpenings();
        if (!isLooking_ && !player.isTouching()) lookAtWhatIsNew(player);
        lastFrame_ = clientSeconds();
    };
}

void Sightseer::noticeOpenings() {
    const double took = clientSeconds() - lastFrame_;
    const auto now = shownWindows();
    const auto isSame = [](const qyBaseWnd* wnd, const Shown& old) { return old.wnd.lock().get() == wnd; };
    if (std::ranges::equal(now, shown_, isSame)) return onFrame(took);

    // Going from main and bag to main, bag and tip reports the tip alone. Closing the tip changes
    // the list too, but opens nothing and counts as a plain frame.
    const auto before = std::exchange(shown_, {});
    bool hasOpened = false;
    for (const qyBaseWnd* wnd : now) {
        shown_.push_back({wnd->shared_from_this(), classOf(*wnd)});
        if (std::ranges::any_of(before, [&](const Shown& old) { return isSame(wnd, old); })) continue;
        onOpened(shown_.back().wndClass, took);
        hasOpened = true;
    }
    if (!hasOpened) onFrame(took);
}

const qyBaseWnd* Sightseer::uppermost() const {
    return shown_.empty() ? nullptr : static_cast<const qyBaseWnd*>(shown_.back().wnd.lock().get());
}

std::string Sightseer::sight() const {
    if (!uppermost()) return "";
    const int tab = tabOf(uppermost());
    return shown_.back().wndClass + (tab > 0 ? fmt::format("-tab{}", tab) : "");
}

void Sightseer::lookAtWhatIsNew(Traveller& player) {
    const std::string name = sight();
    if (name.empty() || seen_.contains(name)) return;
    const auto isGone = [&] { return sight() != name; };
    isLooking_ = true;
    // Keeps the time spent in onOpened() out of the first frame of the look.
    lastFrame_ = clientSeconds();
    player.comesTrue([&] { return isGone() || WndScene::isWndVisible(uppermost()); }, kLongestFade);
    // A rest that ends early when the sight changes. A sight that goes too soon isn't marked as
    // seen, so it gets its look next time.
    player.comesTrue(isGone, kLook);
    isLooking_ = false;
    if (isGone()) return;
    seen_.insert(name);
    onSight(name);
}
