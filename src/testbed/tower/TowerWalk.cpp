#include "base/data/Json.h"
#include "gamelogic/tower/Openers.h"
#include "testbed/Walk.h"

namespace {

void clearTwoLayers(Role& role) {
    role.game.store("PataInfo", *readJson(R"({"BaseInfo": {"BestLayer": 2}})"));
}

}  // namespace

WALK(tower_first_award, Newcomer, clearTwoLayers) {
    // The tower's own window, whose button leads here, isn't built yet.
    showPataFirstAwardWnd();
    player.tapRow(0, "btnClaim");
    CHECK_EQ(player.readRow(0, "lbLayer"), "通关第2层");
    picture("awards");

    player.rest(3);
    player.tapRow("通关第10层", "btnClaim");
    CHECK_EQ(player.toast(), "尚未通关该层，无法领取");
    CHECK_EQ(game.sent(MSG_ID::WS_TargetTask_Award_Req).size(), 1U);
}
