/*
 * Drives pop-up windows frame by frame through a stage without real time: windows are shown,
 * hidden, covered and freed, and the tests look at what they logged, at their order in
 * visibleWindows() and at whether touches reach them. The fixture puts a fresh event manager,
 * clock and scene in place before a window is made, and runFrames() then moves clock and stage on
 * together. A recording window notes its own callbacks and counts its living instances, so that
 * leaks show up as a count above zero. Two plain tests at the end need no scene and check how a
 * layout's type and the screen's scale are worked out.
 */
#include <gmock/gmock.h>

#include <random>

#include "engine/Stage.h"
#include "gamebase/window/FrameClock.h"
#include "gamebase/window/qyBaseWnd.h"
#include "gamebase/window/qyLayout.h"
#include "gamecore/player/hero/Events.h"
#include "tests/Warnings.h"

namespace {

using engine::Stage;
using testing::ElementsAre;

// Both clocks must move by the same step, as windows may reckon by g_FrameClock while the stage
// runs their actions. At 1/30 s a frame, 30 frames are one second, and 31 get safely past a full
// one.
void runFrames(int frames, double seconds = 1.0 / 30) {
    for (int frame = 0; frame < frames; ++frame) {
        g_FrameClock.advance(seconds);
        Stage::instance().step(seconds);
    }
}

struct RecordingWnd : qyBaseWnd {
    RecordingWnd() : qyBaseWnd("samples/demo") { ++alive; }
    ~RecordingWnd() override { --alive; }
    // Subscribes while the window is built, not when it is shown, which is why an event sent
    // before the first show() is already in the log.
    void build() override {
        on(qyGameEvent::Event_Update_Hero, [this] { log.push_back("event"); });
    }
    void onShown() override { log.push_back("shown"); }
    void onHidden() override { log.push_back("hidden"); }
    void onSecond() override { log.push_back("second"); }

