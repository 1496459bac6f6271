/*
 * Hosts the three pages of the seven-day activity as tabs, each with its own red dot. Opening the
 * window only sends a request; the page contents are brought up to date when one of the two
 * acknowledgement events arrives and runs showAnswer(). That method also closes the window once
 * the activity has no info any more.
 */
#include "gamecore/player/activity/Events.h"
#include "gamecore/player/activity/qyGmActivityHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/activity/Openers.h"
#include "gamelogic/activity/SevenDaysPages.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/activity/Messages.h"

namespace {

enum class EGmSevenDaysTab { Task = 1, Level, Score };

const qyGmActivityHandler& activities() { return *g_Self->kGmActivityHandler; }

/// Seven days of tasks, the levels that they raise, and what is exchanged beyond the last one.
class qyGmSevenDaysWnd : public qyTabWnd {
public:
    qyGmSevenDaysWnd() : qyTabWnd("activity/seven_days") {}

    void refresh() { ask::WS_ActivityGm_SevenDaysGetData_Req(); }

private:
    void build() override {
        using enum EGmSevenDaysTab;
        // The callback lets the task page send the player over to the Score tab.
        addPage<SevenDaysTaskPage>(Task, [this] { selectTab(Score); });
        addPage<SevenDaysLevelPage>(Level);
        addPage<SevenDaysScorePage>(Score);
        redDot("tab1", [] { return activities().hasTaskGift(); });
        redDot("tab2", [] { return activities().hasLevelGift(); });
        redDot("tab3", [] { return activities().hasScoreExchangeGift(); });
        on({qyGameEvent::Event_GmSevenDays_Ack, qyGameEvent::Event_GmActivity_Ack}, [this] { showAnswer(); });
        initTab(Score);
    }

    void showAnswer() {
        // Tested first, so no page is redrawn for an activity that is gone.
        if (!activities().getSevenDaysInfo()) return hide();
        if (auto* tasks = shownPage<SevenDaysTaskPage>())
            tasks->showDay();
        else
            refreshPage();
    }
};

const RegisterWnd<qyGmSevenDaysWnd> registered(showGmSevenDaysWnd);

}  // namespace
