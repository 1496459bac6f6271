/*
 * Plays the season of the king road on a clock set by hand, since what the button opens depends on
 * the day of the month. The clock is created first in each walk and stays in force until the walk
 * ends, with a rest after it for the client to follow. Progress comes partly from the windows and
 * partly from writing straight into the server's state.
 */
#include "localserver/Calendar.h"
#include "localserver/Deeds.h"
#include "localserver/ServerTime.h"
#include "localserver/kingroad/KingRoad.h"
#include "testbed/Walk.h"
#include "testbed/home/tapEvent.h"
#include "testbed/vip/payInStore.h"
#include "testbed/wealth.h"

namespace {

/// The road is closed at the end of each month. At midnight it would still be the day before for the client.
struct OnTheTenth : ManualServerClock {
    // Counts from the end of the current month, so the walk lands equally far into a month on
    // whatever day it runs. The base class is built first, so now already holds a time here.
    OnTheTenth() { now = monthAt(now).end + 10 * kSecondsADay + 3600; }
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
    // Rows count from 0, so this is the tenth, matching level 10 reached above. Its bought award
    // is tapped only after the payment.
    player.tapRow(9, "bought.1/icon");
    player.waitForWindow("qyAwardMuchWnd");
    player.tap("panel/btnClose");
    picture("claimed");

    player.tap("tab2");
    player.tapRow("累计充值", "btnAward");
    // The task's award lifts the road from level 10 to 11. The recharge reported at the start
    // fulfils the task.
    CHECK_EQ(player.read("lbUpLevel"), "11级");
    player.tapEach({"tab3", "tab4"});
    CHECK_EQ(player.countRows(), 20);
}

WALK(kingroad_exchange, Veteran) {
    const OnTheTenth clock;
    player.rest(12);
    // A reference into the server's own state, so the level and score set here are in place before
    // the window opens.
    KingRoad& road = kingRoadOf(game.role());
    road.Level = 80;
    road.Score = 10;
    player.tapEach({"btnKingRoad", "tab2"});
    const double diamonds = wealth(ECommonAwardType::Diamond);
    const std::string task = player.readRow(1, "lbTaskName");
    player.tapRow(1, "btnRefresh");
    player.tap("btnYes");
    CHECK(player.readRow(1, "lbTaskName") != task);
    CHECK(wealth(ECommonAwardType::Diamond) < diamonds);

    player.tap("tab3");
    player.tapRow(3, "btnScore");
    player.tapEach({"count/btnPlus", "btnSure"});
    // One tap on plus makes the count two, and 30 - 2 leaves 28.
    CHECK_EQ(player.readRow(3, "lbExchange"), "剩余 28/30");
    CHECK(player.seesWindow("qyAwardWnd"));
}

WALK(kingroad_announced, Veteran) {
    const OnTheTwentySeventh clock;
    player.rest(12);
    tapEvent(player, "btnKingRoad");
    CHECK(player.seesWindow("qyKingRoadSubjectWnd"));
    player.tap("btnKnow");
}
