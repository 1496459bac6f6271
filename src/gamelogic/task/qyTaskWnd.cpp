/*
 * Shows daily and main tasks on two tabs, each with a page of its own. Answers from the server and
 * changes of the player's base info refresh the page. Whether a tab opens depends on the game
 * function behind it, so the locks on the tabs and the check in bopen both go through functionOf.
 */
#include "base/event/qyGameEvent.h"
#include "gamebase/window/qyTabWnd.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/task/Events.h"
#include "gamecore/player/task/qyDailyHandler.h"
#include "gamecore/player/task/qyTaskHandler.h"
#include "gamelogic/city/lockTips.h"
#include "gamelogic/common/showLock.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/task/DailyPage.h"
#include "gamelogic/task/MainPage.h"
#include "gamelogic/task/Openers.h"
#include "tables/task/TaskEnums.h"

namespace {

constexpr int kTabs = 2;

// Tabs count from 1, as in "tab1", and are compared with the number of ETaskType::Daily; any other
// tab falls under the main tasks.
EFuncType functionOf(int tab) {
    return tab == static_cast<int>(ETaskType::Daily) ? EFuncType::DailyTask : EFuncType::MainTask;
}

/// What there is to do: the chores of the day, and the goals that lead through the game.
class qyTaskWnd : public qyTabWnd {
public:
    qyTaskWnd() : qyTabWnd("task/task") {}
    void refresh(ETaskType taskType) { selectTab(taskType); }

private:
    void build() override {
        addPage<DailyPage>(ETaskType::Daily);
        addPage<MainPage>(ETaskType::Success);
        using namespace qyGameEvent;
        on({Event_Daily_Ack, Event_Task_Ack, Event_Update_BaseInfo}, [this] { refreshPage(); });
        redDot("tab1", [] { return g_Self->kDailyHandler->hasFinishDaily(); });
        redDot("tab2", [] { return g_Self->kTaskHandler->hasFinishTask(); });
        for (int tab = 1; tab <= kTabs; ++tab)
            lockWhileClosed(part(fmt::format("tab{}", tab)), functionOf(tab));
        initTab(kTabs);
    }

    /// Only a player who taps is told why not.
    bool bopen(int tab) override {
        // While the window is not yet shown the check is silent, so choosing a tab during opening
        // brings no tip.
        return isShow() ? !qyFunHelper::isLockAndTip(functionOf(tab))
                        : !qyFunHelper::isLockNoTip(functionOf(tab));
    }
};

const RegisterWnd<qyTaskWnd> registered(showTaskWnd);

}  // namespace
