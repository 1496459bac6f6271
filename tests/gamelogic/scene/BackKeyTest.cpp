/*
 * Presses the back key over stacked windows: the topmost goes first, and on the bare city the key
 * offers to leave.
 */
#include "gamebase/widget/qyMessageBox.h"
#include "gamelogic/common/Openers.h"
#include "tests/gamelogic/InGame.h"
#include "tests/gamelogic/guide/Guiding.h"

namespace {

struct BackKeyTest : InGame {
    void pressBack() {
        player.pressBack();
        player.rest(0.1);
    }
};

TEST_F(BackKeyTest, ClosesOneThingAtATimeAndThenAsksToLeave) {
    bool declined = false;
    showRuleWnd("Arena");
    // The second callback is the one for no, so back counts as declining.
    g_MessageBox.showYesNo("?", {}, [&] { declined = true; });
    pressBack();
    EXPECT_TRUE(declined);
    EXPECT_TRUE(Traveller::seesWindow("qyRuleCommonWnd"));
    pressBack();
    EXPECT_TRUE(g_MainScene->isOnlyMainVisible());
    pressBack();
    EXPECT_TRUE(Traveller::seesWindow("qyExitGameWnd"));
}

TEST_F(BackKeyTest, IsRefusedDuringTheTutorial) {
    showRuleWnd("Arena");
    // The tutorial lasts as long as this object is in scope.
    const Guiding guiding;
    pressBack();
    EXPECT_EQ(Traveller::toast(), "请先完成新手引导");
    EXPECT_TRUE(Traveller::seesWindow("qyRuleCommonWnd"));
}

}  // namespace
