/*
 * Tests how the main scene opens, reuses, rebuilds, hides and frees windows. Small windows of the
 * test are registered in place of the game's own and write their calls into one shared list, whose
 * order the tests compare. Their serial numbers tell a reused window from a new one. Time passes
 * only through runSeconds(), and the fixture's destructor checks that no window outlives the
 * scene.
 */
#include <gmock/gmock.h>

#include "engine/Stage.h"
#include "gamebase/window/FrameClock.h"
#include "gamelogic/artifact/Openers.h"
#include "gamelogic/bag/Openers.h"
#include "gamelogic/campaign/Openers.h"
#include "gamelogic/city/Openers.h"
#include "gamelogic/common/Openers.h"
#include "gamelogic/legionwar/Openers.h"
#include "gamelogic/mail/Openers.h"
#include "gamelogic/mine/Openers.h"
#include "gamelogic/rank/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/scene/WndCatalogue.h"
#include "gamelogic/scene/qyMainScene.h"
#include "gamelogic/vip/Openers.h"
#include "tables/campaign/CampaignEnums.h"
#include "tests/Warnings.h"

namespace {

using ::testing::ElementsAre;
using ::testing::IsEmpty;

std::vector<std::string> heard;

// The count made is never set back, so tests compare numbers with each other: equal means the same
// window, greater means one built later.
struct PlainWnd : qyBaseWnd {
    PlainWnd() : qyBaseWnd("samples/demo"), number(++made) { ++alive; }
    ~PlainWnd() override { --alive; }
    // Takes any number of arguments and puts a blank before each. An empty argument thus leaves a
    // trailing blank, as in "refresh 1 2 3 ".
    void refresh(const auto&... args) {
        heard.push_back((std::string("refresh") + ... + (" " + Value(args).text())));
    }
    bool refreshFunRecord(int function) { return function == 2; }
    void showVipGift() { heard.push_back("gift page"); }
    void initData(const Value& node) { heard.push_back("node " + node.text()); }
    void onShown() override { heard.push_back("shown"); }
    bool isOutdated() const override { return outdated; }
    bool outdated = false;
    int number;
    static inline int made = 0;
    static inline int alive = 0;
};

// Keeps the latest call from the scene as a word. onDark() gives "?" unless both flags are set, so
// a wrong flag shows up in the comparison.
struct CityWnd : HomeWnd {
    CityWnd() : HomeWnd("samples/demo") {}
    void onHideAll() override { look = "hidden"; }
    void onOnlyDark() override { look = "only dark"; }
    void onDark(bool head, bool money) override { look = head && money ? "dark" : "?"; }
    void onLight() override { look = "light"; }
    void onEffectLight() override { look = "light again"; }
    std::string look;
};

/// Puts a window of the test in the place of the game's own.
template <class W>
struct Replaced {
    // Takes the real class out before registering W, because a second registration under the same
    // name throws. The name must be declared before real, whose initializer uses it.
    explicit Replaced(const auto& opener, const auto&... more)
        : name(opener.wndClass), real(exchangeWndClass(name, {})) {
        RegisterWnd<W>(opener, more...);
    }
    ~Replaced() { exchangeWndClass(name, real); }
    std::string name;
    WndClass real;
};

struct MainSceneTest : ::testing::Test {
    MainSceneTest() {
        heard.clear();
        g_GameEventMgr = createGameEventMgr();
        scene = qyMainScene::create();
        engine::Stage::instance().runScene(scene);
    }
    // The scene is freed and each reference dropped before the living windows are counted. The
    // event manager goes last, and the replaced classes are put back after this body, when the
    // scene no longer needs them.
    ~MainSceneTest() override {
        scene->free();
        scene.reset();
        g_MainScene.reset();
        engine::Stage::instance().runScene(nullptr);
        EXPECT_EQ(PlainWnd::alive, 0);
        g_GameEventMgr.reset();
    }
    // Passes the whole span as a single step: the clock first, then the stage, then the scene. For
    // what happens along the way, call it once per frame.
    void runSeconds(double seconds) {
        g_FrameClock.advance(seconds);
        engine::Stage::instance().step(seconds);
        scene->step();
    }

