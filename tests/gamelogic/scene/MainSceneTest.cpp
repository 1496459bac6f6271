#include <gmock/gmock.h>

#include "engine/Stage.h"
#include "gamebase/window/FrameClock.h"
#include "gamelogic/guide/qyGuide.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/scene/qyMainScene.h"
#include "tests/Warnings.h"

namespace {

using ::testing::ElementsAre;
using ::testing::IsEmpty;

std::vector<std::string> heard;

struct PlainWnd : qyBaseWnd {
    PlainWnd() : qyBaseWnd("samples/demo"), number(++made) { ++alive; }
    ~PlainWnd() override { --alive; }
    void refresh(int count, std::string text) { heard.push_back(fmt::format("{} {}", count, text)); }
    bool newRound(int wave, int round) { return wave == round; }
    void showPage(int page) { heard.push_back(fmt::format("page {}", page)); }
    void onShown() override { heard.push_back("shown"); }
    bool isOutdated() const override { return outdated; }
    bool outdated = false;
    int number;
    static inline int made = 0;
    static inline int alive = 0;
};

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
    explicit Replaced(std::string called) : name(std::move(called)), real(registerWndClass(name)) {
        registerWndClass(name) = {};
        auto registration = RegisterWnd<W>(name);
        if constexpr (requires { &W::newRound; }) {
            registration.call("newRound", &W::newRound);
            for (const char* method : {"showVipGift", "initData"}) registration.call(method, &W::showPage);
        }
    }
    ~Replaced() { registerWndClass(name) = real; }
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
    ~MainSceneTest() override {
        scene->free();
        scene.reset();
        g_MainScene.reset();
        engine::Stage::instance().runScene(nullptr);
        EXPECT_EQ(PlainWnd::alive, 0);
        g_GameEventMgr.reset();
    }
    void runSeconds(double seconds) {
        g_FrameClock.advance(seconds);
        engine::Stage::instance().step(seconds);
        scene->step();
    }

    Replaced<CityWnd> city{"qyMainWnd"};
    Replaced<PlainWnd> mail{"qyMailWnd"}, bag{"qyBagWnd"}, ranks{"qyOsRankWnd"}, talk{"qyCombatTalkWnd"};
    std::shared_ptr<qyMainScene> scene;
};

TEST_F(MainSceneTest, OpensOnceAndHandsTheArgumentsOnEveryTime) {
    qyBaseWnd* first = scene->showMailWnd(1, "a");
    EXPECT_EQ(scene->showMailWnd(2, "b"), first);
    EXPECT_THAT(heard, ElementsAre("shown", "1 a", "2 b"));
    EXPECT_TRUE(first->canBackspace);

    heard.clear();
    scene->showBagWnd(3);
    EXPECT_THAT(heard, ElementsAre("3 ", "shown"));
}

TEST_F(MainSceneTest, BuildsAnewWhatIsOutOfDate) {
    const auto number = [](qyBaseWnd* wnd) { return static_cast<PlainWnd*>(wnd)->number; };
    const int oldRanks = number(scene->showOsRankWnd());
    EXPECT_GT(number(scene->showOsRankWnd()), oldRanks);

    const int oldMail = number(scene->showMailWnd());
    EXPECT_EQ(number(scene->showMailWnd()), oldMail);
    static_cast<PlainWnd*>(scene->wnd("qyMailWnd"))->outdated = true;
    EXPECT_GT(number(scene->showMailWnd()), oldMail);
    EXPECT_EQ(PlainWnd::alive, 2);

    const Replaced<PlainWnd> warRanks("qyLegionWarRankWnd");
    const int ofNoForce = number(scene->showLegionWarRankWnd());
    EXPECT_EQ(number(scene->showLegionWarRankWnd()), ofNoForce);
    const int ofForce = number(scene->showLegionWarRankWnd(7));
    EXPECT_GT(ofForce, ofNoForce);
    EXPECT_EQ(number(scene->showLegionWarRankWnd(7)), ofForce);
}

TEST_F(MainSceneTest, RefreshesBeforeAPageIsChosenAndAfterDataWereGiven) {
    const Replaced<PlainWnd> vip("qyVipWnd"), mine("qyMineCrossNodeInfoWnd");
    scene->showVipGift();
    EXPECT_THAT(std::exchange(heard, {}), ElementsAre("shown", "0 ", "page 0"));
    scene->showMineCrossNodeInfoWnd(4);
    EXPECT_THAT(heard, ElementsAre("page 4", "shown", "0 "));
}

