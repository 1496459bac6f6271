#include "base/data/Json.h"
#include "engine/Stage.h"
#include "gamebase/widget/qyMessageBox.h"
#include "gamecore/player/friends/qyFriendHandler.h"
#include "gamecore/player/legion/qyLegionHandler.h"
#include "gamecore/player/serverNow.h"
#include "gamelogic/activity/Openers.h"
#include "gamelogic/friends/Openers.h"
#include "gamelogic/hero/Openers.h"
#include "gamelogic/legion/Openers.h"
#include "gamelogic/legionwar/Openers.h"
#include "localserver/Cast.h"
#include "localserver/Services.h"
#include "localserver/friends/Friendships.h"
#include "localserver/legion/Legion.h"
#include "protocol/Frame.h"
#include "protocol/activity/Messages.h"
#include "protocol/common/Messages.h"
#include "protocol/friends/Messages.h"
#include "protocol/hero/Messages.h"
#include "protocol/legion/Messages.h"
#include "protocol/vip/Messages.h"
#include "testbed/legion/visitLegion.h"
#include "tests/gamelogic/InGame.h"

// What others, the operators or a broken line do while the player looks at something.
namespace {

using testing::HasSubstr;
using testing::Not;

class OthersDeeds : public AsVeteran {
protected:
    void SetUp() override {
        AsVeteran::SetUp();
        player.afterEachFrame = [this] { said.insert(player.toast()); };
    }
    /// The server has the client ask for it.
    void notice(MessageId request) {
        game.lines().tell(
            writeFrame(MSG_ID::WS_SyncData_Ntf, Value::record({{"SyncId", messageName(request)}})));
    }
    void whileTheLineIsDown(const std::function<void()>& deed) {
        game.lines().isDown = true;
        game.lines().cut();
        player.rest(0.3);
        deed();
        game.lines().isDown = false;
        player.rest(6);
    }
    double diamonds() { return game.role().game.Wealth[ECommonAwardType::Diamond]; }
    /// Changes all activities of a kind, and tells the client.
    void operate(std::string_view kind, const std::function<void(Value&)>& change) {
        Value all = game.role().game["ActivityGm"];
        change(all.member(kind));
        game.role().game.store("ActivityGm", all);
        notice(MSG_ID::WS_ActivityGm_GetData_Req);
        player.rest(2);
    }

    std::set<std::string> said;
};

TEST_F(OthersDeeds, AnOfferThatBringsOtherGoodsIsAskedForAnew) {
    const Value shop = g_GameData["ActivityGm"]["LimitTimeShop"][0];
    showGmShopBuyConfirm(shop["GoodsList"][0], shop["ActId"], 1);
    player.rest(1);
    operate("LimitTimeShop", [](Value& shops) {
        Value& goods = shops.changeItems()[0].member("GoodsList").changeItems()[0];
        goods.set("AwardList", Value::list({Value::record({{"Type", 1}, {"Id", 0}, {"Count", 1}})}));
    });
    const double before = diamonds();
    player.tap("btnBuy");
    player.rest(1);
    EXPECT_EQ(diamonds(), before);
    EXPECT_THAT(player.read("txt"), HasSubstr("获得金币"));
    player.tap("btnYes");
    player.rest(1);
    EXPECT_EQ(before - diamonds(), shop["GoodsList"][0]["SalePrice"].number());
}

TEST_F(OthersDeeds, WhoIsExpelledReadsItAndFindsNothingOfTheLegionLeftOpen) {
    visitLegion(player, "members");
    player.rest(1);
    showLegionWarAwardWnd();
    g_MessageBox.showYesNo("?");
    whileTheLineIsDown([this] { leaveLegion(game.role()); });
    EXPECT_TRUE(said.contains("您已被移出军团"));
    EXPECT_EQ(visibleWindows().size(), 0U);
    EXPECT_FALSE(g_Self->kLegionHandler->legionDetail);
    showLegionBoss();
    EXPECT_FALSE(showLegionBoss.isShown()) << "the way back from a fight against its boss";
}

TEST_F(OthersDeeds, AnotherLegionIsEnteredWithoutThePeopleOfTheLast) {
    ASSERT_TRUE(g_Self->kLegionHandler->legionDetail);
    game.lines().tell(writeFrame(MSG_ID::WS_Legion_GetSelfInfo_Ack,
                                 *readJson(R"({"RetData": {"LegionInfo": {"LegionId": 77}}})")));
    player.rest(1);
    EXPECT_FALSE(g_Self->kLegionHandler->legionDetail);
}

TEST_F(OthersDeeds, AFingerTapsNobodyButTheOneWhomItTouched) {
    player.tap("menuFriend");
    player.tap("tab3");
    player.rest(1);
    const auto press = [this](engine::TouchPhase phase, Vec2 place) {
        engine::Stage::instance().touch(phase, place);
        player.rest(0.3);
    };
    const Vec2 place = player.middleOf(*player.row(0).find("btnAccept"));
    const std::size_t friends = kFriends.of(game.role()).List.size();

    press(engine::TouchPhase::Began, place);
    std::vector<Applicant>& applicants = kFriends.of(game.role()).Applicants;
    std::swap(applicants.front(), applicants.back());
    notice(MSG_ID::WS_Friends_GetData_Req);
    player.rest(0.3);
    press(engine::TouchPhase::Ended, place);
    EXPECT_EQ(kFriends.of(game.role()).List.size(), friends) << "somebody else was accepted";

    press(engine::TouchPhase::Began, place);
    notice(MSG_ID::WS_Friends_GetData_Req);
    player.rest(0.3);
    press(engine::TouchPhase::Ended, place);
    EXPECT_EQ(kFriends.of(game.role()).List.size(), friends + 1) << "told the same again";
}

TEST_F(OthersDeeds, AHeroIsStillToBeChosenAfterABreakOfTheLine) {
    selectHeroToReset([](int) {});
    player.rest(1);
    whileTheLineIsDown([] {});
    notice(MSG_ID::WS_SyncData_HeroList_Req);
    player.rest(1);
    EXPECT_TRUE(showHeroSelectWnd.isShown());
}

TEST_F(OthersDeeds, WhatNobodyHasTappedForIsRefusedInSilence) {
    notice(MSG_ID::WS_Vip_SuccessOrder_Req);
    player.rest(2);
    EXPECT_EQ(game.sent(MSG_ID::WS_Vip_SuccessOrder_Req).size(), 1U);
    for (const std::string& toast : said) EXPECT_THAT(toast, Not(HasSubstr("[")));
}

TEST_F(OthersDeeds, WhatHasEndedCloses) {
    const FriendEntry someone = g_Self->kFriendHandler->frienddata->FriendsList.front();
    showFriendJiohuWnd(someone);
    player.rest(1);
    kFriends.of(game.role()).List.clear();
    notice(MSG_ID::WS_Friends_GetData_Req);
    player.rest(1);
    EXPECT_FALSE(showFriendJiohuWnd.isShown());
    EXPECT_TRUE(said.contains("您与对方已经不是好友了"));

    showGmInfiniteGiftWnd();
    showGmSevenDaysWnd();
    showGmSevenDaysActiveWnd();
    player.rest(1);
    ASSERT_EQ(visibleWindows().size(), 3U);
    operate("InfiniteGift", [](Value& all) { all = Value::list(); });
    operate("SevenDays", [](Value& all) { all = Value::list(); });
    EXPECT_EQ(visibleWindows().size(), 0U);
}

}  // namespace