    // As members these are built before the constructor's body, so the test windows are registered
    // by the time the scene is created.
    Replaced<CityWnd> city{showMain};
    Replaced<PlainWnd> mail{showMailWnd}, bag{showBagWnd}, ranks{showOsRankWnd},
        news{showNewFuncWnd, announceFunction};
    std::shared_ptr<qyMainScene> scene;
};

TEST_F(MainSceneTest, OpensOnceAndHandsTheArgumentsOnEveryTime) {
    const Replaced<PlainWnd> hint(showHintWnd);
    qyBaseWnd* first = showHintWnd("1", "a");
    EXPECT_EQ(showHintWnd("2", "b"), first);
    EXPECT_THAT(heard, ElementsAre("shown", "refresh 1 a", "refresh 2 b"));
    EXPECT_TRUE(first->canBackspace);

    heard.clear();
    showBagWnd();
    // The bag is refreshed before it is shown, the hint window above after it.
    EXPECT_THAT(heard, ElementsAre("refresh", "shown"));
}

TEST_F(MainSceneTest, BuildsAnewWhatIsOutOfDate) {
    const auto number = [](qyBaseWnd* wnd) { return static_cast<PlainWnd*>(wnd)->number; };
    const int oldRanks = number(showOsRankWnd());
    // The ranks are built anew at every opening, without being marked as outdated.
    EXPECT_GT(number(showOsRankWnd()), oldRanks);

    const int oldMail = number(showMailWnd());
    EXPECT_EQ(number(showMailWnd()), oldMail);
    static_cast<PlainWnd*>(scene->wnd("qyMailWnd"))->outdated = true;
    EXPECT_GT(number(showMailWnd()), oldMail);
    // One ranks window and one mail window are left, so those they replaced are gone.
    EXPECT_EQ(PlainWnd::alive, 2);

    const Replaced<PlainWnd> warRanks(showLegionWarRankWnd);
    const int ofNoForce = number(showLegionWarRankWnd());
    EXPECT_EQ(number(showLegionWarRankWnd()), ofNoForce);
    // A different force calls for a new window, while the same force again reuses it.
    const int ofForce = number(showLegionWarRankWnd(7));
    EXPECT_GT(ofForce, ofNoForce);
    EXPECT_EQ(number(showLegionWarRankWnd(7)), ofForce);
}

TEST_F(MainSceneTest, RefreshesBeforeAPageIsChosenAndAfterDataWereGiven) {
    const Replaced<PlainWnd> vip(showVipGift), mine(showMineCrossNodeInfoWnd);
    showVipGift();
    EXPECT_THAT(std::exchange(heard, {}), ElementsAre("shown", "refresh", "gift page"));
    showMineCrossNodeInfoWnd(4);
    EXPECT_THAT(heard, ElementsAre("node 4", "shown", "refresh"));
}

TEST_F(MainSceneTest, TheCampaignMapFadesInUnlessToldOtherwise) {
    const Replaced<PlainWnd> map(showWarPath);
    showMain();
    EXPECT_FALSE(showWarPath(ELevelType::Normal, false)->isFading());
    showWarPath.hide();
    EXPECT_TRUE(showWarPath(ELevelType::Normal)->isFading());
    // Five frames make about 0.17 seconds, enough for the fade to begin but not to end.
    for (int frame = 0; frame < 5; ++frame) runSeconds(1.0 / 30);
    EXPECT_EQ(scene->wnd<CityWnd>()->look, "hidden") << "the panels go when the window begins to come";
    EXPECT_TRUE(scene->isMainVisible()) << "the city stays until the fade is over";
}

TEST_F(MainSceneTest, AsksWindowsForAnswers) {
    // The scene gets an answer though the test has opened no window, unlike announceFunction() in
    // the next test.
    EXPECT_TRUE(scene->checkShowNewFuncWndImmRecord(2));
    EXPECT_FALSE(scene->checkShowNewFuncWndImmRecord(3));
}

TEST_F(MainSceneTest, CallsReachOnlyAWindowThatIsMade) {
    EXPECT_FALSE(announceFunction(2));
    EXPECT_FALSE(showNewFuncWnd.wnd());
    showNewFuncWnd();
    EXPECT_TRUE(showNewFuncWnd.isShown());
    showNewFuncWnd.hide();
    EXPECT_FALSE(showNewFuncWnd.isShown());
    // A hidden window still exists, so the call reaches it.
    EXPECT_TRUE(announceFunction(2));
}

TEST_F(MainSceneTest, TakesOnlyArgumentsThatFit) {
    expectWarning("don't fit showLevelDialog(ELevelType levelType, int forceId");
    const Replaced<PlainWnd> level(showLevelDialog);
    // In turn: wrong types, too few arguments, a bool for a number, an empty value in the middle,
    // and too many.
    for (const WndArgs& wrong : {WndArgs("abc", Value::list({1}), Value::record()), WndArgs(1, 2),
                                 WndArgs(1, 2, true), WndArgs(1, Value(), 3), WndArgs(1, 2, 3, 4, 5)})
        EXPECT_FALSE(scene->open(showLevelDialog, wrong));
    EXPECT_FALSE(showLevelDialog.wnd());
    // The fourth argument may be left out and reaches refresh() empty.
    EXPECT_TRUE(scene->open(showLevelDialog, WndArgs(1, 2, 3)));
    EXPECT_TRUE(scene->open(showLevelDialog, WndArgs::of({1, 2, 3, 4})));
    EXPECT_THAT(heard, ElementsAre("shown", "refresh 1 2 3 ", "refresh 1 2 3 4"));
}

TEST_F(MainSceneTest, AWindowRegisteredTwiceIsAnError) {
    const Replaced<PlainWnd> first(showArtifactWheelWnd);
    EXPECT_THROW(RegisterWnd<PlainWnd>{showArtifactWheelWnd}, std::logic_error);
}

TEST_F(MainSceneTest, FreesWhatStaysHiddenForMoreThanHalfAMinute) {
    allowWarnings("lasted too long");
    showMailWnd();
    showMailWnd.hide();
    // The limit is exclusive: hidden for 30 seconds the window stays, for 30.5 it goes. Showing it
    // in between starts the count afresh.
    runSeconds(30);
    EXPECT_TRUE(scene->wnd("qyMailWnd"));
    showMailWnd();
    runSeconds(40);
    EXPECT_TRUE(scene->wnd("qyMailWnd"));
    showMailWnd.hide();
    runSeconds(30.5);
    EXPECT_FALSE(scene->wnd("qyMailWnd"));

    // The bag is exempt and outlasts a full minute.
    showBagWnd();
    showBagWnd.hide();
    runSeconds(60);
    EXPECT_TRUE(scene->wnd("qyBagWnd"));
}

TEST_F(MainSceneTest, TheCityGivesWayToWhatLiesOnIt) {
    showMain();
    auto* home = static_cast<CityWnd*>(scene->wnd("qyMainWnd"));
    EXPECT_TRUE(scene->isOnlyMainVisible());

    // The type is set on a window already open, so it is hidden and shown again for the city to
    // react to it.
    showMailWnd()->setWinType(EWinType::Pop_OnlyDark);
    showMailWnd.hide();
    EXPECT_EQ(home->look, "light");
    showMailWnd();
    EXPECT_EQ(home->look, "only dark");
    EXPECT_FALSE(scene->isOnlyMainVisible());
    showNewFuncWnd()->setWinType(EWinType::Pop_HideAll);
    showNewFuncWnd.hide();
    showNewFuncWnd();
    EXPECT_EQ(home->look, "hidden");
    // The mail window still lies on the city, so its milder effect returns instead of full light.
    showNewFuncWnd.hide();
    EXPECT_EQ(home->look, "only dark");

    showOsRankWnd();
    // The ranks cover the city entirely, and its visibility follows only when the scene has
    // stepped.
    runSeconds(0.1);
    EXPECT_FALSE(scene->isMainVisible());
    showOsRankWnd.hide();
    runSeconds(0.1);
    EXPECT_TRUE(scene->isMainVisible());
}

}  // namespace
