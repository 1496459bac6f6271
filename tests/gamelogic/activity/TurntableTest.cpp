/*
 * Checks that a turn of the wheel is paid and applied once, even if its window closes before the
 * pointer stops, and that a finished activity sends no request.
 */
#include "gamelogic/activity/Openers.h"
#include "protocol/activity/Messages.h"
#include "tests/gamelogic/InGame.h"

namespace {

using testing::SizeIs;
using namespace MSG_ID;

class TurntableTest : public AsVeteran {
protected:
    void SetUp() override {
        AsVeteran::SetUp();
        showTurntableWnd();
        player.rest(1);
    }
    static double keys() { return g_GameData.Wealth[ECommonAwardType::GoldenKey]; }
};

TEST_F(TurntableTest, ClosingWhileItTurnsAppliesTheDrawOnce) {
    const double before = keys();
    player.tap("btnTen");
    player.rest(1);
    // The answer is held back while the wheel turns, so the keys are still untouched and a second
    // tap sends nothing.
    EXPECT_EQ(keys(), before);
    player.tap("btnOne");
    EXPECT_THAT(game.sent(WS_ActivityGm_LocalTurntable_Req), SizeIs(1));
    showTurntableWnd.hide();
    player.rest(0.5);
    // Hiding the window applies the waiting draw at once. Reopening must not apply it again: ten
    // keys go, then one for the next turn.
    EXPECT_EQ(keys(), before - 10);
    EXPECT_TRUE(player.seesWindow("qyAwardMuchWnd")) << "it tells what was won, but offers no more turns";
    player.tap("panel/btnClose");
    showTurntableWnd();
    player.rest(4);
    EXPECT_EQ(keys(), before - 10);
    player.tap("btnOne");
    player.rest(4);
    EXPECT_EQ(keys(), before - 11);
}

TEST_F(TurntableTest, AfterItsEndNothingIsAskedFor) {
    Value over = g_GameData["ActivityGm"]["LocalTurntable"][0];
    // An end of 5 is long past on the server's clock.
    over.member("GmBaseInfo").set("ActEndTm", 5);
    g_GameData.store("ActivityGm.LocalTurntable", Value::list({over}));
    player.tap("btnOne");
    EXPECT_EQ(player.toast(), "不在活动时间内");
    EXPECT_THAT(game.sent(WS_ActivityGm_LocalTurntable_Req), SizeIs(0));
}

}  // namespace
