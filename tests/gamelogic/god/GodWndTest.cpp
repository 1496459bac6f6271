/*
 * Plays the god screens as a player would and checks what they show against the requests that went
 * out. The tests open a window through its opener, touch its controls and let frames pass, because
 * answers and animations arrive only with time. Several set a switch of the local game first, so
 * that the next answer is refused, lost or replaced, and then look for a screen that agrees with
 * the role again. The splinters, the levels and the experience are set directly, which keeps the
 * expected numbers fixed.
 */
#include "base/data/Json.h"
#include "gamecore/player/god/qyGodHandler.h"
#include "gamelogic/common/Openers.h"
#include "gamelogic/god/Openers.h"
#include "protocol/Frame.h"
#include "protocol/god/Messages.h"
#include "tables/campaign/qyForceTable.h"
#include "tests/gamelogic/InGame.h"
#include "tests/gamelogic/letsGo.h"

namespace {

using namespace testing;
using namespace MSG_ID;

constexpr int kSplinter = 2022101;

/// A veteran with three splinters, each worth 500 experience.
class GodScreens : public AsVeteran {
protected:
    GodScreens() {
        // Set in the constructor, which the test framework runs before SetUp. The old splinters go
        // first, so that there are exactly three whatever the veteran owned.
        game.switches().prepareRole = [](Role& role) {
            role.game.BagItemList.remove(kSplinter);
            Role::add(role.game.BagItemList, kSplinter, 3);
        };
    }
    void openLevelUp() {
        showGodWnd();
        showGodLevelUpWnd();
        player.waitForWindow("qyGodLevelUpWnd");
    }
    // Gives one entry for each request, in the order sent, so it tells one request for three
    // splinters (3) from three requests for one (1, 1, 1).
    std::vector<int> countsFed() const {
        std::vector<int> counts;
        for (const auto& request : game.sent(WS_God_Upgrade_Req))
            counts.push_back(request["Count"].integer());
        return counts;
    }
};

TEST_F(GodScreens, FeedWhileAFingerHoldsAndTellTheServerAtTheEnd) {
    openLevelUp();
    player.tap("btnFrame1");
    EXPECT_THAT(countsFed(), IsEmpty()) << "a tap is too short for the first item";
    EXPECT_TRUE(letsGoByItself(player, game, "btnFrame1", WS_God_Upgrade_Req));
    player.rest(1);
    // The whole hold ends in a single request for all three splinters: 3 x 500 = 1500 experience.
    EXPECT_THAT(countsFed(), ElementsAre(3));
    EXPECT_EQ(g_GameData.GodInfo.Exp, 1500);

    // No splinter is left now, so the same tap asks where to get more. The level-up window is only
    // hidden meanwhile, and the back key brings it up again.
    player.tap("btnFrame1");
    player.waitForWindow("qyGetWayWnd");
    EXPECT_FALSE(showGodLevelUpWnd.wnd()->isVisible());
    player.pressBack();
    player.waitForWindow("qyGodLevelUpWnd");
}

TEST_F(GodScreens, CallHighestOnlyWhatNeverRisesAgain) {
    const auto shownAt = [&](int level) {
        // Player and god stand on the same level both times, so only the level itself decides
        // between the count, "7/...", and the words for the highest level.
        g_GameData.BaseInfo.Level = g_GameData.GodInfo.Level = level;
        g_GameData.GodInfo.Exp = 7;
        showGodWnd();
        player.rest(0.5);
        return player.read("lbExp");
    };
    EXPECT_THAT(shownAt(90), StartsWith("7/")) << "the player's next level lets them rise";
    EXPECT_EQ(shownAt(110), "已达到最高等级");
}

TEST_F(GodScreens, ARefusalOrAnEarlyCloseTakesThePreviewBack) {
    openLevelUp();
    game.switches().refuseNext = EErrorCode::NotEnoughItems;
    player.hold("btnFrame4", 1);
    ASSERT_THAT(countsFed(), SizeIs(1));
    player.rest(0.5);
    // Holding has counted the preview up before the answer came. The refusal must take both the
    // experience and the level back to what the role really has.
    EXPECT_THAT(player.read("lbExp"), StartsWith("0/"));
    EXPECT_EQ(player.read("panel/dgLevel"), "40");

    player.rest(3);
    // Closes the window on the first frame whose preview has left zero, which is in the middle of
    // the hold below. The count of requests then stays at the one that was refused before.
    player.afterEachFrame = [this] {
        if (!player.read("lbExp").starts_with("0/")) showGodLevelUpWnd.hide();
    };
    player.hold("btnFrame4", 1);
    player.afterEachFrame = {};
    EXPECT_FALSE(showGodLevelUpWnd.isShown());
    EXPECT_THAT(countsFed(), SizeIs(1));
}

TEST_F(GodScreens, RevealTheSkillsOfANewGodOneByOne) {
    showGodWnd();
    player.waitForWindow("qyGodWnd");
    ask::WS_God_Change_Req(4);
    player.waitFor("the new god", [this] { return player.read("lbName") == "轩辕神弓"; });
    const auto revealed = [this] {
        int count = 0;
        for (int place = 1; place <= 9; ++place)
            count += player.find(fmt::format("skill.{}", place)) != nullptr;
        return count;
    };
    // Looks in the middle of the reveal: some of the nine skills are there, but not all. The wide
    // range allows for the time that the answer itself takes.
    player.rest(0.45);
    EXPECT_THAT(revealed(), AllOf(Ge(2), Le(6)));
    player.rest(1);
    EXPECT_EQ(revealed(), 9);
}

TEST_F(GodScreens, TellOfALockedSkillOnlyWhileItIsPressed) {
    showGodWnd();
    player.waitForWindow("qyGodWnd");
    bool isTold = false;
    // The tip is gone once the finger lifts, so it has to be caught frame by frame; a look after
    // the hold would come too late.
    player.afterEachFrame = [&] { isTold |= player.seesWindow("qyTipCommonWnd"); };
    player.hold("skill.9/btnSkill", 0.5);
    player.rest(0.1);
    player.afterEachFrame = {};
    EXPECT_TRUE(isTold);
    EXPECT_FALSE(showGodEquipSkillTips.isShown() || showGodSkillUpWnd.isShown());
}

TEST_F(GodScreens, ShowWhatALostAnswerHasRaised) {
    showGodWnd();
    player.waitForWindow("qyGodWnd");
    player.tap("skill.1/btnSkill");
    player.waitForWindow("qyGodSkillUpWnd");
    game.switches().hangUpNext = true;
    player.tap("btnSkillUp");
    player.rest(10);
    // The server has raised the skill although its answer got lost. The window must show the same
    // level after the wait, without another tap.
    EXPECT_EQ(game.role().game.GodInfo.SkillList[0].Level, 2);
    EXPECT_EQ(player.read("panel/dgLevel"), "2");
}

TEST_F(GodScreens, TakeNoHarmFromSenselessAnswers) {
    showGodWnd();
    player.waitForWindow("qyGodWnd");
    for (const char* answer : {R"({"RetData": {}})", R"({"RetData": {"GodInfo": 7}})"}) {
        // The first answer has no GodInfo at all, the second has a number in its place. Neither
        // may change the god or empty the window.
        game.switches().replaceNext = writeFrame(WS_God_Change_Ack, *readJson(answer));
        ask::WS_God_Change_Req(4);
        player.rest(0.5);
    }
    EXPECT_EQ(player.read("lbName"), "奇门罗盘");
    EXPECT_TRUE(player.find("skill.1"));
}

TEST_F(InGame, TheListTellsWhichChapterBringsAGod) {
    showGodListWnd();
    player.waitForWindow("qyGodListWnd");
    EXPECT_TRUE(player.find("spuse"));
    player.tap("btnRight");
    EXPECT_EQ(player.read("lbName"), "轩辕神弓");
    EXPECT_EQ(player.read("godGetWay"), "通关" + g_ForceTable.getRecord(4)->name.text + "开启");
    EXPECT_FALSE(player.find("btnSure"));
    // One step right led from the first god to the second. The first step left returns to the
    // first, and the next goes round to the end of the list.
    player.tap("btnLeft");
    player.tap("btnLeft");
    EXPECT_EQ(player.read("lbName"), "八阵图") << "the last one";
}

}  // namespace
