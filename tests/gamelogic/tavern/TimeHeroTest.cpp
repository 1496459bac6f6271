/*
 * Plays the tavern's tab of timed heroes: drawing, composing a hero from fragments, exchanging
 * points and the disappearance of heroes. SetUp opens the tab and waits for btnBar, whose absence
 * later marks a running draw. The data come from the activity handler, and change() rewrites them
 * in the client and sends the event that makes an open window follow. Requests are counted on the
 * server's side, to tell a refusal by the client from one by the server.
 */
#include "gamecore/player/activity/Events.h"
#include "gamecore/player/activity/qyGmActivityHandler.h"
#include "gamecore/player/role/qySetHandler.h"
#include "gamecore/player/tavern/qyPubHandler.h"
#include "gamelogic/tavern/Openers.h"
#include "protocol/activity/Messages.h"
#include "tests/gamelogic/InGame.h"

namespace {

using testing::SizeIs;
using namespace MSG_ID;

class TimeHeroTab : public InGame {
protected:
    void SetUp() override {
        InGame::SetUp();
        showBarWnd(EBarTab::Time);
        player.waitForControl("btnBar");
    }
    static std::vector<TimeHero> heroes() { return g_Self->kGmActivityHandler->getTimeHeroes(); }
    // Works on a copy of the list, stores it whole and only then sends the event, because
    // listeners read the stored data. The server's own list stays as it was.
    static void change(const std::function<void(std::vector<TimeHero>&)>& edit) {
        auto changed = heroes();
        edit(changed);
        g_GameData.store("ActivityGm.LimitTimeHero", toValue(changed));
        g_GameEventMgr->sendEvent(qyGameEvent::Event_GmActivity_Ack);
    }
};

TEST_F(TimeHeroTab, NobodyLeavesInTheMiddleOfADraw) {
    player.tap("btnBar");
    // Points appear with the answer to the draw, so from here on the awards are known while the
    // animation still holds the window.
    player.waitFor("the answer", [] { return heroes().at(0).LeftScore > 0; });
    player.rest(0.5);
    EXPECT_FALSE(player.find("btnBar"));
    player.pressBack();
    EXPECT_TRUE(showBarWnd.isShown());
    player.waitForControl("btnBar");
    player.rest(4);
    player.pressBack();
    EXPECT_FALSE(showBarWnd.isShown());
}

TEST_F(TimeHeroTab, WhoHasEnoughFragmentsComposesTheHeroThere) {
    const int hero = heroes().at(0).TemplateId;
    ASSERT_FALSE(game.role().game.HeroList.find(hero));
    EXPECT_FALSE(player.find("btnCompose"));
    // The server checks the fragments when it composes and the client when it shows the button, so
    // both lists need the 500.
    game.role().game.HeroFragList.put({hero, 500});
    g_GameData.HeroFragList.put({hero, 500});
    player.tap("btnCompose");
    player.waitForWindow("qyFragComposeWnd");
    player.tap("panel/btnCompose");
    player.waitFor("the hero", [&] { return g_GameData.HeroList.find(hero) != nullptr; });
    while (visibleWindows().size() > 1) player.rest(1), player.pressBack();
    // The tab needs a moment after the last window has closed before it notices that the hero is
    // owned and takes the button away.
    player.rest(1.1);
    EXPECT_FALSE(player.find("btnCompose"));
}

TEST_F(TimeHeroTab, ADrawShowsItsResultWhenTheTavernIsHidden) {
    player.tap("btnBar");
    // The button vanishes when the animation starts. Hiding the tavern before that would test a
    // draw that has not been answered yet.
    player.waitFor("the animation", [this] { return !player.find("btnBar"); });
    const auto seesResult = [this] {
        return player.seesWindow("qyAwardWnd") || player.seesWindow("qyPubGetHeroWnd");
    };
    EXPECT_FALSE(seesResult());
    // What was drawn is already the player's, so hiding must bring the result forward instead of
    // losing it with the animation.
    showBarWnd.hide();
    EXPECT_TRUE(seesResult());
    showBarWnd(EBarTab::Time);
    // The draw that was cut off leaves no lock behind: the reopened tab can be drawn from again.
    EXPECT_TRUE(player.find("btnBar"));
}

TEST_F(TimeHeroTab, ARefusedOrEmptyDrawShowsNothingAndLeavesItOpen) {
    g_Self->kSetHandler->setChoukaEffectState(false);
    showBarWnd(EBarTab::Time);
    // Awards left from an earlier draw. If a failed draw showed the handler's list unchecked,
    // these 5 gold would appear.
    g_Self->kGmActivityHandler->TimeHeroAwardList = {{ECommonAwardType::Gold, 0, 5}};
    // Two ways to get nothing: a refusal with an error code, and a success without awards. After
    // each the back key must work at once.
    const std::function<void(TestSwitches&)> mishaps[] = {
        [](TestSwitches& server) { server.refuseNext = EErrorCode::NotOffered; },
        [](TestSwitches& server) {
            server.replaceNext = R"({"Name":"WS_ActivityGm_LimitTimeHero_Ack","Body":{"RetData":{}}})";
        },
    };
    for (const auto& mishap : mishaps) {
        mishap(game.switches());
        player.tap("btnBar");
        player.rest(1);
        EXPECT_FALSE(player.seesWindow("qyAwardWnd"));
        player.pressBack();
        EXPECT_FALSE(showBarWnd.isShown());
        showBarWnd(EBarTab::Time);
    }
}

TEST_F(TimeHeroTab, TheScoreListFollowsItsEntries) {
    change([](auto& all) { all[0].ScoreList.resize(1); });
    player.tap("btnScore");
    EXPECT_EQ(player.countRows(), 1);
    change([](auto& all) {
        all[0].LeftScore = 5;
        // Each entry holds its number, price, limit and what was taken. The first has 2 of 2 taken
        // and reads 0/2; the second costs 10 with 5 points at hand; the third costs exactly 5 and
        // has one of 2 left, so it alone is sent.
        all[0].ScoreList = {{1, 10, 2, 2}, {2, 10, 0, 7}, {3, 5, 2, 1}};
    });
    EXPECT_EQ(player.countRows(), 3);
    EXPECT_EQ(player.readRow(0, "lbCount"), "剩余 0/2");
    player.tapRow(0, "btnExchange");
    player.tapRow(1, "btnExchange");
    EXPECT_EQ(player.toast(), "积分不足");
    EXPECT_THAT(game.sent(WS_ActivityGm_LimitTimeScore_Req), SizeIs(0));
    player.tapRow(2, "btnExchange");
    EXPECT_THAT(game.sent(WS_ActivityGm_LimitTimeScore_Req), SizeIs(1));
}

TEST_F(TimeHeroTab, AHeroThatIsGoneMakesWayAndOneThatIsOverCantBeDrawn) {
    player.tap("head2");
    const std::string second = player.read("lbHeroName");
    // Removes the hero that is being looked at. The tab has to move to another one, and with a
    // single hero left the row of heads goes away.
    change([](auto& all) { all.pop_back(); });
    EXPECT_NE(player.read("lbHeroName"), second);
    EXPECT_FALSE(player.find("head1"));

    // An end equal to the start makes a period that is over, while the hero stays in the list. The
    // client refuses by itself and sends nothing.
    change([](auto& all) { all[0].GmBaseInfo.ActEndTm = all[0].GmBaseInfo.ActStartTm; });
    player.tap("btnBar");
    EXPECT_EQ(player.toast(), "不在活动时间内");
    EXPECT_THAT(game.sent(WS_ActivityGm_LimitTimeHero_Req), SizeIs(0));

    change([](auto& all) { all.clear(); });
    showBarWnd(EBarTab::Time);
    EXPECT_TRUE(player.find("lbtimes")) << "the normal pool";
}

}  // namespace
