/*
 * Taps the same spot twice in quick succession and checks that the second tap adds nothing. Each
 * table row opens a window and yields a point, and the test then sends raw touches there and
 * compares the count of requests sent and the window left in sight. The point is worked out before
 * the first touch, so the second one lands there whatever the first has opened or closed.
 */
#include "engine/Stage.h"
#include "gamelogic/newcomer/Openers.h"
#include "gamelogic/shop/Openers.h"
#include "protocol/newcomer/Messages.h"
#include "protocol/shop/Messages.h"
#include "tables/shop/ShopEnums.h"
#include "tests/gamelogic/InGame.h"

namespace {

/// Where a finger taps twice, and what only its first tap may do.
struct QuickTaps {
    std::string_view what;
    Vec2 (*place)(Traveller& player);
    MessageId request;
    std::size_t times;
    std::string_view staysOn;
};

Vec2 claimBeforeTasksToGoTo(Traveller& player) {
    showNewerTaskWnd();
    player.rest(2);
    return Traveller::middleOf(*player.row("登录游戏").find("btnGetAward"));
}

Vec2 renewalOfGoods(Traveller& player) {
    showShopWnd(EShopTab::Normal);
    return player.placeOf("btnRefresh");
}

/// The question whether to buy has its answer there.
Vec2 goodsUnderTheAnswer(Traveller& player) {
    showShopWnd(EShopTab::Normal);
    player.tapRow(0);
    // The button has a place only while the question is open, so the question is opened, measured
    // and closed before the taps.
    const Vec2 answer = player.placeOf("btnBuy");
    player.pressBack();
    player.rest(1);
    return answer;
}

constexpr QuickTaps kQuickTaps[] = {
    {"a claim", claimBeforeTasksToGoTo, MSG_ID::WS_ActivityNewer_TaskAward_Req, 1, "qyNewerTaskWnd"},
    {"new goods", renewalOfGoods, MSG_ID::WS_Shop_Refresh_Req, 1, "qyShopWnd"},
    {"goods", goodsUnderTheAnswer, MSG_ID::WS_Shop_Buy_Req, 0, "qyShopBuyConfirmWnd"},
};

class SecondTap : public InGame, public testing::WithParamInterface<QuickTaps> {};

TEST_P(SecondTap, OfTwoQuickOnesDoesNothing) {
    const Vec2 place = GetParam().place(player);
    for (int tap = 0; tap < 2; ++tap) {
        // Raw touches go to whatever lies at the point now, without looking up a control again.
        engine::Stage::instance().touch(engine::TouchPhase::Began, place);
        player.rest(Traveller::kFrame);
        engine::Stage::instance().touch(engine::TouchPhase::Ended, place);
        player.rest(0.1);
    }
    player.rest(1);
    EXPECT_THAT(game.sent(GetParam().request), testing::SizeIs(GetParam().times)) << GetParam().what;
    EXPECT_TRUE(player.seesWindow(GetParam().staysOn)) << GetParam().what;
}

INSTANTIATE_TEST_SUITE_P(Every, SecondTap, testing::ValuesIn(kQuickTaps));

}  // namespace
