#include "gamebase/widget/qyMessageBox.h"
#include "gamelogic/common/Openers.h"
#include "gamelogic/guide/qyGuide.h"
#include "tests/gamelogic/InGame.h"

namespace {

struct BackKeyTest : InGame {
    ~BackKeyTest() override { g_Guide = {}; }
    void pressBack() {
        player.pressBack();
        player.rest(0.1);
    }
};

TEST_F(BackKeyTest, ClosesOneThingAtATimeAndThenAsksToLeave) {
    bool declined = false;
    showRuleWnd("Arena");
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
    g_Guide.curStep = 1;
    pressBack();
    EXPECT_EQ(Traveller::toast(), "请先完成新手引导");
    EXPECT_TRUE(Traveller::seesWindow("qyRuleCommonWnd"));
}

}  // namespace
