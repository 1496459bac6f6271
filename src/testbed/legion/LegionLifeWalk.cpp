/*
 * Goes through the legion's daily pastimes: blessing, training, the lucky cat, the party and red
 * packets. Where the hour or the passing of time matters, a clock set by hand replaces waiting.
 * Wealth is noted before a step and compared after, and the counters in the windows show how many
 * turns are left.
 */
#include "localserver/ServerTime.h"
#include "testbed/Walk.h"
#include "testbed/common/closeGains.h"
#include "testbed/legion/visitLegion.h"
#include "testbed/wealth.h"

namespace {

constexpr double kLongestSpin = 7;

void becomeVip(Role& role) {
    role.game.BaseInfo.VipLevel = 12;
    role.earn(ECommonAwardType::Diamond, 10'000);
}

// Takes an hour on the server's clock and gives the time in seconds. The zone is subtracted
// because the count runs in universal time: with a zone of 8, hour 12 adds 4 hours to the day's
// start and hour 1 takes 7 off.
std::int64_t timeAt(int hour) { return serverDay() * kSecondsADay + (hour - kServerTimeZone) * 3600; }

}  // namespace

WALK(legion_bless, Veteran, becomeVip) {
    visitLegion(player, "bless");
    const double before = wealth(ECommonAwardType::Diamond);
    const std::string promised = player.readRow(1, "lbDesc");
    player.tapRow(1, "btnBless");
    player.tap("btnYes");
    CHECK_EQ(wealth(ECommonAwardType::Diamond), before - 100);
    CHECK_EQ(player.readRow(1, "dgLevel"), "1");
    // The text before the purchase says more than the one after it, but has to begin with the same
    // words.
    CHECK(promised.starts_with(player.readRow(1, "lbDesc")));
    picture("blessed");
    player.tap("btnLog");
    CHECK_EQ(player.countRows(), 1);
}

WALK(legion_train, Veteran) {
    ManualServerClock clock;
    visitLegion(player, "training");
    player.tapRow(15);
    CHECK(player.toast().ends_with("开启该训练位"));
    player.tapRow(0);
    player.tap("tab3");
    player.tapRow(0);
    player.tapRow(1);
    player.tap("btnMode.2");
    CHECK_EQ(player.read("dgPrice"), "40");
    picture("chosen");
    player.tap("btnTrain");
    player.waitForWindow("qyLegionHeroTrainWnd");
    CHECK_EQ(player.read("lbLevel").ends_with("级"), true);
    picture("training");

    // A day later the training is over and its reward can be taken. The rest lets the client catch
    // up with the clock.
    clock.now += kSecondsADay;
    player.rest(15);
    player.tap("btnReward");
    CHECK(player.toast().ends_with("技能点"));
}

WALK(legion_lucky_cat, Veteran) {
    visitLegion(player, "luckyCat");
    player.tap("btnStart");
    player.rest(1.2);
    picture("spinning");
    player.rest(kLongestSpin);
    picture("running");
    player.tap("btnContinue");
    player.rest(kLongestSpin);
    player.tap("btnCollect");
    closeGains(player);
    // Going on after the first spin belongs to the same game, so two spins use up one of five.
    CHECK_EQ(player.read("lbGames"), "4/5");
}

WALK(legion_party, Veteran) {
    ManualServerClock clock;
    clock.now = timeAt(1);
    visitLegion(player, "party");
    CHECK_EQ(player.read("lbState"), "宴会已结束");
    CHECK_EQ(player.read("lbLeftover"), "96");
    player.pressBack();

    // The clock moves while the window is closed, so the second visit opens the party at noon,
    // when it is running.
    clock.now = timeAt(12);
    const double before = wealth(ECommonAwardType::Tili);
    visitLegion(player, "party");
    player.waitForControl("btnNormal");
    picture("open");
    player.tap("btnNormal");
    closeGains(player);
    CHECK_EQ(wealth(ECommonAwardType::Tili), before + 120);
    CHECK(player.find("taken"));
    picture("taken");
    player.tap("btnLog");
    CHECK(player.readRow(0, "txtLog").starts_with(game.role().game.BaseInfo.RoleName));
}

WALK(legion_red_packets, Veteran, becomeVip) {
    player.tapEach({"menuLegion", "btnRed"});
    player.tapRow(2, "btnSend", "kinds");
    player.type("edWishes", "大展宏图");
    player.tap("btnSend");
    closeGains(player);
    CHECK_EQ(player.read("dgLeft"), "4/5");
    player.tap("tab2");
    CHECK(player.readRow(0, "lbWishes", "packets").ends_with("大展宏图"));
    // The first row is the packet just sent, so the gain is tried on the next one.
    player.tapRow(1, "btnGain", "packets");
    closeGains(player);
    // Gaining has its own count, apart from sending: one of five is used on each tab.
    CHECK_EQ(player.read("dgLeft"), "4/5");
    picture("taken");
    player.tap("btnDetails");
    player.waitForWindow("qyLegionRedRankWnd");
    CHECK(player.countRows() > 0);
}
