#pragma once
#include <boost/core/demangle.hpp>
#include <ranges>

#include "engine/Stage.h"
#include "gamecore/net/qyWsMsgHandler.h"
#include "gamelogic/net/qyHttpMsgHandler.h"
#include "gamelogic/scene/qyMainScene.h"
#include "gamelogic/state/qyGameStateMachine.h"
#include "testbed/Traveller.h"

/// The middles of the controls in the uppermost modal window, and in whatever lies over it.
inline void collectControls(const Node& node, std::vector<Vec2>& places) {
    if (!node.isVisible()) return;
    if (node.isTouchBarrier()) places.clear();
    if (dynamic_cast<const engine::Control*>(&node)) places.push_back(Traveller::middleOf(node));
    for (const NodePtr& child : node.children()) collectControls(*child, places);
}

/// For players who have been anywhere: out of every window, battle and question, back to the city. Who finds
/// themselves before the login screen has left as well. Throws `Lost` where there is no way.
class WayHome {
public:
    enum class BackKey { There, None };
    explicit WayHome(Traveller& player, BackKey backKey = BackKey::There)
        : player_(player), backKey_(backKey) {}

    void find() {
        player_.waitFor("touches to count and the waiting circle to go", [] { return !isHeldUp(); });
        for (int step = 0; step < kSteps; ++step) {
            if (!isInGameScene() || g_MainScene->isOnlyMainVisible()) return;
            if (!isHeldUp()) tryToLeave(step);
            player_.rest(kPause);
        }
        throw Lost("There is no way out of " + uppermost());
    }

private:
    static constexpr int kSteps = 400;
    static constexpr double kPause = 0.5;

    static bool isHeldUp() {
        return engine::Stage::instance().touchesLocked() || g_WsMsgHandler->circle.isShown() ||
               g_HttpMsgHandler->circle.isShown();
    }

    /// First what should do, then whatever can be tapped.
    void tryToLeave(int step) {
        if (const Node* finger = player_.find("btnFunc")) return player_.tapAt(player_.middleOf(*finger));
        if (step % 3 == 0 && backKey_ == BackKey::There) return player_.pressBack();
        // A window beneath may have one of the others.
        if (const Node* close = step % 3 == 0 ? player_.find("btnClose") : nullptr)
            return player_.tapAt(player_.middleOf(*close));
        for (const auto* name : {"btnExit", "btnReturn", "btnClose"}) {
            const Node* button = step % 3 == 1 ? player_.find(name) : nullptr;
            if (button) return player_.tapAt(player_.middleOf(*button));
        }
        std::vector<Vec2> places{{20, 20}};
        collectControls(*engine::Stage::instance().scene(), places);
        places.push_back({20, 20});
        player_.tapAt(places[static_cast<std::size_t>(step / 3) % places.size()]);
    }

    /// With what lies beneath.
    static std::string uppermost() {
        std::string windows;
        for (const qyBaseWnd* wnd : visibleWindows() | std::views::reverse)
            windows += (windows.empty() ? "" : " over ") + boost::core::demangle(typeid(*wnd).name());
        return windows.empty() ? "a screen without windows" : windows;
    }

    Traveller& player_;
    BackKey backKey_;
};

/// Rubbish and refusals can make a patient player wait for hours.
inline void endAfter(double seconds, Traveller& player) {
    player.afterEachFrame = [seconds, before = player.afterEachFrame]() mutable {
        before();
        seconds -= Traveller::kFrame;
        if (seconds < 0) throw Lost("The walk has taken long enough");
    };
}
