/*
 * Fills the season's main window with its number, the time left, two buttons of its own and a
 * button for each season feature. build wires the taps, the red dots and the three events that
 * lead back to refresh. refresh writes the title and then calls onSecond, which writes only the
 * time left. Both read the season's record anew, so the window keeps no copy that could grow
 * stale.
 */
#include "base/event/qyGameEvent.h"
#include "base/text/TimeText.h"
#include "base/text/texts.h"
#include "gamebase/widget/RedDot.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/season/Events.h"
#include "gamecore/player/season/qySeasonHandler.h"
#include "gamecore/player/serverNow.h"
#include "gamecore/player/told.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/scene/qyLinkHelper.h"
#include "gamelogic/season/Openers.h"
#include "protocol/records/SeasonInfo.h"
#include "protocol/season/Messages.h"

namespace {

/// What a season has in store: its awards and tasks, and ways to what else is worth doing in it.
class qySeasonWnd : public qyBaseWnd {
public:
    qySeasonWnd() : qyBaseWnd("season/season") {}

    void refresh() {
        setText("lbSeason", formatText(texts::SeasonNumber, told(&SeasonInfo::Season)));
        onSecond();
    }

private:
    void build() override {
        // Either condition is enough: with the daily award taken, a big award of 5 still lights
        // the dot.
        redDot("btnGift", [] {
            return told(&SeasonInfo::DailyAwardState) == 0 || told(&SeasonInfo::DailyBigAward) > 0;
        });
        onTap("btnGift", [] { showSeasonGiftWnd(); });
        redDot("btnTasks", [] { return g_Self->kSeasonHandler->hasTaskNotify(); });
        onTap("btnTasks", [] { ask::WS_MonthTask_GetData_Req(true); });
        for (const char* own : {"btnGift", "btnTasks"}) RedDot::on(part(own)).takeTurns("features");
        for (const SeasonFeature& feature : qySeasonHandler::features()) {
            redDot(feature.link, feature.hasNews);
            RedDot::on(part(feature.link)).takeTurns("features");
            // Holds the feature by reference, so the list behind features() has to outlive the
            // window's taps.
            onTap(feature.link, [this, &feature] {
                hide();
                qyLinkHelper::execLink(feature.link);
            });
        }
        on({qyGameEvent::Event_Update_Season, qyGameEvent::Event_NewDay, qyGameEvent::Event_Reconnected},
           [this] { refresh(); });
    }

    void onSecond() override {
        // An end that has passed gives 0 or less, and the label then says that the season is over
        // instead of counting below zero.
        const double left = secondsUntil(told(&SeasonInfo::EndTime));
        setText("lbTimeLeft", left > 0 ? formatText(texts::SeasonEndsIn, qyUtil::timeLeftText(left))
                                       : getStringTable(texts::SeasonIsOver));
    }
};

const RegisterWnd<qySeasonWnd> registered(showSeasonWnd);

}  // namespace
