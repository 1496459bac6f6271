#include "testbed/Walk.h"

WALK(home_next_feature, Newcomer) {
    const std::string feature = player.read("lbFunName");
    player.tap("funTip");
    player.waitForWindow("qyLockTipWnd");
    CHECK_EQ(player.read("lbName"), feature);
    player.pressBack();
    player.pressBack();
    player.waitForWindow("qyExitGameWnd");
    player.tap("btnLeftRed");
    CHECK(!player.seesWindow("qyExitGameWnd"));
}
