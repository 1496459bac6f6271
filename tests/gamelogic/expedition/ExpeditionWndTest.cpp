/*
 * Puts the client into chosen states of an expedition run and checks which buttons, answers and
 * requests follow. stand() hands the run straight to the client's handler, so these states exist
 * only there, while tests about lost or absent data go through the server.
 */
#include "gamecore/player/expedition/qyYuanzhengHandler.h"
#include "gamelogic/expedition/Openers.h"
#include "protocol/expedition/Messages.h"
#include "tests/gamelogic/InGame.h"

namespace {

using namespace MSG_ID;
using testing::IsEmpty;
using testing::SizeIs;

class ExpeditionWnd : public AsVeteran {
protected:
    void stand(const BgzInfo& run) {
        g_Self->kYuanzhengHandler->updateYuanzhengInfo(toValue(run));
        showYuanZhengWnd();
        player.rest(1);
    }
    // Lists the visible buttons in this fixed order, separated by spaces, so one comparison also
    // catches a button too many.
    static std::string offers() {
        std::string offered;
        for (const std::string name : {"Reset", "Sweep", "Fight", "Chest"}) {
            if (Traveller::find("btn" + name)) offered += (offered.empty() ? "" : " ") + name;
        }
        return offered;
    }
};

TEST_F(ExpeditionWnd, OffersWhatTheRunAllows) {
    struct Case {
        int level, state, best;
        std::string offers;
    };
    // A sweep needs a best level beyond the current one: at level 1 with best 4 it is offered, at
    // level 5 no longer. State 1 leaves only the chest, and level 9 leaves nothing to fight.
    for (const Case& each : {Case{1, 0, 0, "Fight"},
                             {1, 0, 4, "Sweep Fight"},
                             {5, 0, 4, "Reset Fight"},
                             {5, 1, 5, "Chest"},
                             {9, 0, 8, "Reset"}}) {
        SCOPED_TRACE(fmt::format("level {}, state {}", each.level, each.state));
        stand({.CurLevel = each.level, .State = each.state, .BestLevel = each.best});
        EXPECT_EQ(offers(), each.offers);
    }
}

TEST_F(ExpeditionWnd, TellsWhyNothingHappens) {
    // At level 3, stage 2 is behind, stage 4 is locked, and stage 3 fails on its fifteen used
    // fights.
    stand({.CurLevel = 3, .FightCount = 15});
    for (const auto& [stage, answer] : {std::pair("stage.2", "该关卡已经通过"),
                                        {"stage.4", "请先通过前面的关卡"},
                                        {"stage.3", "今日挑战次数已用完"}}) {
        player.tap(stage);
        EXPECT_EQ(player.toast(), answer);
        player.rest(4);
    }
    g_GameData.BaseInfo.VipLevel = 3;
    player.tap("btnReset");
    EXPECT_THAT(player.toast(), testing::HasSubstr("开启探险重置"));
    EXPECT_THAT(game.sent(WS_Bgz_GetBossInfo_Req), IsEmpty());
}

TEST_F(ExpeditionWnd, AResetIsSoldOnlyToWhoCanStillFight) {
    g_GameData.BaseInfo.VipLevel = 11;
    // Fourteen fights leave one for after a reset, whereas fifteen leave none, so the button is
    // grey.
    for (const auto& [fights, done] : {std::pair(14, "可重置后再来"), {15, "明日"}}) {
        stand({.CurLevel = 9, .BestLevel = 8, .FightCount = fights});
        EXPECT_THAT(player.read("lbDone"), testing::HasSubstr(done));
        EXPECT_EQ(dynamic_cast<Button&>(player.waitForControl("btnReset")).isGrey(), fights == 15);
    }
    player.tap("btnReset");
    EXPECT_EQ(player.toast(), "今日挑战次数已用完");
}

TEST_F(ExpeditionWnd, AnAwardWhoseAnswerWasLostIsMarkedAsTaken) {
    showYuanzhengScoreAwardWnd();
    player.rest(1);
    // The claim succeeds on the server, so the row must turn to taken once the client reconnects.
    game.switches().hangUpNext = true;
    player.tapRow(0, "btnClaim");
    player.rest(10);
    EXPECT_TRUE(player.seesText("已领取"));
}

TEST_F(ExpeditionWnd, AsksWhenTheServerHasntTold) {
    g_GameData.store("BgzInfo", {});
    showYuanZhengWnd();
    player.rest(1);
    EXPECT_THAT(game.sent(WS_Bgz_GetInfo_Req), SizeIs(1));
    EXPECT_EQ(player.read("lbLevel"), "第1关");
}

}  // namespace