TEST_F(MainSceneTest, TheCampaignMapFadesInUnlessToldOtherwise) {
    const Replaced<PlainWnd> map("qyWarPathWnd");
    scene->showMain();
    EXPECT_FALSE(scene->showWarPath(1, false)->isFading());
    scene->hideWnd("qyWarPathWnd");
    EXPECT_TRUE(scene->showWarPath(1)->isFading());
    for (int frame = 0; frame < 5; ++frame) runSeconds(1.0 / 30);
    EXPECT_EQ(scene->wnd<CityWnd>()->look, "hidden") << "the panels go when the window begins to come";
    EXPECT_TRUE(scene->isMainVisible()) << "the city stays until the fade is over";
}

TEST_F(MainSceneTest, TellsTheGuideOnceThatItsFingerHasGone) {
    const Replaced<PlainWnd> finger("qyGuideWnd");
    int told = 0;
    g_Guide.onGuideWndHide = [&] { ++told; };
    scene->hideGuideWnd();
    scene->showGuideWnd();
    runSeconds(1);
    EXPECT_EQ(told, 0);
    scene->hideGuideWnd();
    runSeconds(1);
    runSeconds(1);
    EXPECT_EQ(told, 1);
    g_Guide = {};
}

TEST_F(MainSceneTest, AsksWindowsForAnswers) {
    EXPECT_TRUE(scene->roundCombatTalk(2, 2));
    EXPECT_FALSE(scene->roundCombatTalk(2, 3));
}

TEST_F(MainSceneTest, AWindowNobodyBuiltYetOpensNothing) {
    expectWarning("showNonsense");
    const Replaced<PlainWnd> missing("qyArtifactWheelWnd");
    registerWndClass("qyArtifactWheelWnd") = {};
    EXPECT_EQ(scene->showArtifactWheelWnd(), nullptr);
    EXPECT_EQ(scene->open("showNonsense"), nullptr);
    EXPECT_THAT(visibleWindows(), IsEmpty());
}

TEST_F(MainSceneTest, FreesWhatStaysHiddenForMoreThanHalfAMinute) {
    allowWarnings("lasted too long");
    scene->showMailWnd();
    scene->hideWnd("qyMailWnd");
    runSeconds(30);
    EXPECT_TRUE(scene->wnd("qyMailWnd"));
    scene->showMailWnd();
    runSeconds(40);
    EXPECT_TRUE(scene->wnd("qyMailWnd"));
    scene->hideWnd("qyMailWnd");
    runSeconds(30.5);
    EXPECT_FALSE(scene->wnd("qyMailWnd"));

    scene->showBagWnd();
    scene->hideWnd("qyBagWnd");
    runSeconds(60);
    EXPECT_TRUE(scene->wnd("qyBagWnd"));
}

TEST_F(MainSceneTest, TheCityGivesWayToWhatLiesOnIt) {
    scene->showMain();
    auto* home = static_cast<CityWnd*>(scene->wnd("qyMainWnd"));
    EXPECT_TRUE(scene->isOnlyMainVisible());

    scene->showMailWnd()->setWinType(EWinType::Pop_OnlyDark);
    scene->hideWnd("qyMailWnd");
    EXPECT_EQ(home->look, "light");
    scene->showMailWnd();
    EXPECT_EQ(home->look, "only dark");
    EXPECT_FALSE(scene->isOnlyMainVisible());
    scene->showCombatTalk()->setWinType(EWinType::Pop_HideAll);
    scene->hideWnd("qyCombatTalkWnd");
    scene->showCombatTalk();
    EXPECT_EQ(home->look, "hidden");
    scene->hideWnd("qyCombatTalkWnd");
    EXPECT_EQ(home->look, "only dark");

    scene->showOsRankWnd();
    runSeconds(0.1);
    EXPECT_FALSE(scene->isMainVisible());
    scene->hideWnd("qyOsRankWnd");
    runSeconds(0.1);
    EXPECT_TRUE(scene->isMainVisible());
}

}  // namespace
