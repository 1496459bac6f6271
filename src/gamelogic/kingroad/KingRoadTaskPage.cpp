/*
 * Draws the week's tasks, each with the one button that fits its state, and the time left of the
 * week. Rows join the server's progress with the table's task; taps send a request by the task's
 * index or lead to where the task is done. The price of exchanging a task is given apart, in terms
 * bound to the request itself. onSecond() renews only the time, not the rows.
 */
#include "base/text/TimeText.h"
#include "base/text/qyLanguage.h"
#include "gamebase/widget/StarRow.h"
#include "gamebase/window/passOverSecondTap.h"
#include "gamecore/player/kingroad/qyKingRoadHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/common/CostSlot.h"
#include "gamelogic/kingroad/KingRoadPages.h"
#include "gamelogic/net/AskFirst.h"
#include "gamelogic/scene/qyLinkHelper.h"
#include "protocol/kingroad/Messages.h"
#include "tables/common/ClaimState.h"
#include "tables/kingroad/qyKingRoadWeekTaskTable.h"

namespace {

enum Text { AskRefresh = 11155, WeekLeft = 11522 };

/// Where what a task counts is done, by its kind.
constexpr const char* kLinks[] = {
    "",           "vip",    "normalLevel", "pata",      "bgz", "trial",    "legion_donate", "legion_luckcat",
    "world_task", "friend", "world_boss",  "kuafuzhan", "",    "minecross"};

// A kind beyond the list gives an empty link instead of a read past its end: 13 finds "minecross",
// 14 finds nothing. A new kind needs its entry at exactly its own index.
const char* linkOf(int targetType) {
    return targetType >= 0 && targetType < std::ssize(kLinks) ? kLinks[targetType] : "";
}

/// What could take its place in the week's list.
bool hasOthers(const qyKingRoadWeekTaskRecord& task) {
    // Only tasks of the same grid can replace each other, so a task alone in its grid gets no
    // button for refreshing.
    return std::ranges::any_of(g_KingRoadWeekTaskTable.records(), [&](const auto& other) {
        return other.grid == task.grid && other.taskId != task.taskId;
    });
}

int priceOfRefresh() {
    const auto& week = g_Self->kKingRoadHandler->KingRoadWeekTaskInfo;
    return week ? week->TaskRefreshPrice : 0;
}
// Price and question both read the week when they are called, so they follow a price that rises
// after a refresh.
const AskFirst terms = {{MSG_ID::WS_KingRoad_RefreshTask_Req,
                         {.price = [](const Value&) { return inDiamonds(priceOfRefresh()); },
                          .offer = [](const Value&) { return formatText(AskRefresh, priceOfRefresh()); }}}};

}  // namespace

void KingRoadTaskPage::refresh() {
    const auto& week = g_Self->kKingRoadHandler->KingRoadWeekTaskInfo;
    if (!week) return;
    const auto showTask = [this, isFull = week->isFull()](Row& row, const KingRoadInfo::Task& entry) {
        const auto& task = g_KingRoadWeekTaskTable.getOrEmpty(entry.TaskId);
        const int index = entry.Index, done = entry.CompleteCount;
        // A task the table doesn't know has the id 0 and gets neither "go" nor "award"; a target
        // of 0 would otherwise count as reached. With a target of 5, a count of 3 shows "go" and a
        // count of 5 shows "award".
        const bool isKnown = task.taskId != 0, isReached = done >= task.targetNum;
        row.setText("lbTaskName", task.name.text);
        row.setText("lbDesc", fmt::format("{}({}/{})", task.desc.text, done, task.targetNum));
        row.setDigits("dgExp", task.expAward);
        row.part<StarRow>("stars").show(task.star);
        // A full week replaces all three buttons by the note on the limit, even for tasks already
        // reached.
        row.setShown("lbLimit", isFull);
        row.setShown("btnRefresh", !isFull && hasOthers(task));
        row.setShown("btnGo", isKnown && !isFull && !isReached);
        row.setShown("btnAward", isKnown && !isFull && isReached);
        row.setClaim("btnAward", claimState(isReached, false));
        row.onTap("btnRefresh", [index] { ask::WS_KingRoad_RefreshTask_Req(index); });
        row.onTap("btnAward", [index] {
            passOverSecondTap();
            ask::WS_KingRoad_GetTaskAward_Req(index);
        });
        row.onTap("btnGo", [this, type = task.targetType] {
            // The window is hidden before the link is followed, so it doesn't cover the place the
            // player is sent to.
            wnd.hide();
            qyLinkHelper::execLink(linkOf(type));
        });
    };
    list().fill(week->WeekTaskList, showTask);
    // Shows the week's time at once instead of leaving it stale until the next second.
    onSecond();
}

void KingRoadTaskPage::onSecond() {
    const double left = g_Self->kKingRoadHandler->getKingRoadWeekLeftTime();
    const std::string time = qyUtil::timeLeftText(left);
    setText("lbWeekTime", left > 0 ? getStringTable(WeekLeft) + time : "");
}
