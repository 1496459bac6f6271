/*
 * Feeds the client answers that bring gold and heroes, and checks how they are shown: a new hero
 * is revealed first, the other gains follow, and a hero the player already has turns into
 * fragments. Most answers are pushed down the line without a request. gain() builds their data,
 * seeReveal() walks through the two windows of one hero, and clearScreen() makes room for the next
 * answer.
 */
#include "gamelogic/common/Openers.h"
#include "gamelogic/net/gainedHeroes.h"
#include "gamelogic/tavern/Openers.h"
#include "protocol/Frame.h"
#include "protocol/activity/Messages.h"
#include "protocol/task/Messages.h"
#include "protocol/tavern/Messages.h"
#include "protocol/welfare/Messages.h"
#include "tests/gamelogic/InGame.h"

namespace {

constexpr int kZhaoYun = 2005, kZhangFei = 2007;

double gold() { return g_GameData.Wealth[ECommonAwardType::Gold]; }

/// What the server's answers bring, told in whatever order.
struct Gains : InGame {
    Gains() { allowWarnings(); }  // answers tell of nothing else

    /// An answer with 700 gold and these heroes.
    static Value gain(const std::vector<int>& heroes) {
        // Wealth travels as a total, so the gold is what the client holds now plus 700.
        Value wealth = toValue(g_GameData.Wealth);
        wealth.set("Gold", gold() + 700);
        Value arrived = Value::list();
        for (const int hero : heroes)
            arrived.push(
                Value::record({{"HeroBaseInfo", Value::record({{"TemplateId", hero}, {"Level", 1}})}}));
        const Value changes = Value::record({{"Hero", Value::record({{"New", arrived}})}});
        return Value::record({{"Wealth", wealth}, {"DataChange", changes}});
    }
    void answer(MessageId id, const Value& data) {
        game.lines().tell(writeFrame(id, Value::record({{"RetData", data}})));
        player.rest(0.1);
    }
    // One hero takes two windows, and the award window has to stay away until the last hero is
    // through.
    void seeReveal() {
        player.waitForWindow("qyPubGetHeroWnd");
        player.pressBack();
        player.waitForWindow("qyPubGetNewHeroWnd");
        EXPECT_FALSE(showAwardWnd.isShown());
        player.pressBack();
    }
    static void clearScreen() {
        // Hiding one window may bring up the next that waited, so this goes round again, at most
        // nine times, lest it never end.
        for (int rest = 0; rest < 9 && !g_MainScene->isOnlyMainVisible(); ++rest) {
            // Goes through a copy, because hiding a window changes the list of visible ones.
            for (qyBaseWnd* wnd : std::vector(visibleWindows()))
                if (wnd != g_MainScene->wnd("qyMainWnd")) wnd->hide();
        }
    }
};

TEST_F(Gains, NewHeroesAreRevealedOneByOneAndThenComesTheRest) {
    answer(MSG_ID::WS_MainTask_Award_Ack, gain({kZhaoYun, kZhangFei}));
    seeReveal();
    seeReveal();
    EXPECT_TRUE(showAwardWnd.isShown());
}

TEST_F(Gains, AClaimedHeroWhomThePlayerHasTurnsIntoFragments) {
    // Gives the player the hero first, so that the pack below holds one already owned.
    answer(MSG_ID::WS_MainTask_Award_Ack, gain({kZhaoYun}));
    clearScreen();
    const Value hero = Value::list({static_cast<int>(ECommonAwardType::Hero), kZhaoYun, 1});
    const Value pack = Value::record({{"GoodsId", 1}, {"AwardList", Value::list({hero})}});
    // No new hero is reported here; he is named in the pack's awards alone, and has to be revealed
    // from there.
    const Value told = gain({}).set("NovicePack", Value::list({pack}));
    game.switches().replaceNext =
        writeFrame(MSG_ID::WS_ActivityAct_NovicePack_Ack, Value::record({{"RetData", told}}));
    ask::WS_ActivityAct_NovicePack_Req(1);
    player.waitForWindow("qyPubGetHeroWnd");
    player.pressBack();
    player.waitForWindow("qyPubGetNewHeroWnd");
    player.rest(1.5);
    player.tap("btnTouch");
    EXPECT_TRUE(player.find("fragments"));
    player.tap("btnOk");
    EXPECT_TRUE(showAwardWnd.isShown());
}

TEST_F(Gains, OfTwoAlikeInOneDrawTheSecondTurnsIntoFragments) {
    // Otherwise the draw might bring nobody new.
    g_GameData.HeroList.remove(kZhaoYun);
    answer(MSG_ID::WS_Bar_Draw_Ack, gain({kZhaoYun}));
    const Award drawn{ECommonAwardType::Hero, kZhaoYun, 1};
    // Both entries name the same hero, who is in the list by now. The first still counts as new
    // because the draw brought him; the second is the spare.
    const auto awards = markOwnedHeroes({drawn, drawn});
    EXPECT_FALSE(awards[0].bHave);
    EXPECT_TRUE(awards[1].bHave);
}

/// Whatever feature an answer belongs to.
TEST_F(Gains, NoAnswerBringsAHeroUnseen) {
    using namespace MSG_ID;
    // Their own windows reveal what was drawn.
    const std::set<MessageId> draws = {WS_Bar_Draw_Ack, WS_ActivityGm_LimitTimeHero_Ack,
                                       WS_ActivityGm_RobTreasure_Ack, WS_ActivityGm_PrivilegeDraw_Ack};
    int gains = 0;
    for (const auto* each : Acks::all()) {
        // Taken away in each round, so that he is new to every answer.
        g_GameData.HeroList.remove(kZhaoYun);
        answer(each->first, gain({kZhaoYun}));
        // An answer that doesn't put the hero into the list has nothing to reveal.
        if (!g_GameData.HeroList.find(kZhaoYun) || draws.contains(each->first)) continue;
        ++gains;
        EXPECT_TRUE(showPubGetHeroWnd.isShown()) << messageName(each->first);
        clearScreen();
    }
    // Guards the loop itself: if few answers brought the hero, it would pass without having
    // checked much.
    EXPECT_GT(gains, 100);
}

}  // namespace
