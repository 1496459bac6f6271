/*
 * Checks a chain of gifts on two levels: the bare record, which numbers its goods and picks the
 * next target, and the window, which a player taps while the server side may be told to refuse or
 * to hang up. A tap sends a request, but the gold reaches g_GameData only some time later, so the
 * tests rest before they read it. Tests that need a different activity store a whole new list in
 * g_GameData.
 */
#include "gamecore/player/activity/Events.h"
#include "gamecore/player/activity/qyGmActivityHandler.h"
#include "gamecore/player/serverNow.h"
#include "gamelogic/activity/Openers.h"
#include "protocol/activity/Messages.h"
#include "protocol/records/InfiniteGift.h"
#include "tests/gamelogic/InGame.h"

namespace {

using testing::SizeIs;
using namespace MSG_ID;
using State = InfiniteGift::GoodsState;

// BuyCount includes the taken goods that are still listed. With 5 bought and one of them in the
// list, the first number is 5 - 1 + 1 = 5; with none of them in the list it is 5 - 0 + 1 = 6.
TEST(InfiniteGiftChainTest, GoodsAreNumberedAlongTheWholeChain) {
    InfiniteGift gift{.BuyCount = 5, .GoodsList = {{.State = State::Taken}, {.State = State::Ready}}};
    gift.numberGoods();
    EXPECT_EQ(gift.GoodsList.front().ClientIndex, 5);
    EXPECT_EQ(gift.getCurGood()->ClientIndex, 6);
    gift.GoodsList.front().State = State::Ahead;
    gift.numberGoods();
    EXPECT_EQ(gift.GoodsList.front().ClientIndex, 6);
    EXPECT_EQ(InfiniteGift{}.getCurGood(), nullptr);
}

// A target in state 1 comes before an earlier one in state 0: {0, 1} makes the second current and
// the first last. If all are in state 2, the final one stays current and areAllTaken is set; an
// empty list gives two null pointers and leaves it false.
TEST(InfiniteGiftChainTest, TheStretchLeadsToTheFirstTargetThatIsLeft) {
    struct Case {
        std::vector<int> states;
        int last, current;  // from 1, 0 for none
        bool areAllTaken;
    };
    for (const Case& c : {Case{{2, 2, 1, 0}, 2, 3, false},
                          {{0, 1}, 1, 2, false},
                          {{2, 2, 2}, 2, 3, true},
                          {{2}, 0, 1, true},
                          {{0}, 0, 1, false},
                          {{}, 0, 0, false}}) {
        InfiniteGift gift;
        // The size is read before the push, so the first target gets Index 1 and 0 stays free for
        // a null pointer.
        for (const int state : c.states)
            gift.TargetList.push_back({.Index = static_cast<int>(gift.TargetList.size()) + 1,
                                       .State = static_cast<ClaimState>(state)});
        const auto stretch = gift.getLastCurTarget();
        EXPECT_EQ(stretch.last ? stretch.last->Index : 0, c.last);
        EXPECT_EQ(stretch.current ? stretch.current->Index : 0, c.current);
        EXPECT_EQ(stretch.areAllTaken, c.areAllTaken);
    }
}

class InfiniteGiftTest : public InGame {
protected:
    void SetUp() override {
        startAtLevel(30);
        InGame::SetUp();
        showGmInfiniteGiftWnd();
        player.rest(0.5);
    }
    static double gold() { return g_GameData.Wealth[ECommonAwardType::Gold]; }
    std::size_t requests() const { return game.sent(WS_ActivityGm_InfiniteGiftAward_Req).size(); }
};

TEST_F(InfiniteGiftTest, GiftsAreTakenInOrderAndARefusalLocksNothing) {
    player.tap("goods2/lbState");
    EXPECT_EQ(player.toast(), "请先领取前面的礼包");
    game.switches().refuseNext = EErrorCode::ActivityOver;
    player.tap("goods1/lbState");
    player.rest(0.5);
    const double before = gold();
    player.tap("goods1/lbState");
    player.rest(3);
    EXPECT_EQ(gold(), before + 10000);
    player.tap("goods1/lbState");
    // One request was refused and one paid; the early tap on goods2 and the last tap on goods1
    // sent nothing.
    EXPECT_EQ(requests(), 2U) << "it has been taken";
}

TEST_F(InfiniteGiftTest, AfterALostConnectionTheChainGoesOnFromWhatTheServerGave) {
    game.switches().hangUpNext = true;
    player.tap("goods1/lbState");
    player.rest(5);
    player.tap("goods2/lbState");
    player.rest(3);
    // Only two gifts were tapped, so a count of 2 means that the one whose answer was lost has
    // been counted too.
    EXPECT_EQ(g_GameData["ActivityGm"]["InfiniteGift"][0]["BuyCount"].integer(), 2);
}

TEST_F(InfiniteGiftTest, ClosingWhileTheChainMovesLosesNothingAndPaysOnce) {
    player.tap("goods1/lbState");
    player.rest(3);
    const double before = gold();
    player.tap("goods2/lbState");
    player.rest(0.1);
    EXPECT_EQ(gold(), before) << "the column still moves";
    // Hiding comes 0.1 seconds after the tap, before the payout. The gold must still arrive, and
    // opening the window again must not bring it a second time.
    showGmInfiniteGiftWnd.hide();
    player.rest(1);
    EXPECT_EQ(gold(), before + 10000);
    showGmInfiniteGiftWnd();
    player.rest(3);
    EXPECT_EQ(gold(), before + 10000);
    EXPECT_FALSE(Traveller::find("goods1")) << "the chain goes on with the second column";
    EXPECT_TRUE(Traveller::find("goods3"));
}

TEST_F(InfiniteGiftTest, ATargetWithSeveralAwardsIsClaimedAsOthersAre) {
    Value gifts = g_GameData["ActivityGm"]["InfiniteGift"];
    Value& gift = gifts.changeItems()[0];
    Value& target = gift.member("TargetList").changeItems()[0];
    target.set("State", ClaimState::Waiting);
    target.set("AwardList", gift["GoodsList"][0]["AwardList"]);
    // Server and client get the same list: one has to grant the claim, the other has to offer it.
    game.role().game.store("ActivityGm.InfiniteGift", gifts);
    g_GameData.store("ActivityGm.InfiniteGift", gifts);
    showGmInfiniteGiftWnd();

    const double before = gold();
    player.tap("target");
    player.rest(1);
    EXPECT_EQ(gold(), before + 10000);
}

TEST_F(InfiniteGiftTest, ItSaysWhenItIsOverAndSellsNothingMore) {
    Value gifts = g_GameData["ActivityGm"]["InfiniteGift"];
    // The end lies one second ahead, so the window opens while the activity still runs and passes
    // the end during the rest of three seconds.
    gifts.changeItems()[0].member("GmBaseInfo").set("ActEndTm", serverNow() + 1);
    gifts.changeItems()[0].member("GoodsList").changeItems()[0].set("GoodsId", 40025);
    g_GameData.store("ActivityGm.InfiniteGift", gifts);
    showGmInfiniteGiftWnd();
    player.rest(3);
    EXPECT_EQ(player.read("lbTime"), "已结束");
    player.tap("goods1");
    EXPECT_EQ(player.toast(), "活动已结束");
    EXPECT_FALSE(Traveller::seesWindow("qyVipPayFuncWnd"));
}

TEST_F(InfiniteGiftTest, TheEndOfTheActivityClosesIt) {
    const Value empty = Value::record({{"ActId", 361}, {"GoodsList", Value::list()}});
    // The record without goods has to come first, as it must leave the window open; the empty list
    // then closes it, and nothing here would open it again.
    for (const auto& [told, isOn] : {std::pair{Value::list({empty}), true}, {Value::list(), false}}) {
        g_GameData.store("ActivityGm.InfiniteGift", told);
        g_GameEventMgr->sendEvent(qyGameEvent::Event_GmActivity_Ack);
        g_GameEventMgr->sendEvent(qyGameEvent::Event_InfiniteGiftTarget_Ack);
        player.rest(0.2);
        EXPECT_EQ(showGmInfiniteGiftWnd.isShown(), isOn);
    }
}

}  // namespace
