#include "base/event/qyGameEvent.h"
#include "base/text/TimeText.h"
#include "gamecore/GameData.h"
#include "gamecore/net/qyWsMsgHandler.h"
#include "gamecore/player/activity/ActivityRecords.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/season/qySeasonHandler.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/scene/qyLinkHelper.h"
#include "gamelogic/season/Openers.h"

namespace {

enum Text { TimeLeft = 10592, IsOver = 10593, SeasonNumber = 11717 };

const Value& season() { return g_GameData["SeasonInfo"]; }

/// What a season has in store: its awards and tasks, and ways to what else is worth doing in it.
class qySeasonWnd : public qyBaseWnd {
public:
    qySeasonWnd() : qyBaseWnd("season/season") {}

    void refresh() {
        setText("lbSeason", formatText(SeasonNumber, season()["Season"].integer()));
        onSecond();
    }

private:
    void build() override {
        redDot("btnGift", [] {
            return equals(season()["DailyAwardState"], 0) || season()["DailyBigAward"].integer() > 0;
        });
        onTap("btnGift", [] { showSeasonGiftWnd(); });
        redDot("btnTasks", [] { return g_Self->kSeasonHandler->hasTaskNotify(); });
        onTap("btnTasks", [] { g_WsMsgHandler->WS_MonthTask_GetData_Req(true); });
        for (const SeasonFeature& feature : qySeasonHandler::features()) {
            redDot(feature.link, feature.hasNews);
            onTap(feature.link, [this, &feature] {
                hide();
                qyLinkHelper::execLink(feature.link);
            });
        }
        on({qyGameEvent::Event_Update_Season, qyGameEvent::Event_NewDay, qyGameEvent::Event_Reconnected},
           [this] { refresh(); });
    }

    void onSecond() override {
        const double left = secondsUntil(season()["EndTime"]);
        setText("lbTimeLeft",
                left > 0 ? formatText(TimeLeft, qyUtil::timeLeftText(left)) : getStringTable(IsOver));
    }
};

const RegisterWnd<qySeasonWnd> registered(showSeasonWnd);

}  // namespace
