/*
 * Shows the tasks of the month and the awards that their points unlock. Taps send requests; the
 * window changes nothing itself, but redraws everything from the stored data when
 * Event_Season_TaskAck arrives.
 */
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/season/Events.h"
#include "gamecore/player/season/qySeasonHandler.h"
#include "gamecore/player/serverNow.h"
#include "gamecore/player/told.h"
#include "gamecore/player/waitingAwards.h"
#include "gamelogic/common/firstAward.h"
#include "gamelogic/common/showIconClaim.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/scene/qyLinkHelper.h"
#include "gamelogic/season/Openers.h"
#include "gamelogic/task/TaskRow.h"
#include "protocol/Calendar.h"
#include "protocol/records/Tasks.h"
#include "protocol/season/Messages.h"
#include "tables/season/qyMonthTaskAwardTable.h"
#include "tables/season/qyMonthTaskTable.h"

namespace {

// Goes by the server's clock and calendar, so a wrong clock on the device can't pick another
// month's awards.
int monthNumber() { return serverCalendar().monthOf(static_cast<std::int64_t>(serverNow())).number; }

void showTask(Row& row, const MonthTask::Task& entry) {
    const qyMonthTaskRecord& task = g_MonthTaskTable.getOrEmpty(entry.TaskId);
    row.setPicture("spIcon", task.icon);
    row.setText("lbDesc", task.desc.text);
    row.setText("lbScore", fmt::format("+{}", task.score));
    row.setText("lbCount", fmt::format("{}/{}", entry.Count, task.param1));
    // Both actions refer to the table's record instead of copying it, so the record must outlive
    // the row.
    showTaskButtons(
        row, entry.State, [&task] { ask::WS_MonthTask_TaskAward_Req(task.taskid); }, task.linkUrl,
        [&task] { qyLinkHelper::execLink(task.linkUrl); });
}

/// The tasks of the month, and what their points bring.
class qySeasonTaskWnd : public qyBaseWnd {
public:
    qySeasonTaskWnd() : qyBaseWnd("season/tasks") {}

    void refresh() {
        setNumber("lbTotal", told(&MonthTask::Score));
        int number = 0;
        // Counting starts at 1 to match the layout's parts "step.1", "step.2" and so on; each
        // record of the table needs its part there.
        for (const qyMonthTaskAwardRecord& step : g_MonthTaskAwardTable.records()) showStep(++number, step);
        list().fill(waitingFirst(told(&MonthTask::TaskList)), showTask);
    }

private:
    void build() override {
        on(qyGameEvent::Event_Season_TaskAck, [this] { refresh(); });
    }

    void showStep(int number, const qyMonthTaskAwardRecord& step) {
        Parts place(part(fmt::format("step.{}", number)));
        // The score needed also serves as the key of the step: it is compared with the player's
        // points, looked up among the awards already taken, and sent with the claim. With 50
        // needed, 50 points are enough.
        const ClaimState state = claimState(told(&MonthTask::Score) >= step.score,
                                            g_Self->kSeasonHandler->isTaskTargetGetted(step.score));
        place.setNumber("lbNeeded", step.score);
        auto& icon = place.part<qyItem>("icon");
        const std::vector<Award>& awards = step.awardIn(monthNumber());
        icon.refreshAward(firstAward(awards), {.name = false});
        showClaim(icon, state);
        // The empty function matters on a redraw: it replaces the action set while the award was
        // waiting, so that a tap no longer sends the claim.
        icon.onTap(state == ClaimState::Waiting
                       ? [score = step.score] { ask::WS_MonthTask_ScoreAward_Req(score); }
                       : std::function<void()>());
    }
};

const RegisterWnd<qySeasonTaskWnd> registered(showSeasonTaskWnd);

}  // namespace
