/*
 * Plays the opening story as a new player does, from the first guide window through the first
 * battle and the captions to the naming of the role. The fixture enters the game as a beginner and
 * stops at that first window. From there a test either waits and touches in its own time or lets
 * hearOut carry the player on to a named window or control. What is on the screen is compared with
 * the shared state in g_Guide, g_FirstCombat and g_CombatSystem, so a story that ends has to clear
 * both.
 */
#include "base/text/qyLanguage.h"
#include "battle/Battle.h"
#include "gamelogic/combat/qyCombatSystem.h"
#include "gamelogic/guide/Openers.h"
#include "gamelogic/guide/qyFirstCombat.h"
#include "gamelogic/guide/qyGuide.h"
#include "gamelogic/role/Openers.h"
#include "gamelogic/state/qyGameStateMachine.h"
#include "protocol/ErrorCode.h"
#include "protocol/Frame.h"
#include "protocol/login/Messages.h"
#include "protocol/role/Messages.h"
#include "tables/role/RoleEnums.h"
#include "testbed/Road.h"
#include "testbed/guide/hearOut.h"
#include "tests/gamelogic/InGame.h"

using testing::HasSubstr, testing::IsEmpty, testing::SizeIs;

namespace {

/// A new player before the first window of the story.
class Story : public InGame {
protected:
    void SetUp() override {
        game.enterGame(Start::Beginner);
        player.waitForWindow("qyGuideFirstWnd");
    }

    static bool sees(std::string_view control) { return Traveller::find(control) != nullptr; }
    // Waits for either window, because whether the story begins again or the city opens depends on
    // how far the player had got. The caller checks which one came.
    void startAgain() {
        game.restartClient();
        player.waitForWindow("qyServerNoticeWnd");
        travel(player, {"loading"});
        player.waitFor("the game", [&] {
            return player.seesWindow("qyGuideFirstWnd") || player.seesWindow("qyMainWnd");
        });
    }
    void enter(std::string_view name) {
        // Emptying the box first keeps what an earlier name left there out of the one typed now.
        static_cast<EditBox*>(player.find("inputName"))->setText("");
        player.type("inputName", name);
    }
    /// As far as the story takes the player by itself.
    void createRole() {
        // Touches count somewhere between 3.3 and 3.7 seconds after the window opens, as
        // TouchesWaitForOpenEyes shows. The 4.5 seconds leave a margin for the callers that tap at
        // once.
        showRoleCreateWnd();
        player.rest(4.5);
    }
};

}  // namespace

TEST_F(Story, BeginsAgainUntilThePlayerHasAName) {
    EXPECT_TRUE(g_Guide.isGuiding());
    player.tap("btnTouch");
    player.waitForWindow("qyCombatWnd");
    EXPECT_TRUE(g_FirstCombat.isActive());

    startAgain();
    EXPECT_FALSE(g_FirstCombat.isActive());
    EXPECT_TRUE(player.seesWindow("qyGuideFirstWnd"));
    createRole();
    startAgain();
    EXPECT_TRUE(player.seesWindow("qyGuideFirstWnd"));

    createRole();
    player.tapEach({"btnCreate", "btnYes"});
    player.waitForWindow("qyShowNewRoleWnd");
    startAgain();
    EXPECT_FALSE(player.seesWindow("qyGuideFirstWnd"));
    EXPECT_TRUE(player.seesWindow("qyMainWnd"));
}

TEST_F(Story, LeavesNothingBehindWhenThePlayerIsSentAway) {
    for (const std::string_view moment :
         {"qyCombatTalkWnd", "qyGuideVideoWnd", "eye", "qyGuideLabelWnd", "qyRoleCreateWnd"}) {
        SCOPED_TRACE(moment);
        hearOut(player, moment);
        // The server speaks unasked here, so the dismissal can strike in the middle of a talk, a
        // video or a caption.
        game.lines().tell(
            writeFrame(MSG_ID::WS_Login_Game_Ack, Value::record({{"RetCode", EErrorCode::UserKicked}})));
        player.rest(4);
        EXPECT_FALSE(isInGameScene());
        EXPECT_FALSE(g_FirstCombat.isActive());
        EXPECT_FALSE(g_Guide.isGuiding());
        startAgain();
        // The next moment is reached from this window, so going on without it would make the later
        // rounds meaningless.
        ASSERT_TRUE(player.seesWindow("qyGuideFirstWnd"));
    }
}

