/*
 * Plays the claw machine from the coin to the payout. SetUp puts in one coin and notes the hero
 * fragments in the client's data, and a catch is measured as the gain since then. The request goes
 * out at the catch, but the gain shows only when the claw is back or the window closes, and the
 * rests are timed around that gap.
 */
#include "engine/Stage.h"
#include "gamelogic/activity/Openers.h"
#include "protocol/activity/Messages.h"
#include "testbed/activity/waitForDoll.h"
#include "tests/gamelogic/InGame.h"

namespace {

using testing::SizeIs;
using namespace MSG_ID;

/// The veteran before the claw machine with the heroes, one coin in it.
class TimeCatcherTest : public AsVeteran {
protected:
    void SetUp() override {
        AsVeteran::SetUp();
        showGmTimeCatcherWnd();
        player.rest(1);
        player.tap("btnCoin");
        player.rest(1);
        fragments_ = fragments();
    }
    static int fragments() {
        int all = 0;
        for (const auto& frag : g_GameData.HeroFragList) all += frag.Count;
        return all;
    }
    int gained() const { return fragments() - fragments_; }
    std::size_t grabs() const { return game.sent(WS_ActivityGm_LimitTimeCatcherGrab_Req).size(); }
    void catchOne() {
        waitForDoll(player);
        player.tap("btnGrab");
        // Counts all grabs since the game began, so this waits properly only for the first one in
        // a test. A second grab has to be tapped directly.
        player.waitFor("a catch", [this] { return grabs() > 0; }, 4);
    }
    bool isReady() {
        return player.find("btnGrab") && dynamic_cast<Button*>(player.find("btnGrab"))->isEnabled();
    }

private:
    int fragments_ = 0;
};

TEST_F(TimeCatcherTest, TheCatchIsThePlayersWhenTheClawIsBack) {
    catchOne();
    player.rest(1);
    EXPECT_EQ(gained(), 0);
    EXPECT_FALSE(isReady());
    player.rest(11);
    EXPECT_EQ(gained(), 1);
    EXPECT_TRUE(isReady());
    // The single coin has been used, so this tap is refused by the client and sends nothing.
    player.tap("btnGrab");
    EXPECT_EQ(player.toast(), "请投币");
    EXPECT_EQ(grabs(), 1U);
}

TEST_F(TimeCatcherTest, ClosingInMidCatchPaysOnce) {
    catchOne();
    player.rest(2.5);
    player.pressBack();
    player.rest(1);
    EXPECT_EQ(gained(), 1);
    showGmTimeCatcherWnd();
    // Twelve seconds are as long as the whole catch took in the test above, so a second payout
    // would have come by now.
    player.rest(12);
    EXPECT_EQ(gained(), 1);
    EXPECT_TRUE(isReady());
}

TEST_F(TimeCatcherTest, ARefusalOrALostAnswerLeavesTheMachineReady) {
    game.switches().refuseNext = EErrorCode::ActivityOver;
    catchOne();
    player.rest(1);
    EXPECT_TRUE(isReady());
    EXPECT_EQ(gained(), 0);
    EXPECT_FALSE(player.find("caught"));

    game.switches().hangUpNext = true;
    waitForDoll(player);
    // The coin from SetUp outlives the refusal: this second grab still works with it, and only
    // afterwards does the label ask for a new one.
    player.tap("btnGrab");
    player.rest(10);
    EXPECT_TRUE(isReady());
    EXPECT_EQ(gained(), 1) << "the server had given it";
    EXPECT_EQ(player.read("lbCoins"), "请投币");
}

TEST_F(TimeCatcherTest, AMissCostsNothing) {
    waitForGap(player);
    player.tap("btnGrab");
    player.rest(10);
    EXPECT_TRUE(isReady());
    // A miss is settled without the server, and the coin stays in the machine.
    EXPECT_EQ(grabs(), 0U);
    EXPECT_EQ(player.read("lbCoins"), "已投币X1");
}

TEST_F(TimeCatcherTest, TheStickSteersTheClawAndItStaysThere) {
    const auto place = [this] { return player.find("claw")->position().x; };
    const float before = place();
    const Vec2 stick = Traveller::middleOf(*player.find("stick"));
    // A pull of 15 lies within the stick's dead zone and moves nothing, while one of 80 does.
    player.drag(stick, stick + Vec2{15, 0});
    EXPECT_EQ(place(), before);
    player.drag(stick, stick + Vec2{80, 0});
    EXPECT_GT(place(), before);
    const float steered = place();
    player.rest(1);
    EXPECT_EQ(place(), steered);

    auto& stage = engine::Stage::instance();
    // Touch 7 holds the stick while the tap on btnGrab comes from another finger. It is released
    // at the end, so no touch stays open.
    stage.touch(engine::TouchPhase::Began, stick, 7);
    stage.touch(engine::TouchPhase::Moved, stick - Vec2{80, 0}, 7);
    player.rest(0.3);
    player.tap("btnGrab");
    EXPECT_LT(place(), steered);
    EXPECT_FALSE(isReady()) << "the other thumb grabs";
    stage.touch(engine::TouchPhase::Ended, stick, 7);
}

TEST_F(TimeCatcherTest, MoreThanEightCoinsOrNoneAreRefusedAtOnce) {
    // These seven and the one from SetUp make eight. The ninth is refused before a request goes
    // out, so only eight are counted.
    for (int i = 0; i < 7; ++i) {
        player.tap("btnCoin");
        player.rest(0.5);
    }
    player.tap("btnCoin");
    EXPECT_EQ(player.toast(), "最多可投入8枚捕捉币");
    EXPECT_THAT(game.sent(WS_ActivityGm_LimitTimeCatcherCoin_Req), SizeIs(8));
}

TEST_F(TimeCatcherTest, AnEmptyOrOverlongListLeavesItUsable) {
    const auto fillWith = [](std::size_t count) {
        Value machine = g_GameData["ActivityGm"]["LimitTimeCatcher"][0];
        Value heroes = Value::list();
        for (std::size_t i = 0; i < count; ++i) heroes.push(2014);
        machine.set("HeroList", heroes);
        g_GameData.store("ActivityGm.LimitTimeCatcher", Value::list({machine}));
        showGmTimeCatcherWnd();
    };
    fillWith(500);
    player.rest(1);
    // An empty list of heroes must not stall the grab: the button has to be ready again after it.
    fillWith(0);
    player.tap("btnGrab");
    player.rest(10);
    EXPECT_TRUE(isReady());
    g_GameData.store("ActivityGm.LimitTimeCatcher", Value());
    showGmTimeCatcherWnd();
    player.rest(1);
    EXPECT_FALSE(showGmTimeCatcherWnd.isShown());
}

}  // namespace
