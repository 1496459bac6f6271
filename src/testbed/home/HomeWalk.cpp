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

bool isCalling(const Node& entry) {
    const Node* dot = entry.isVisible() ? entry.find("redDot") : nullptr;
    return dot && dot->isVisibleInTree();
}

bool callsIn(std::string_view bar) {
    const Node* entries = Traveller::find(bar);
    return entries &&
           std::ranges::any_of(entries->children(), [](const NodePtr& entry) { return isCalling(*entry); });
}

/// As people do when they come in.
void lookAtEvents(Traveller& player, std::string_view bar) {
    std::vector<std::string> names;
    for (const NodePtr& entry : Traveller::find(bar)->children())
        if (isCalling(*entry)) names.push_back(entry->name());
    for (const std::string& name : names) {
        player.tap(name);
        for (int back = 0; back < 5 && !visibleWindows().empty(); ++back) player.pressBack();
    }
    player.rest(2);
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
    lookAtEvents(player, "first");
    CHECK(!callsIn("first"));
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
