/*
 * Shows the award for first passing one chapter and lets the player claim it. refresh finds the
 * matching target task and keeps it in task_; the button state is read from that task and drawn
 * again when an award or reconnect event arrives.
 */
#include "base/event/qyGameEvent.h"
#include "gamebase/widget/qyBubble.h"
#include "gamecore/player/task/Events.h"
#include "gamecore/player/task/TargetTasks.h"
#include "gamelogic/campaign/Openers.h"
#include "gamelogic/campaign/chapterLock.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/task/Messages.h"
#include "tables/common/ClaimState.h"
#include "tables/task/qyTargetTaskTable.h"

namespace {

enum Text { PassChapter = 24000, NotPassed };

/// What the player gets for passing a chapter for the first time.
class qyWarforceFirstAwardWnd : public qyBaseWnd {
public:
    qyWarforceFirstAwardWnd() : qyBaseWnd("campaign/first_award") {}

    void refresh(ELevelType levelType, int forceId) {
        const auto tasks = g_TargetTaskTable.having([=](const qyTargetTaskRecord& task) {
            // A task belongs to a chapter if its type has the number of the difficulty and param2
            // is the chapter. The first match is used.
            return task.type == static_cast<ETargetTaskType>(levelType) && task.param2 == forceId;
        });
        // Without a task there is nothing to show, so the window closes and task_ keeps its
        // earlier value.
        if (tasks.empty()) return hide();
        task_ = tasks.front();
        setText("lbChapter", formatText(PassChapter, difficultyName(levelType), forceId));
        showAwards(part("awards"), task_->award);
        showState();
    }

private:
    void build() override {
        onTap("btnClaim", [this] { claim(); });
        on({qyGameEvent::Event_TargetTask_Award, qyGameEvent::Event_Reconnected}, [this] {
            // These events can arrive before the first refresh, while task_ is still null.
            if (task_) showState();
        });
    }

    void showState() {
        setClaim("btnClaim", claimState(isTargetTaskReached(*task_), isTargetTaskTaken(*task_)));
    }

    void claim() const {
        if (!isTargetTaskReached(*task_)) return g_Bubble.bubbleInfo(NotPassed);
        ask::WS_TargetTask_Award_Req(task_->id);
    }

    // Points into the task table and is not owned here.
    const qyTargetTaskRecord* task_ = nullptr;
};

const RegisterWnd<qyWarforceFirstAwardWnd> registered(showWarforceFirstAward);

}  // namespace
