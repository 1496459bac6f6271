/*
 * Tests the season's daily award and its task mark by storing state, moving the server clock or
 * reporting a deed, and then looking at what the player sees.
 */
#include "base/data/Json.h"
#include "gamecore/player/season/qySeasonHandler.h"
#include "gamelogic/season/Openers.h"
#include "localserver/Deeds.h"
#include "protocol/Frame.h"
#include "protocol/common/Messages.h"
#include "tests/gamelogic/InGame.h"

namespace {

using SeasonWnd = InGame;

TEST_F(SeasonWnd, ASurpriseThatWasClosedWaitsBehindTheDaysAward) {
    g_GameData.store("SeasonInfo.DailyAwardState", 1);
    g_GameData.store("SeasonInfo.DailyBigAward", 66);
    // The second round shows that closing the surprise hasn't used it up.
    for (int time = 0; time < 2; ++time) {
        showSeasonGiftWnd();
        player.waitForWindow("qySeasonBigAwardWnd");
        player.pressBack();
        player.pressBack();
        EXPECT_FALSE(player.seesWindow("qySeasonGiftWnd"));
    }
}

TEST_F(SeasonWnd, ANewDaysAwardIsOfferedInTheOpenWindow) {
    g_GameData.store("SeasonInfo.DailyAwardState", 1);
    showSeasonGiftWnd();
    player.rest(0.5);
    EXPECT_EQ(player.read("btnClaim"), "已领取");
    ManualServerClock clock;
    // The window stays open while the day changes, so the button must turn without a new opening.
    clock.now += kSecondsADay;
    player.rest(12);
    EXPECT_EQ(player.read("btnClaim"), "领取");
}

TEST_F(SeasonWnd, AFinishedTaskIsMarkedWithoutALookAtTheTasks) {
    EXPECT_FALSE(g_Self->kSeasonHandler->hasTaskNotify());
    reportDeed(game.role(), Deed::DrawNormal, 10);
    // The deed was done on the server's side, and this message makes the client ask for the tasks
    // anew.
    game.lines().tell(
        writeFrame(MSG_ID::WS_SyncData_Ntf, *readJson(R"({"SyncId": "WS_MonthTask_GetData_Req"})")));
    player.rest(0.2);
    EXPECT_TRUE(g_Self->kSeasonHandler->hasTaskNotify());
    EXPECT_FALSE(player.seesWindow("qySeasonTaskWnd"));
}

}  // namespace
