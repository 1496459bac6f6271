/*
 * Plays the claw machine through its window and checks what a grab pays, what it uses up and what
 * stays on display. The fixture opens the window, fixes the seed and notes the gold, so that
 * gained() counts from there. The tests then disturb a grab by closing the window, refusing the
 * request or breaking the connection.
 */
#include "gamecore/player/trial/qyHeroTrialHandler.h"
#include "gamelogic/activity/Openers.h"
#include "protocol/activity/Messages.h"
#include "tests/gamelogic/InGame.h"

namespace {

using testing::SizeIs;

constexpr int kGoldInThirdPlace = 50000;

/// The veteran before the claw machine, with three grabs, of which the first catches.
class ClawMachineTest : public AsVeteran {
protected:
    void SetUp() override {
        AsVeteran::SetUp();
        ask::WS_Dolls_GetInfo_Req();
        ask::WS_Dolls_PutCoin_Req(3);
        player.waitForWindow("qyWawajiWnd");
        player.rest(1);
        // The gold is noted last, so nothing paid during the preparation enters gained().
        game.switches().seed = seedThat(true);
        gold_ = gold();
    }

    // The smallest seed whose first draw modulo 100 is below 60 for a catch, or from 60 up for a
    // miss.
    static int seedThat(bool catches) {
        for (int seed = 1;; ++seed)
            if ((std::mt19937(static_cast<unsigned>(seed))() % 100 < 60) == catches) return seed;
    }
    static double gold() { return g_GameData.Wealth[ECommonAwardType::Gold]; }
    double gained() const { return gold() - gold_; }
    std::size_t grabs() const { return game.sent(MSG_ID::WS_Dolls_Grab_Req).size(); }

private:
    double gold_ = 0;
};

TEST_F(ClawMachineTest, ThePrizeIsThePlayersWhenTheClawIsBack) {
    player.tap("prize.3");
    player.rest(1);
    // The prize shows in the gold only when the claw is back, not when the answer comes.
    EXPECT_EQ(gained(), 0);
    player.tapAt({700, 300});
    player.tap("prize.1");
    EXPECT_EQ(grabs(), 1U) << "one grab at a time";
    player.rest(2.5);
    EXPECT_EQ(gained(), kGoldInThirdPlace);
    EXPECT_FALSE(player.find("prize.8"));
    EXPECT_EQ(player.read("lbGrabs"), "剩余2次");
}

TEST_F(ClawMachineTest, ClosingInMidGrabLosesNothingAndPaysOnce) {
    player.tap("prize.3");
    player.rest(0.7);
    // 0.7 seconds is in mid-grab. Hiding must pay at once, and reopening must not play the catch
    // to a second payment.
    showWawajiWnd.hide();
    player.rest(0.5);
    EXPECT_EQ(gained(), kGoldInThirdPlace);
    showWawajiWnd();
    player.rest(4);
    EXPECT_EQ(gained(), kGoldInThirdPlace);
    EXPECT_FALSE(player.find("prize.8"));
    EXPECT_FALSE(player.find("caught"));
}

TEST_F(ClawMachineTest, AMissAndARefusalLeaveThePrizes) {
    game.switches().seed = seedThat(false);
    player.tap("prize.3");
    player.rest(2.6);
    EXPECT_EQ(player.toast(), "差一点就抓到了，再来一次！");
    game.switches().refuseNext = EErrorCode::IllegalRequest;
    player.tap("prize.3");
    player.rest(1);
    // The miss used one of three grabs and the refusal none, though both were sent: hence three
    // requests after the last tap.
    EXPECT_EQ(player.read("lbGrabs"), "剩余2次");
    EXPECT_TRUE(player.find("prize.8"));
    EXPECT_EQ(gained(), 0);
    player.tap("prize.8");
    EXPECT_EQ(grabs(), 3U);
}

TEST_F(ClawMachineTest, WhatALostAnswerHasChangedShows) {
    game.switches().hangUpNext = true;
    player.tap("prize.3");
    player.rest(10);
    EXPECT_EQ(player.read("lbGrabs"), "剩余2次");
    EXPECT_FALSE(player.find("prize.8"));
    EXPECT_EQ(gained(), kGoldInThirdPlace);
    showWawajiWnd.hide();
    // This time the connection breaks with the window closed, and catching up afterwards must not
    // open it.
    game.switches().hangUpNext = true;
    ask::WS_Dolls_PutCoin_Req(1);
    player.rest(10);
    EXPECT_FALSE(showWawajiWnd.isShown()) << "closed is closed";
}

TEST_F(ClawMachineTest, WithoutACoinNothingIsGrabbed) {
    g_Self->kHeroTrialHandler->updateDollsInfo(Value::record());
    showWawajiWnd();
    player.rest(0.5);
    EXPECT_FALSE(player.find("prize.1"));
    Value prizes = Value::list();
    // A hundred prizes but no coins: the prizes can be tapped, and the tap ends in a toast instead
    // of a request.
    for (int prize = 0; prize < 100; ++prize) prizes.push(Value::list({1, 0, 5}));
    g_Self->kHeroTrialHandler->updateDollsInfo(Value::record({{"ItemList", prizes}}));
    showWawajiWnd();
    player.rest(0.5);
    player.tap("prize.8");
    EXPECT_EQ(player.toast(), "请先投入娃娃币");
    EXPECT_EQ(grabs(), 0U);
}

}  // namespace
