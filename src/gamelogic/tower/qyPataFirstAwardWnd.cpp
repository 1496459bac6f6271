/*
 * Lists the tower's target tasks whose award is still to be taken, lowest param2 first and ten at
 * most. A claim only sends a request. The list is built anew when Event_TargetTask_Award comes,
 * and the next task then moves up into the free row.
 */
#include "gamebase/widget/qyBubble.h"
#include "gamecore/player/task/Events.h"
#include "gamecore/player/task/TargetTasks.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/tower/Openers.h"
#include "protocol/task/Messages.h"
#include "tables/common/ClaimState.h"
#include "tables/task/qyTargetTaskTable.h"

namespace {

constexpr std::size_t kMostRows = 10;
constexpr int kClearLayer = 10833, kNotCleared = 10277;

qyTargetTaskTable::List lowestUnclaimed() {
    auto tasks = g_TargetTaskTable.having(&qyTargetTaskRecord::type, ETargetTaskType::Pata);
    // Taken tasks must go before the cut to ten. Of 25 tasks with the lowest 8 taken, 17 stay and
    // ten are shown; cutting first would leave two.
    std::erase_if(tasks, [](const auto* task) { return isTargetTaskTaken(*task); });
    std::ranges::stable_sort(tasks, {}, &qyTargetTaskRecord::param2);
    // The smaller of the two sizes only ever shortens the list. Growing it to ten would add null
    // tasks, which showTask would then read.
    tasks.resize(std::min(tasks.size(), kMostRows));
    return tasks;
}

void claim(const qyTargetTaskRecord& task) {
    if (!isTargetTaskReached(task)) return g_Bubble.bubbleInfo(kNotCleared);
    ask::WS_TargetTask_Award_Req(task.id);
}

void showTask(Row& row, const qyTargetTaskRecord* task) {
    row.setText("lbLayer", formatText(kClearLayer, task->param2));
    showAwards(row.part("awards"), task->award);
    row.setClaim("btnClaim", claimState(isTargetTaskReached(*task), isTargetTaskTaken(*task)));
    row.onTap("btnClaim", [task] { claim(*task); });
}

/// The awards for clearing the tower's layers for the first time.
class qyPataFirstAwardWnd : public qyBaseWnd {
public:
    qyPataFirstAwardWnd() : qyBaseWnd("tower/tower_first_award") {}
    void refresh() { list().fill(lowestUnclaimed(), showTask); }

private:
    void build() override {
        on(qyGameEvent::Event_TargetTask_Award, [this] { refresh(); });
    }
};

const RegisterWnd<qyPataFirstAwardWnd> registered(showPataFirstAwardWnd);

}  // namespace
