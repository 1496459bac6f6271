/*
 * Checks how crowded the home screen is for players of different age and level, and that its red
 * dots go out once they are followed. Setup functions write level, creation time and taken awards
 * into the role. The walks then count visible entries in the two event bars and gather the parts
 * that bear a dot. The remaining walks try the hint at the next feature, the question before
 * leaving, and the online award.
 */
#include "gamebase/widget/RedDot.h"
#include "gamelogic/scene/qyMainScene.h"
#include "localserver/ServerTime.h"
#include "localserver/entryOf.h"
#include "tables/campaign/qyForceSetTable.h"
#include "tables/task/qyTargetTaskTable.h"
#include "testbed/Walk.h"

namespace {

/// Who has played for so many days and reached that level.
template <int level, int days>
void playedFor(Role& role) {
    // Level and days are template arguments, so playedFor<12, 1> is a plain function of a Role
    // that WALK can take as its setup. It gives level 12 and an account created 24 hours ago.
    role.game.BaseInfo.Level = level;
    role.game.store("CreateTime", serverTime() - days * kSecondsADay);
}

/// Who has taken what waited for long, and comes in for the day.
void keepsUp(Role& role) {
    playedFor<90, 40>(role);
    for (const qyTargetTaskRecord& task : g_TargetTaskTable.records())
        entryOf(role.game.TargetTask, &TargetTaskState::TaskType, task.type).GetList.push_back(task.id);
    for (ForceSection& chapter : role.game.ForceSection) {
        for (ForceDetail& detail : chapter.ForceList) {
            // A box counts as taken when its number of stars is in the list, so the list gets all
            // the numbers for this kind of level and chapter. Assigning replaces earlier entries,
            // which leaves no duplicates.
            const auto boxes = g_ForceSetTable.getNeedStarCount(detail.LevelType, chapter.ForceId);
            detail.StarAwardList.assign(boxes.begin(), boxes.end());
        }
    }
}

int eventsIn(std::string_view bar) {
    // A bar that isn't found counts as empty, so a check for 0 passes both for a missing bar and
    // for one whose entries are hidden.
    const Node* entries = Traveller::find(bar);
    return entries
               ? static_cast<int>(std::ranges::count_if(entries->children(), std::mem_fn(&Node::isVisible)))
               : 0;
}

/// What bears a red dot in that part of the home screen.
void collectCalling(const Node& part, std::vector<const Node*>& calling) {
    // Stops at a hidden part, so dots beneath it don't count even if they are visible themselves.
    if (!part.isVisible()) return;
    for (const NodePtr& child : part.children()) {
        const auto* mark = dynamic_cast<const RedDot*>(child.get());
        // The same widget also draws other marks, so the picture's path decides. The parent is
        // noted and not the dot, because the parent is what gets tapped. With two dots it would be
        // noted twice.
        if (mark && mark->isVisible() && mark->path().ends_with("reddot.png")) calling.push_back(&part);
        collectCalling(*child, calling);
    }
}
std::vector<const Node*> callingAtHome() {
    std::vector<const Node*> calling;
    collectCalling(*g_MainScene->wnd("qyMainWnd"), calling);
    // Drops what lies beyond the left or right edge of the screen, such as a middle at x = -20,
    // where a tap couldn't reach it.
    std::erase_if(calling, [](const Node* each) {
        const float place = Traveller::middleOf(*each).x;
        return place < 0 || place > engine::kDesignSize.width;
    });
    return calling;
}

/// As people do when they come in. One dot follows the other.
void lookAtAllThatCalls(Traveller& player) {
    // Ends the loop even if a dot never goes out. The caller then finds it still calling.
    constexpr int kMostPlaces = 40;
    for (int place = 0; place < kMostPlaces; ++place) {
        // Gathered anew in each round, since a visit can put out some dots and light others.
        const auto calling = callingAtHome();
        if (calling.empty()) return;
        player.tapAt(player.middleOf(*calling.front()));
        player.rest(1);
        // Stops as soon as no window is left: one more step back at home would ask whether to
        // leave the game.
        for (int back = 0; back < 5 && !visibleWindows().empty(); ++back) player.pressBack();
        player.rest(1.5);
    }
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
    player.tap("btnMore");
    CHECK(eventsIn("second") > 10);
    picture("all-events");
}
WALK(home_of_a_veteran, Veteran, keepsUp) {
    player.rest(2);
    CHECK(callingAtHome().size() <= 5);  // a dot that stands everywhere guides nobody
    picture("morning");
    // Opens the second bar first, so that the dots in it are visible and get their visit too.
    player.tap("btnMore");
    lookAtAllThatCalls(player);
    player.tap("btnMore");
    CHECK(callingAtHome().empty());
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
    // A day divided by 24 is one hour. The rest that follows gives the client time to notice it.
    clock.now += kSecondsADay / 24;
    player.rest(12);
    player.tap("btnOnline");
    player.waitForWindow("qyAwardWnd");
    CHECK(g_GameData["ActivityAct"]["OnlineAward"]["NextTm"].whole() > clock.now);
}
