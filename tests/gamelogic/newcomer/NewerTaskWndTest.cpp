/*
 * Opens the window before each test, then changes the stored event data or refuses a claim, and
 * reads from the window, the toast and the sent requests what the client made of it.
 */
#include "gamecore/player/newcomer/Events.h"
#include "gamelogic/newcomer/Openers.h"
#include "protocol/newcomer/Messages.h"
#include "tests/gamelogic/InGame.h"

namespace {

class NewerTaskWnd : public InGame {
protected:
    void SetUp() override {
        InGame::SetUp();
        showNewerTaskWnd();
        player.rest(1);
    }
};

TEST_F(NewerTaskWnd, KeepsItsListWhenTheServerTellsNoMoreOfTheEvent) {
    g_GameData.store("ActivityNewer", {});
    g_GameEventMgr->sendEvent(qyGameEvent::Event_ActivityNewer_Ack);
    EXPECT_EQ(player.toast(), "活动已结束");
    EXPECT_EQ(player.readRow(7, "lbCount"), "0/5");
    EXPECT_EQ(player.readRow(7, "lbLock"), "通关第6章后开启") << "what can't be done yet stands last";
}

TEST_F(NewerTaskWnd, ARefusedHeroIsForgottenAndCanBeClaimedAgain) {
    g_GameData.store("ActivityNewer.ScoreCount", 100);
    g_GameEventMgr->sendEvent(qyGameEvent::Event_ActivityNewer_Ack);
    // The count of requests runs on, 1 after the first tap and 2 after the second, so a claim
    // still held as pending would fail the second round. The refusal is set anew before each tap.
    for (const auto claims : {1u, 2u}) {
        game.switches().refuseNext = EErrorCode::TaskNotDone;
        player.tap("target.5/icon");
        EXPECT_THAT(game.sent(MSG_ID::WS_ActivityNewer_Score_Req), testing::SizeIs(claims));
        EXPECT_FALSE(Traveller::seesWindow("qyPubGetHeroWnd"));
    }
}

}  // namespace