    std::vector<std::string> log;
    // Shared by the whole test program, so a window that one test left alive would spoil the count
    // in the next.
    static inline int alive = 0;
};

struct Window : testing::Test {
    // The scene member is already made when this body runs. The event manager has to exist before
    // createWnd(), because build() subscribes to events.
    Window() {
        g_GameEventMgr = createGameEventMgr();
        g_FrameClock = {};  // seconds are counted from here, whatever ran before
        Stage::instance().runScene(scene);
    }
    // The scene is let go while the event manager still exists, so windows that die with it can
    // still reach the manager.
    ~Window() override {
        Stage::instance().runScene(nullptr);
        g_GameEventMgr.reset();
    }
    NodePtr scene = make<Node>();
};

TEST_F(Window, HearsEventsWhileHiddenAndNoneOnceFreed) {
    auto wnd = createWnd<RecordingWnd>();
    g_GameEventMgr->sendEvent(qyGameEvent::Event_Update_Hero);
    wnd->show();
    wnd->show();
    // 31 frames are 1.03 s, which gives exactly one "second". The same stretch after hide() adds
    // none, and the doubled show() and hide() calls leave one entry each.
    runFrames(31);
    wnd->hide();
    wnd->hide();
    runFrames(31);

    EXPECT_THAT(wnd->log, ElementsAre("event", "shown", "second", "hidden"));
    wnd.reset();
    // Sent after the window is gone: a subscription that outlived it would call a lambda whose
    // this is dead.
    g_GameEventMgr->sendEvent(qyGameEvent::Event_Update_Hero);
    EXPECT_EQ(RecordingWnd::alive, 0);
}

TEST_F(Window, ShownLastLiesOnTop) {
    const auto first = createWnd<RecordingWnd>();
    const auto second = createWnd<RecordingWnd>();
    first->show();
    second->show();
    // After this round trip the first window must lie above the second, though it was opened
    // earlier. The last show() decides, and the back of visibleWindows() is the top.
    first->hide(false);
    first->show();
    EXPECT_THAT(visibleWindows(), ElementsAre(second.get(), first.get()));
    // The second window is still up here, so show() only raises it. Its log keeps a single
    // "shown".
    second->show();
    EXPECT_THAT(visibleWindows(), ElementsAre(first.get(), second.get())) << "also one that was up";
    EXPECT_THAT(second->log, ElementsAre("shown"));
}

TEST_F(Window, AnotherMakesWayForAsLongAsItIsUp) {
    const auto lower = createWnd<RecordingWnd>(), upper = createWnd<RecordingWnd>(),
               third = createWnd<RecordingWnd>();
    lower->show();
    lower->giveWayTo(upper.get());
    EXPECT_TRUE(lower->isVisible()) << "what didn't open hides nothing";

    upper->show();
    lower->giveWayTo(upper.get());
    EXPECT_FALSE(lower->isVisible());
    third->show();
    // Only one window at a time makes way for upper: once third does, lower comes back, and third
    // itself returns when upper hides.
    third->giveWayTo(upper.get());
    EXPECT_TRUE(lower->isVisible()) << "it lies under the one that makes way now";
    EXPECT_FALSE(third->isVisible());
    upper->hide();
    EXPECT_TRUE(third->isVisible());

    upper->show();
    lower->giveWayTo(upper.get());
    // Freeing the upper window must give back what it hid, just as hide() does. Otherwise lower
    // would stay out of sight for good.
    upper->freeDestroy();
    EXPECT_TRUE(lower->isVisible());
}

TEST_F(Window, FadesInUntouchableAndIsHiddenOnlyAfterItsWayOut) {
    const auto wnd = createWnd<RecordingWnd>();
    const Node& panel = wnd->part("panel");
    // Copied before show(), since the entry moves the panel and its resting place could not be
    // read afterwards.
    const Vec2 place = panel.position();
    wnd->show(nullptr, true);
    // Four frames are 0.13 s, in which the root stays invisible. With the fifth it appears, its
    // panel still over 100 units to the right and its background nearly clear.
    runFrames(4);
    EXPECT_FALSE(wnd->root().isVisible());
    runFrames(1);
    EXPECT_TRUE(wnd->root().isVisible());
    EXPECT_GT(panel.position().x, place.x + 100) << "it isn't seen in its place before it has slid there";
    EXPECT_LT(wnd->part("bg0").opacity(), 50);
    EXPECT_TRUE(Stage::instance().touchesLocked());
    // 30 frames in all, one second: touches are free again but isFading() still holds. 45 more
    // make 2.5 s, and then it is over as well.
    runFrames(25);
    EXPECT_FALSE(Stage::instance().touchesLocked());
    EXPECT_TRUE(wnd->isFading()) << "the back key waits a second longer";
    runFrames(45);
    EXPECT_FALSE(wnd->isFading());

    wnd->hide();
    // hide() only starts the way out, so isShow() is still true one frame later and turns false
    // within the next 1.5 s.
    runFrames(1);
    EXPECT_TRUE(wnd->isShow());
    runFrames(45);
    EXPECT_FALSE(wnd->isShow());
    EXPECT_FALSE(Stage::instance().touchesLocked());
}

TEST_F(Window, ASecondTapDoesNothingWhereOneHasComeOrGone) {
    const auto below = createWnd<RecordingWnd>(), above = createWnd<RecordingWnd>();
    int taps = 0;
    addNew<Control>(*below)->onTap([&taps] { ++taps; });
    // The button is taken back from the end of the child list, where addNew() has just put it. The
    // reference cast throws if something else stands there.
    auto& button = dynamic_cast<Control&>(*below->children().back());
    button.setContentSize({100, 100});
    const auto tap = [] {
        Stage::instance().touch(engine::TouchPhase::Began, {50, 50});
        Stage::instance().touch(engine::TouchPhase::Ended, {50, 50});
    };
    // Nothing is open yet, but this touch makes the following show() one that comes upon a tap.
    // For such an opening about 10 frames of waiting are enough.
    tap();
    below->show();
    runFrames(1);
    tap();
    EXPECT_EQ(taps, 0) << "it has just come up";
    runFrames(10);
    above->show();
    // No frame runs between show() and hide(), so the upper window was never drawn and the guard
    // against stray taps must not start anew.
    above->hide();
    tap();
    EXPECT_EQ(taps, 1) << "nobody has seen it";
    above->show();
    runFrames(10);
    above->hide();
    // Cleared so that the count speaks only of taps after the uncovering: 0 at once, then 1 after
    // another 10 frames.
    taps = 0;
    tap();
    EXPECT_EQ(taps, 0) << "it has just been uncovered";
    runFrames(10);
    tap();
    EXPECT_EQ(taps, 1);
}

TEST_F(Window, ATapMeantForWhatHasGoneByItselfDoesNothing) {
    const auto wnd = createWnd<RecordingWnd>();
    int taps = 0;
    addNew<Control>(*wnd)->onTap([&taps] { ++taps; });
    wnd->children().back()->setContentSize({1000, 700});
    const auto tap = [](Vec2 place) {
        Stage::instance().touch(engine::TouchPhase::Began, place);
        Stage::instance().touch(engine::TouchPhase::Ended, place);
    };
    // Plays one round: hide, a tap on the closed window, a pause of framesBefore, show, a pause of
    // framesSince, then the tap that counts. The window takes longer to accept taps when it opens
    // long after the last touch: 90 frames (3 s) after it, 10 frames are too few and 20 suffice,
    // while 10 frames after it, 10 are enough.
    const auto tapsAfter = [&](int framesBefore, int framesSince) {
        wnd->hide();
        runFrames(30);
        tap({50, 50});
        runFrames(framesBefore);
        wnd->show();
        runFrames(framesSince);
        taps = 0;
        tap({900, 600});
        return taps;
    };
    EXPECT_EQ(tapsAfter(10, 10), 1) << "what opens upon a tap is expected";
    EXPECT_EQ(tapsAfter(90, 10), 0) << "nobody can have seen it yet";
    EXPECT_EQ(tapsAfter(90, 20), 1);
}

TEST_F(Window, CalledBackOnItsWayOutItStandsOnTopAgain) {
    // Is current only around the last show(), so its count covers that call and not the first
    // opening.
    struct CountingHost : WindowHost {
        void notifyWndShow(qyBaseWnd&) override { ++shows; }
        int shows = 0;
    } host;
    const auto wnd = createWnd<RecordingWnd>(), other = createWnd<RecordingWnd>();
    wnd->show(nullptr, true);
    // The window now leaves while the other one opens above it. The next show() has to turn it
    // round, raise it in both the window list and the scene, and tell the host again.
    wnd->hide();
    other->show();
    WindowHost::setCurrent(&host);
    wnd->show();
    // The host lives on this test's stack, so it must be unset before the test ends.
    WindowHost::setCurrent(nullptr);
    runFrames(60);

    EXPECT_EQ(host.shows, 1) << "the city lit up when the window began to leave";
    EXPECT_EQ(visibleWindows().back(), wnd.get());
    EXPECT_EQ(scene->children().back(), wnd);
    auto& cloud = dynamic_cast<Skeleton&>(*wnd->part("cloudLeft").children().at(0));
    ASSERT_TRUE(cloud.current());
    EXPECT_EQ(cloud.current()->animation, "animation2");
}

TEST_F(Window, MayFreeItselfFromItsOwnCallbacks) {
    auto wnd = createWnd<RecordingWnd>();
    // The lambda drops the only handle the test holds, in the middle of hide(). The handle is
    // captured by reference, as a copy in the callback would keep the window alive.
    wnd->setHideCallback([&] { wnd.reset(); });
    wnd->show();
    wnd->hide();
    EXPECT_EQ(RecordingWnd::alive, 0);
    EXPECT_TRUE(visibleWindows().empty());
}

TEST_F(Window, ComesAndGoesInAnyOrderWithoutLeavingAnythingBehind) {
    // A fixed seed, and a generator whose sequence the standard lays down, make a failing run
    // repeat step by step.
    std::mt19937 dice(7);
    std::vector<std::shared_ptr<RecordingWnd>> windows;
    for (int step = 0; step < 600; ++step) {
        const auto pick = windows.empty() ? 0 : dice() % windows.size();
        switch (dice() % 4) {
            case 0:
                windows.push_back(createWnd<RecordingWnd>());
                break;
            case 1:
                if (!windows.empty()) windows[pick]->show(nullptr, dice() % 2);
                break;
            case 2:
                if (!windows.empty()) windows[pick]->hide(dice() % 2);
                break;
            default:
                // Windows are freed only once there are 20 of them, so the list first grows and
                // then hovers around that number, with many windows overlapping.
                if (windows.size() < 20) break;
                windows[pick]->freeDestroy();
                windows.erase(windows.begin() + static_cast<std::ptrdiff_t>(pick));
        }
        // About one step in eight is followed by a frame, so several calls usually fall within the
        // same frame and fades are cut off half way.
        if (dice() % 8 == 0) runFrames(1);
    }
    for (const auto& wnd : windows) wnd->hide(false);
    windows.clear();
    // Two thirds of a second for whatever is still under way to finish before the leftovers are
    // counted.
    runFrames(20);

    EXPECT_EQ(RecordingWnd::alive, 0);
    EXPECT_TRUE(scene->children().empty());
    EXPECT_TRUE(visibleWindows().empty());
    EXPECT_FALSE(Stage::instance().touchesLocked());
}

TEST_F(Window, OnlyTheOutermostOneIsTakenOffAPlaceToPointAt) {
    const auto outer = createWnd<RecordingWnd>(), inner = createWnd<RecordingWnd>();
    outer->setPosition(100, 10);
    inner->setPosition(20, 2);
    outer->addChild(inner);
    Node* target = addNew<Node>(*inner);
    target->setPosition(3, 4);

    // 20 + 3 and 2 + 4: the inner window's own offset counts, while the outer one's (100, 10) is
    // left out. A null target gives the zero point.
    EXPECT_EQ(getGuidePos(target), (Vec2{23, 6}));
    EXPECT_EQ(getGuidePos(nullptr), Vec2{});
}

TEST(WindowType, IsThatOfAPopUpUnlessTheLayoutSaysOtherwise) {
    const auto typeOf = [](std::string_view root) {
        return winTypeOf(*engine::Layout::parse(root, "window"));
    };
    // A type written in the layout wins. Without one, is="screen" means None and anything else
    // Pop_OnlyDark, which is also where a misspelt type ends up, with a warning.
    EXPECT_EQ(typeOf("<layout/>"), EWinType::Pop_OnlyDark);
    EXPECT_EQ(typeOf(R"(<layout type="None"/>)"), EWinType::None);
    EXPECT_EQ(typeOf(R"(<layout is="screen"/>)"), EWinType::None);
    EXPECT_EQ(typeOf(R"(<layout is="screen" type="Pop_HideAll"/>)"), EWinType::Pop_HideAll);
    // Has to be announced before the parse that causes it.
    expectWarning("Pop_OnlyDrak");
    EXPECT_EQ(typeOf(R"(<layout type="Pop_OnlyDrak"/>)"), EWinType::Pop_OnlyDark);
}

TEST(ScreenLayout, FitsTheDesignToTheFrame) {
    struct Case {
        engine::Size frame;
        float scale;
        float sideBand;
        float topBand;
    };
    // The bands are in frame pixels, half of what the scaled 1480 by 720 design leaves over. For
    // 2340 by 1080 that is (2340 - 1480 * 1.5) / 2 = 60; for 1920 it is -150, so the sides are cut
    // off. 2048 by 1536 is fitted by width instead: 2048 / 1480 = 1.38378, which leaves (1536 -
    // 996.32) / 2 = 269.84 above.
    for (const Case& c : {Case{{2340, 1080}, 1.5F, 60, 0}, Case{{1920, 1080}, 1.5F, -150, 0},
                          Case{{2048, 1536}, 1.38378F, 0, 269.84F}, Case{{1480, 720}, 1, 0, 0}}) {
        const qyLayout layout(c.frame);
        EXPECT_NEAR(layout.SCALE, c.scale, 1e-3) << c.frame.width;
        EXPECT_NEAR(layout.fullScreenWndOffsetX(), c.sideBand, 0.01) << c.frame.width;
        EXPECT_NEAR(layout.fullScreenWndOffsetY(), c.topBand, 0.01) << c.frame.width;
    }
}

}  // namespace
