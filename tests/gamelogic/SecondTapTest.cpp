/*
 * Checks that a hasty second tap on a control that closes or answers changes nothing. While a walk
 * runs, each sight not met before has such controls gathered from the scene, and every one is
 * tried in two copies of the game, with one tap and with two. A trial ends in a text of the
 * windows then open and the requests sent since the tap, and the two texts must be equal.
 */
#include <boost/core/demangle.hpp>

#include "engine/Stage.h"
#include "platform/Log.h"
#include "protocol/Frame.h"
#include "testbed/Sightseer.h"
#include "testbed/Walk.h"
#include "tests/gamelogic/InGame.h"
#include "tests/gamelogic/inACopy.h"

// Declared outside the unnamed namespace, where argument-dependent lookup finds it; the test names
// are made with it through PrintToStringParamName.
void PrintTo(const Walk& walk, std::ostream* out);

namespace {

/// Those that close a window or answer it.
constexpr std::string_view kLast[] = {"btnClose",  "btnNo",      "btnYes",    "btnSure", "btnOk",
                                      "btnCancel", "btnConfirm", "btnReturn", "btnGoOn"};

// Parents come before their children and siblings in order, so a visible touch barrier drops
// whatever was gathered before it. With A, a barrier and B in that order, B alone is left.
void collectLast(const Node& node, std::vector<const Control*>& controls) {
    if (!node.isVisible()) return;
    if (node.isTouchBarrier()) controls.clear();
    const auto* control = dynamic_cast<const Control*>(&node);
    if (control && std::ranges::count(kLast, node.name())) controls.push_back(control);
    for (const NodePtr& child : node.children()) collectLast(*child, controls);
}

/// At each new sight of a walk, whatever closes or answers is tapped once in one copy of the game, and twice
/// in another.
class NervousPlayer : public Sightseer {
    void onSight(const std::string& name) override {
        // Static, so it is shared by all walks of the process and outlasts this player.
        static std::set<std::string> seen;  // many walks lead through the same windows
        if (!seen.insert(name).second) return;
        std::vector<const Control*> controls;
        collectLast(*engine::Stage::instance().scene(), controls);
        for (const Control* control : controls) {
            const Vec2 place = Traveller::middleOf(*control);
            EXPECT_EQ(outcomeOf(place, false), outcomeOf(place, true)) << name << ", " << control->name();
        }
    }

    // Both kinds of trial rest equally long, so what time alone brings about is the same in both.
    // The second touch goes to the same place, whatever stands there by then.
    std::string outcomeOf(Vec2 place, bool twice) {
        return inACopy([&] {
            platform::setLogSink([](platform::LogLevel, std::string_view) {});
            player().afterEachFrame = nullptr;
            const std::size_t before = player().lines->sent.size();
            player().tapAt(place);
            player().rest(0.06);
            if (twice) engine::Stage::instance().touch(engine::TouchPhase::Began, place);
            player().rest(0.06);
            if (twice) engine::Stage::instance().touch(engine::TouchPhase::Ended, place);
            player().rest(1.5);
            return windows() + "sent: " + requestsSince(before);
        });
    }
    static std::string windows() {
        std::string names;
        for (const qyBaseWnd* wnd : visibleWindows()) {
            const qyBaseWnd& shown = *wnd;
            names += boost::core::demangle(typeid(shown).name()) + ' ';
        }
        return names;
    }
    std::string requestsSince(std::size_t before) const {
        std::string names;
        for (const std::string& text : player().lines->sent | std::views::drop(before)) {
            const auto frame = readFrame(text);
            // A heartbeat may fall into one trial and not into the other, so it is left out.
            if (frame && frame->id != MSG_ID::WS_Common_HeartBeat_Req) names += messageName(frame->id);
        }
        return names;
    }
};

/// COPIES=1 takes all walks.
std::vector<Walk> walksInCopies() {
    constexpr std::string_view kAlways[] = {"arena_challenge", "bag_sell", "gift_vip_shop", "mine_conquer"};
    std::vector<Walk> chosen;
    std::ranges::copy_if(walks(), std::back_inserter(chosen), [&](const Walk& walk) {
        // It only matters whether COPIES is set, so COPIES=0 takes all of them as well. Walks that
        // begin at an icon stay out either way.
        return walk.from != Walk::From::Icon &&
               (std::getenv("COPIES") || std::ranges::count(kAlways, walk.name));
    });
    return chosen;
}

using ASecondTap = testing::TestWithParam<Walk>;

TEST_P(ASecondTap, DoesNothing) {
    NervousPlayer player;
    GetParam().take(player);
}

INSTANTIATE_TEST_SUITE_P(Every, ASecondTap, testing::ValuesIn(walksInCopies()),
                         testing::PrintToStringParamName());

}  // namespace