TEST_F(Story, TheFirstBattleHoldsStillForTheDemonAndEndsBehindClosedEyes) {
    hearOut(player, "qyGuideVideoWnd");
    const Battle& battle = *g_CombatSystem->battle();
    const BattleTime before = battle.clock.now();
    // The battle's clock must show the same time after 2.5 seconds of play, which proves that it
    // stands still and doesn't just run slowly.
    player.rest(2.5);
    EXPECT_EQ(battle.clock.now(), before);
    EXPECT_EQ(battle.rightPlayer.getCurSection(), 1);
    hearOut(player, "qyGuideLabelWnd");
    EXPECT_FALSE(g_CombatSystem->isFighting());
    EXPECT_FALSE(g_FirstCombat.isActive());
}

TEST_F(Story, ATouchHurriesTheCaptions) {
    showGuideLabelWnd();
    // The first caption comes between 1.9 and 2.2 seconds. After that each touch brings the next
    // step within 0.7 seconds: the first two bring captions 2 and 3, the third brings lbGoOn.
    player.rest(1.9);
    EXPECT_FALSE(sees("lbLabel.1"));
    player.rest(0.3);
    for (int label = 1; label <= 3; ++label) {
        EXPECT_TRUE(sees(fmt::format("lbLabel.{}", label)));
        player.tap("btnTouch");
        player.rest(0.7);
    }
    EXPECT_TRUE(sees("lbGoOn"));
    EXPECT_TRUE(player.seesWindow("qyGuideLabelWnd")) << "nobody has touched it since the last caption stood";
    player.tap("btnTouch");
    player.waitForWindow("qyRoleCreateWnd");
}

TEST_F(Story, NamesAreCheckedBeforeTheServerIsAsked) {
    createRole();
    // Blanks alone give 10310, a full-width exclamation mark or an emoji gives 10311, and a name
    // of ordinary characters can still be refused with 10129. All of this happens in the client,
    // since no request is sent.
    for (const auto& [name, refusal] :
         {std::pair("  ", 10310), {"刘备！", 10311}, {"刘备😀", 10311}, {"外挂王", 10129}}) {
        enter(name);
        player.tap("btnCreate");
        EXPECT_EQ(player.toast(), getStringTable(refusal)) << name;
        player.rest(3);
    }
    EXPECT_THAT(player.read("inputName"), IsEmpty()) << "what can't be used goes";
    EXPECT_THAT(game.sent(MSG_ID::WS_Common_SetFirst_Req), IsEmpty());
    // The outer blanks are cut and the inner one stays, both in the question and in the role that
    // the server keeps.
    enter(" 刘 玄德_1 ");
    player.tap("btnCreate");
    EXPECT_TRUE(player.seesText("刘 玄德_1"));
    player.tap("btnYes");
    player.waitForWindow("qyShowNewRoleWnd");
    EXPECT_EQ(game.role().game.BaseInfo.RoleName, "刘 玄德_1");
    EXPECT_EQ(game.role().game.BaseInfo.AvatarId, MALE_LORD);
}

TEST_F(Story, GoesOnAfterALostAnswer) {
    createRole();
    // The answer to the creation is lost with the connection. The story must still reach the new
    // role's window instead of leaving the player at a name that is already taken up.
    game.switches().hangUpNext = true;
    player.tapEach({"btnCreate", "btnYes"});
    player.waitForWindow("qyShowNewRoleWnd");
    EXPECT_FALSE(player.seesWindow("qyRoleCreateWnd"));
    hearOut(player, "qyMainWnd");
}

TEST_F(Story, TouchesWaitForOpenEyes) {
    showRoleCreateWnd();
    player.rest(3.3);
    // At 3.3 seconds a touch on the button's place does nothing. At 3.7 seconds the same button
    // opens the question.
    player.tapAt(player.middleOf(*g_MainScene->wnd("qyRoleCreateWnd")->find("btnCreate")));
    EXPECT_FALSE(sees("btnYes"));
    player.rest(0.4);
    player.tap("btnCreate");
    EXPECT_TRUE(sees("btnYes"));
}
