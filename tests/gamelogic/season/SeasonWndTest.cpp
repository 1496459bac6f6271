#include "gamelogic/season/Openers.h"
#include "tests/gamelogic/InGame.h"

namespace {

using SeasonWnd = InGame;

TEST_F(SeasonWnd, ASurpriseThatWasClosedWaitsBehindTheDaysAward) {
    g_GameData.store("SeasonInfo.DailyAwardState", 1);
    g_GameData.store("SeasonInfo.DailyBigAward", 66);
    for (int time = 0; time < 2; ++time) {
        showSeasonGiftWnd();
        player.waitForWindow("qySeasonBigAwardWnd");
        player.pressBack();
        player.pressBack();
        EXPECT_FALSE(player.seesWindow("qySeasonGiftWnd"));
    }
}

}  // namespace
