/*
 * Drives the tavern window by taps and the back key and compares what the player sees with the
 * requests that reached the local server. Server switches replace, refuse or lose the next answer,
 * so each test sets its switch right before the action that it is meant for. Wealth lives on both
 * sides, in the server's role and in g_GameData, and has to be changed in both for client checks
 * and server answers to agree. Time passes only through rest(), which the tests use to step over
 * animations and waiting times.
 */
#include "gamecore/player/role/qySetHandler.h"
#include "gamecore/player/tavern/qyPubHandler.h"
#include "gamelogic/tavern/Openers.h"
#include "localserver/Calendar.h"
#include "localserver/ServerTime.h"
#include "protocol/tavern/Messages.h"
#include "tests/gamelogic/InGame.h"

namespace {

using enum ECommonAwardType;
using testing::IsEmpty;
using testing::SizeIs;

class BarWnd : public InGame {
protected:
    void SetUp() override {
        InGame::SetUp();
        showBarWnd();
    }

    /// On the server and in the client alike.
    void own(ECommonAwardType currency, double amount) {
        game.role().game.Wealth.set(currency, amount);
        g_GameData.Wealth.set(currency, amount);
    }
    // The touch layer is the sign of a running draw: while it exists, the window takes neither
    // buttons nor the back key.
    static bool isLocked() { return Traveller::find("btnTouch") != nullptr; }
    std::vector<Value> draws() const { return game.sent(MSG_ID::WS_Bar_Draw_Req); }
};

TEST_F(BarWnd, OpensAgainAfterADrawWithoutAwards) {
    // An answer that arrives but holds no awards. The lock must still end by itself, although
    // there is no result window whose closing could release it.
    game.switches().replaceNext = R"({"Name":"WS_Bar_Draw_Ack","Body":{"RetData":{}}})";
    player.tap("btnOne");
    player.rest(1);
    EXPECT_TRUE(isLocked());
    player.pressBack();
    player.rest(2.5);
    EXPECT_TRUE(showBarWnd.isShown()) << "the back key waits as well";
    EXPECT_FALSE(isLocked());
    player.pressBack();
    player.rest(0.5);
    EXPECT_FALSE(showBarWnd.isShown());
}

TEST_F(BarWnd, EndsADrawWhenItIsHidden) {
    int goneOn = 0;
    game.switches().replaceNext = R"({"Name":"WS_Bar_Draw_Ack","Body":{"RetData":{}}})";
    // Calls the handler directly because a tap offers no way to pass a callback, and the callback
    // is what is counted here.
    g_Self->kPubHandler->draw(EBarType::Normal, 1, [&] { ++goneOn; });
    player.rest(1);
    EXPECT_EQ(goneOn, 0) << "the animation plays";
    // Hiding cuts the animation short and runs the callback at once. The later checks make sure
    // that neither reopening the window nor the rest of the animation's time runs it a second
    // time.
    showBarWnd.hide();
    EXPECT_EQ(goneOn, 1);
    showBarWnd();
    player.rest(3);
    EXPECT_FALSE(isLocked());
    EXPECT_EQ(goneOn, 1);
}

TEST_F(BarWnd, TakesAPressEveryThreeSecondsRefusedOnesToo) {
    // With both currencies at zero the ten draws fail in the client, yet the failed press starts
    // the waiting time. So btnOne, tapped right after it, sends nothing, and the same tap after
    // three more seconds sends one request.
    own(BarMoney, 0);
    own(Diamond, 0);
    player.tap("btnTen");
    EXPECT_EQ(Traveller::toast(), "钻石不足");
    player.tapEach({"btnNo", "btnOne"});
    player.rest(0.3);
    EXPECT_THAT(draws(), IsEmpty()) << "free, but too soon";
    player.rest(3);
    player.tap("btnOne");
    player.rest(0.3);
    EXPECT_THAT(draws(), SizeIs(1));
}

TEST_F(BarWnd, AsksBeforeTenDrawsAndSellsFriendsCards) {
    player.tap("btnTen");
    player.rest(0.3);
    EXPECT_THAT(draws(), IsEmpty()) << "the player is asked first";

    // Turns the question off, so that the second half meets the check on cards directly. Nine
    // cards are one short of ten draws, while the 500 friend points can buy more: the purchase
    // window opens in place of a draw.
    g_Self->kSetHandler->setChoukaNotifyState(false);
    own(BarCard, 9);
    own(FriendPoint, 500);
    showPubTenNotifyWnd.hide();
    player.rest(4);
    player.tap("tab2");
    player.tap("btnTen");
    player.rest(0.3);
    EXPECT_THAT(draws(), IsEmpty());
    EXPECT_TRUE(Traveller::seesWindow("qyItemBatchWnd"));
}

TEST_F(BarWnd, AsksOverMidnightOnlyWhereTheHeroesStayTheSame) {
    ManualServerClock clock;
    for (const EBarType pool : {EBarType::Normal, EBarType::Country}) {
        // One minute before the server's midnight. The rest afterwards gives the client time to
        // hear of the new clock before the question is opened.
        clock.now = startOfDay(serverDay() + 1) - 60;
        player.rest(15);
        showPubTenNotifyWnd(pool);
        player.rest(15);
        EXPECT_TRUE(player.seesWindow("qyPubTenNotifyWnd"));
        // Lands exactly on the first second of the new day. The question about the country pool
        // closes, since a yes would now buy from other heroes, and the one about the normal pool
        // stays.
        clock.now += 60;
        player.rest(15);
        EXPECT_EQ(player.seesWindow("qyPubTenNotifyWnd"), pool == EBarType::Normal);
        showPubTenNotifyWnd.hide();
    }
}

TEST_F(BarWnd, ClaimsATargetOnlyWhenItIsReached) {
    // Writes the count into the client's data only, reopens the window so that it reads it, and
    // returns the number of claims sent so far in the whole test, not just by this tap.
    const auto tapTarget = [&](int count) {
        Value pools = g_GameData["BarInfo"];
        BarInfo told = readAs<BarInfo>(pools);
        told.Normal.TargetAward.Count = count;
        g_GameData.store("BarInfo", toValue(told));
        showBarWnd();
        player.tap("btnTarget");
        player.rest(0.5);
        return game.sent(MSG_ID::WS_Bar_TargetAward_Req).size();
    };
    EXPECT_EQ(tapTarget(29), 0U);
    EXPECT_TRUE(Traveller::seesWindow("qyOnlineAwardWnd")) << "what it will give";
    player.pressBack();
    // The claim at 30 is refused, which doesn't matter here: only the sending is counted. 29 sends
    // none, 30 sends the first.
    game.switches().refuseNext = EErrorCode::IllegalRequest;
    EXPECT_EQ(tapTarget(30), 1U);
}

TEST_F(BarWnd, ShowsTheCountryThatALostAnswerHasCalled) {
    own(Diamond, 1000);
    showBarCountryWnd();
    player.tap("country.3/btnCountry");
    // The server carries out the call but its answer is lost. Ten seconds later the client must
    // have found out by itself that country 3 is chosen.
    game.switches().hangUpNext = true;
    player.tap("btnYes");
    player.rest(10);
    EXPECT_TRUE(player.find("country.3/lbSelected"));
    EXPECT_FALSE(player.find("country.3/btnCountry"));
}

TEST_F(BarWnd, PreviewsEachRarityInARowOfItsOwn) {
    showBarPreviewWnd(EBarTab::Country);
    // Gives nothing for an icon that is missing or invisible, so one value answers both whether a
    // hero is shown and at what height.
    const auto heightIn = [this](int column, const char* hero) {
        const Node* icon = player.row(column).find(hero);
        return icon && icon->isVisible() ? std::optional(player.middleOf(*icon).y) : std::nullopt;
    };
    const auto usual = heightIn(0, "hero3");
    const int last = player.countRows() - 1;
    EXPECT_FALSE(heightIn(last, "hero1")) << "no hero of rarity S is left";
    EXPECT_TRUE(usual);
    // The heroes below keep their height although the place of rarity S above them is empty; a
    // list that moved up would mix the rarities of neighbouring columns.
    EXPECT_EQ(heightIn(last, "hero3"), usual);
}

TEST_F(BarWnd, RefusesTabsThatTheServerDoesNotOffer) {
    // An empty value takes the country pool away and an empty list the timed heroes, each in the
    // form in which the client would find it missing.
    g_GameData.store("BarInfo.Country", Value());
    g_GameData.store("ActivityGm.LimitTimeHero", Value::list());
    const std::pair<const char*, const char*> tabs[] = {{"tab3", "国家招募尚未开启"},
                                                        {"tab4", "限时武将尚未开启"}};
    for (const auto& [tab, toast] : tabs) {
        player.tap(tab);
        EXPECT_EQ(Traveller::toast(), toast);
        EXPECT_TRUE(Traveller::find("btnBar50") || Traveller::find("lbtimes")) << "the normal pool stays";
        player.rest(3);
    }
}

}  // namespace
