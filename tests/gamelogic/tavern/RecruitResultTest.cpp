/*
 * Walks through the windows that show what a draw brought: the list of ten, the reveal of a hero
 * in two windows, the single item, and the question before ten draws. A reveal runs from
 * qyPubGetHeroWnd to qyPubGetNewHeroWnd and then calls back whoever waits, which is how the list
 * of ten goes on after each hero. The offer of another draw depends on the pool and count that the
 * pub handler remembers, on the wealth and on BarInfo, so the tests set these before they open a
 * window. Agreements to a price are kept by the set handler.
 */
#include "base/event/qyGameEvent.h"
#include "base/event/qyGameEventMgr.h"
#include "base/util/qyGameCore.h"
#include "gamecore/player/role/qySetHandler.h"
#include "gamecore/player/tavern/qyPubHandler.h"
#include "gamelogic/common/awardsText.h"
#include "gamelogic/net/onTheseTerms.h"
#include "gamelogic/tavern/Openers.h"
#include "protocol/tavern/Messages.h"
#include "tables/hero/qyHeroTable.h"
#include "tests/gamelogic/InGame.h"

namespace {

using testing::SizeIs;
using enum ECommonAwardType;

constexpr int kZhaoYun = 2005, kZhangFei = 2007;

const Award kCoins{Gold, 0, 500};
// The flag isOwned becomes bHave, which makes the reveal end in fragments and with buttons instead
// of closing at a touch.
Award hero(int id, bool isOwned = false) {
    return {.awardType = Hero, .awardId = id, .awardCount = 1, .bHave = isOwned};
}

class RecruitResult : public InGame {
protected:
    /// The windows take no touches in their first moments.
    void touch(std::string_view window) {
        player.waitForWindow(window);
        player.rest(2);
        player.tap("btnTouch");
    }
    // The order matters: the second window appears only after the touch on the first.
    void closeReveal() {
        touch("qyPubGetHeroWnd");
        touch("qyPubGetNewHeroWnd");
    }
    // Takes the place of a real draw. It has to run before the result window opens, since the
    // offer to draw again is built from these two fields.
    void lastDrawWas(EBarTab pool, int count) {
        g_Self->kPubHandler->lastbarTab = pool;
        g_Self->kPubHandler->lastbarCount = count;
    }
};

TEST_F(RecruitResult, TenDrawsStopAtEveryHeroAndGoOnAfterwards) {
    std::vector<Award> awards(10, kCoins);
    // Indices count from 0 and controls from 1: the heroes at 2 and 6 are award3 and award7. After
    // the first reveal the list runs on from award3 and must stop at award7, so award8 cannot
    // exist when the back key is tried.
    awards[2] = hero(kZhaoYun);
    awards[6] = hero(kZhangFei);
    showPubGetTenWnd(awards);
    player.waitForWindow("qyPubGetHeroWnd");
    closeReveal();
    player.waitForControl("award3");
    player.pressBack();
    EXPECT_TRUE(showPubGetTenWnd.isShown()) << "not before all stand";
    EXPECT_FALSE(player.find("award8"));

    closeReveal();
    player.waitForControl("award10");
    player.rest(0.5);
    player.tap("btnOk");
    EXPECT_FALSE(showPubGetTenWnd.isShown());
}

TEST_F(RecruitResult, OneTapSkipsAllHeroesThatTenDrawsHaveLeftToShow) {
    // Heroes in all ten places, the last one owned, so the skip has to pass over new and owned
    // heroes alike.
    std::vector<Award> awards(10, hero(kZhaoYun));
    awards[9] = hero(kZhangFei, true);
    showPubGetTenWnd(awards);
    closeReveal();
    player.waitForWindow("qyPubGetHeroWnd");
    player.rest(0.5);
    player.tap("btnSkip");
    player.waitForControl("award10");
    EXPECT_FALSE(player.seesWindow("qyPubGetHeroWnd") || player.seesWindow("qyPubGetNewHeroWnd"));
    player.rest(0.5);
    player.tap("btnOk");
    // A single reveal opened after the skipped ten: it has nothing behind it, so the button must
    // not be left over from before.
    showPubGetHeroWnd(hero(kZhaoYun));
    EXPECT_FALSE(player.find("btnSkip")) << "nothing more would come";
}

TEST_F(RecruitResult, WithTheShowTurnedOffTenDrawsStandAtOnce) {
    // Without the show even ten heroes bring no reveal, and the list can be closed after three
    // seconds.
    g_Self->kSetHandler->setChoukaEffectState(false);
    showPubGetTenWnd(std::vector<Award>(10, hero(kZhaoYun, true)));
    player.rest(3);
    EXPECT_FALSE(player.seesWindow("qyPubGetHeroWnd"));
    player.tap("btnOk");
    EXPECT_FALSE(showPubGetTenWnd.isShown());
}

TEST_F(RecruitResult, AnEmptyOrOverlongListOfAwardsCanBeClosed) {
    // Neither count fits the ten places of the window: 0 leaves them all empty and 30 exceeds
    // them. Both times the button must still appear and close it.
    for (const std::size_t count : {0, 30}) {
        showPubGetTenWnd(std::vector<Award>(count, kCoins));
        player.rest(3);
        player.tap("btnOk");
        EXPECT_FALSE(showPubGetTenWnd.isShown()) << count;
    }
}

TEST_F(RecruitResult, WhoWaitsForARevealHearsOfItsEndOnce) {
    int first = 0, second = 0;
    const std::function<void()> countFirst = [&] { ++first; }, countSecond = [&] { ++second; };
    showPubGetHeroWnd(hero(kZhaoYun), countFirst);
    player.rest(0.1);
    // Opening the window again while it is shown ends the first reveal, so its callback has to run
    // now or its caller would wait forever.
    showPubGetHeroWnd(hero(kZhangFei), countSecond);
    EXPECT_EQ(first, 1) << "another hero takes its place";
    // The back key only leads on to the second window. The reveal isn't over yet, so the second
    // callback is still due until that window is hidden.
    player.pressBack();
    player.waitForWindow("qyPubGetNewHeroWnd");
    EXPECT_EQ(second, 0);
    showPubGetNewHeroWnd.hide();
    EXPECT_EQ(second, 1);
    EXPECT_EQ(first, 1);
}

TEST_F(RecruitResult, AHeroWithoutARecordCanBeClosed) {
    // An id that the hero table does not know, tried as new and as owned because the two end
    // differently: the owned one needs its button as well.
    constexpr int kUnknown = 999999;
    for (const bool isOwned : {false, true}) {
        showPubGetHeroWnd(hero(kUnknown, isOwned));
        closeReveal();
        if (isOwned) player.tap("btnOk");
        EXPECT_FALSE(showPubGetNewHeroWnd.isShown());
    }
}

TEST_F(RecruitResult, AnOwnedHeroTurnsIntoFragmentsAtTheFirstTouch) {
    lastDrawWas(EBarTab::Normal, 1);
    // The first touch in the second window changes the hero into fragments and brings the buttons;
    // before it, btnOk must not exist.
    showPubGetHeroWnd(hero(kZhaoYun, true), std::function<void()>(), false, true);
    touch("qyPubGetHeroWnd");
    player.waitForWindow("qyPubGetNewHeroWnd");
    EXPECT_FALSE(player.find("btnOk"));
    touch("qyPubGetNewHeroWnd");
    EXPECT_TRUE(player.find("btnAgain"));
    EXPECT_FALSE(player.find("lbGoOn")) << "from here on only the buttons lead on";
    // The expected number comes from the table, so the test holds when the fragments for a hero of
    // three stars are changed there.
    EXPECT_EQ(player.read("fragments/lbNum"), std::to_string(g_HeroTable.getHeroStarRate(kZhaoYun, 3)));
    player.tap("btnOk");
    EXPECT_FALSE(showPubGetNewHeroWnd.isShown());
}

TEST_F(RecruitResult, OnlyTheRevealOfASingleDrawOffersAnother) {
    lastDrawWas(EBarTab::Friend, 1);
    for (const bool isFirst : {true, false}) {
        // The last argument alone decides: pool and count are the same in both rounds, and only
        // the window opened with true offers another draw.
        showPubGetNewHeroWnd(hero(kZhaoYun), std::function<void()>(), false, isFirst);
        player.rest(0.1);
        EXPECT_EQ(player.find("btnAgain") != nullptr, isFirst);
    }
}

TEST_F(RecruitResult, AnotherDrawShowsWhatItCosts) {
    g_GameData.store("BarInfo",
                     Value::record({{"Normal", Value::record({{"OneDiamond", 280}, {"TenDiamond", 2600}})},
                                    {"Country", Value::record({{"OneDiamond", 300}})}}));
    struct Case {
        EBarTab pool;
        int tokens, cards;
        const char* price;
        const char* caption;
    };
    // A token goes before diamonds: with one token the normal pool costs x1, without it the 280 of
    // OneDiamond. Friend cards decide the count too: 12 cards offer ten draws for x10 and one more
    // for x1 on a second button, while 9 cards offer just one draw.
    const Case cases[] = {{EBarTab::Normal, 1, 0, "x1", "再抽1次"},
                          {EBarTab::Normal, 0, 0, "x280", "再抽1次"},
                          {EBarTab::Country, 0, 0, "x300", "再抽1次"},
                          {EBarTab::Friend, 0, 12, "x10", "再抽10次"},
                          {EBarTab::Friend, 0, 9, "x1", "再抽1次"}};
    for (const Case& each : cases) {
        g_GameData.Wealth.set(BarMoney, each.tokens);
        g_GameData.Wealth.set(BarCard, each.cards);
        lastDrawWas(each.pool, 1);
        showPubGetItemWnd(kCoins);
        EXPECT_EQ(player.read("btnAgain/lbMoney"), each.price);
        EXPECT_EQ(player.read("btnAgain"), each.caption) << each.price;
        EXPECT_EQ(player.read("btnOneMore/lbMoney"), each.cards >= 10 ? "x1" : "") << each.price;
    }

    g_GameData.Wealth.set(BarCard, 12);
    // Setting the wealth does not redraw an open window; the event does. The window still stands
    // from the last case, with 9 cards and one draw.
    g_GameEventMgr->sendEvent(qyGameEvent::Event_Update_Wealth);
    EXPECT_EQ(player.read("btnAgain"), "再抽10次") << "more cards came while the offer was shown";

    // A free draw goes before every price. The tokens are 0 from the last case, so the normal pool
    // would otherwise ask for 280 diamonds.
    g_GameData.store("BarInfo.Normal.DailyFree", 1);
    lastDrawWas(EBarTab::Normal, 1);
    showPubGetItemWnd(kCoins);
    EXPECT_EQ(player.read("btnAgain/lbMoney"), "本次免费");
}

TEST_F(RecruitResult, WhoWantsNoMoreQuestionBeforeTenDrawsHasAgreedToWhatItNamed) {
    // Asks whether this amount is covered by what the player agreed to. The answer depends on
    // currency and amount, as the checks with one more and with gold show.
    const auto isAgreedTo = [](ECommonAwardType currency, int amount) {
        return g_Self->kSetHandler->isAgreedForGood(CONFIG_KEY_SETTING_CHOUKA_NOTIFY,
                                                    amountsIn({{currency, 0, amount}}));
    };
    const Award price = qyPubHandler::drawPrice(EBarType::Country, 10);
    showPubTenNotifyWnd(EBarType::Country);
    EXPECT_TRUE(player.seesText(awardsText({price})));
    player.tap("tkNoMore");
    // Leaving by the back key drops the tick: only btnSure stores the agreement, together with the
    // price named in the question.
    player.pressBack();
    EXPECT_FALSE(isAgreedTo(price.awardType, price.awardCount)) << "a tick without a yes";
    showPubTenNotifyWnd(EBarType::Country);
    player.tapEach({"tkNoMore", "btnSure"});
    EXPECT_TRUE(isAgreedTo(price.awardType, price.awardCount));
    EXPECT_FALSE(isAgreedTo(price.awardType, price.awardCount + 1));
    EXPECT_FALSE(isAgreedTo(ECommonAwardType::Gold, 1));
    const auto sent = game.sent(MSG_ID::WS_Bar_Draw_Req);
    // Of the two times that the question was shown only the confirmed one sent a draw. Type 3 is
    // the country pool in the protocol.
    ASSERT_THAT(sent, SizeIs(1));
    EXPECT_EQ(sent[0]["BarType"].integer(), 3);
    EXPECT_EQ(sent[0]["Count"].integer(), 10);
}

TEST_F(RecruitResult, WhoHasTurnedTheQuestionOffInTheSettingsAgreesWithOneYes) {
    const Award price = qyPubHandler::drawPrice(EBarType::Country, 10);
    qySetHandler& settings = *g_Self->kSetHandler;
    // The question still comes up when it is called directly. The yes then counts as agreement to
    // the price without a tick in the box.
    settings.setChoukaNotifyState(false);
    showPubTenNotifyWnd(EBarType::Country);
    player.tap("btnSure");
    EXPECT_TRUE(settings.isAgreedForGood(CONFIG_KEY_SETTING_CHOUKA_NOTIFY, amountsIn({price})));
    showPubTenNotifyWnd(EBarType::Country);
    EXPECT_FALSE(dynamic_cast<const TickBox&>(*player.find("tkNoMore")).isTicked()) << "for another price";
}

}  // namespace
