#include "localserver/ServerTime.h"
#include "testbed/Walk.h"

namespace {

/// Who has played for so many days and reached that level.
template <int level, int days>
void playedFor(Role& role) {
    role.game.BaseInfo.Level = level;
    role.game.store("CreateTime", serverTime() - days * kSecondsADay);
}

int eventsIn(std::string_view bar) {
    const Node* entries = Traveller::find(bar);
    return entries
               ? static_cast<int>(std::ranges::count_if(entries->children(), std::mem_fn(&Node::isVisible)))
               : 0;
}

}  // namespace

// The home screen begins with a handful of events, and never covers the city with them.
WALK(home_of_a_beginner, Newcomer, playedFor<1, 0>) {
    player.rest(2);
    CHECK(eventsIn("first") <= 6 && !player.find("btnMore"));
    picture("home");
}
WALK(home_after_a_day, Newcomer, playedFor<12, 1>) {
    player.rest(2);
    CHECK(eventsIn("first") <= 9);
    picture("home");
}
WALK(home_after_a_week, Newcomer, playedFor<30, 6>) {
    player.rest(2);
    CHECK(eventsIn("first") <= 10 && eventsIn("second") == 0);
    picture("home");
}
WALK(home_of_a_veteran, Veteran, playedFor<90, 40>) {
    player.rest(2);
    CHECK(eventsIn("first") <= 8 && eventsIn("second") == 0);
    picture("home");
    player.tap("btnMore");
    picture("events");
}

WALK(home_next_feature, Newcomer) {
    const std::string feature = player.read("lbFunName");
    player.tap("funTip");
    player.waitForWindow("qyLockTipWnd");
    CHECK_EQ(player.read("lbName"), feature);
    player.pressBack();
    player.pressBack();
    player.waitForWindow("qyExitGameWnd");
    player.tap("btnLeftRed");
    CHECK(!player.seesWindow("qyExitGameWnd"));
}

WALK(home_online_award, Newcomer) {
    ManualServerClock clock;
    clock.now += kSecondsADay / 24;
    player.rest(12);
    player.tap("btnOnline");
    player.waitForWindow("qyAwardWnd");
    CHECK(g_GameData["ActivityAct"]["OnlineAward"]["NextTm"].whole() > clock.now);
}
