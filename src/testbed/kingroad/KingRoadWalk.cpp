#include "localserver/Deeds.h"
#include "localserver/ServerTime.h"
#include "localserver/season/Season.h"
#include "testbed/Walk.h"
#include "testbed/vip/payInStore.h"
#include "testbed/wealth.h"

namespace {

/// The road is closed at the end of each month.
struct OnTheTenth : ManualServerClock {
    OnTheTenth() { now = monthAt(now).end + 10 * kSecondsADay; }
};
struct OnTheTwentySeventh : ManualServerClock {
    OnTheTwentySeventh() { now = monthAt(now).end + 26 * kSecondsADay; }
};

}  // namespace

WALK(kingroad_season, Veteran) {
    const OnTheTenth clock;
    player.rest(12);
    reportDeed(game.role(), Deed::Recharge, 60);
    player.tap("btnKingRoad");
    player.tapEach({"btnBuyLevel", "offer.2/btnUpgrade", "btnLeftRed"});
    CHECK_EQ(player.read("lbUpLevel"), "10级");
    player.pressBack();
    const double gold = wealth(ECommonAwardType::Gold);
    player.tapRow(2, "normal/icon");
    CHECK_EQ(wealth(ECommonAwardType::Gold), gold + 500000);
    player.rest(3);

    player.tap("btnActive");
    player.tap("btnActive");
    player.tap("btnMoney");
    payAndSeeVipRise(player);
    player.tapRow(9, "bought.1/icon");
    player.waitForWindow("qyAwardMuchWnd");
    player.tap("panel/btnClose");
    picture("claimed");

    player.tap("tab2");
    player.tapRow("累计充值", "btnAward");
    CHECK_EQ(player.read("lbUpLevel"), "11级");
    player.tapEach({"tab3", "tab4"});
    CHECK_EQ(player.countRows(), 20);
}

WALK(kingroad_announced, Veteran) {
    const OnTheTwentySeventh clock;
    player.rest(12);
    player.tap("btnKingRoad");
    CHECK(player.seesWindow("qyKingRoadSubjectWnd"));
    player.tap("btnKnow");
}
