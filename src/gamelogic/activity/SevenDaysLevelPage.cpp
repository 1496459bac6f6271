#include "base/text/AmountText.h"
#include "gamecore/net/qyWsMsgHandler.h"
#include "gamecore/player/activity/qyGmActivityHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/activity/Openers.h"
#include "gamelogic/activity/SevenDaysPages.h"
#include "gamelogic/common/barPercent.h"
#include "tables/activity/ActivitySettings.h"
#include "tables/activity/qySevenDaysLevelTable.h"

namespace {

const Value& event() { return g_Self->kGmActivityHandler->getSevenDaysInfo(); }

}  // namespace

void showSevenDaysLevel(Parts& page) {
    const double exp = event()["Exp"].number(), needed = m_kSevenDaysBaseTable["levelExp"].number(1);
    page.setText("lbEventLevel", levelText(event()["Level"].integer()));
    page.part<Progress>("barExp").setPercent(std::min(percentOf(exp, needed), kNeverQuiteFull));
    page.setText("lbEventExp", fmt::format("{}/{}", exp, needed));
}

void SevenDaysLevelPage::refresh() {
    if (event().isTable()) showSevenDaysLevel(*this);
    AwardTrackPage::refresh();
}

std::optional<AwardTrack> SevenDaysLevelPage::read() const {
    if (!event().isTable()) return std::nullopt;
    AwardTrack track{.reached = event()["Level"].integer(),
                     .takenByAll = event()["LowAwardLevel"].integer(),
                     .takenByBuyers = event()["HighAwardLevel"].integer(),
                     .isBought = event()["ActiveState"].integer() == 1};
    for (const qySevenDaysLevelRecord& level : g_SevenDaysLevelTable.records())
        track.levels.push_back({level.level, level.awardLow, level.highWith(event()["HeroId"].integer())});
    return track;
}

void SevenDaysLevelPage::claim(int level) const {
    if (event().isTable()) g_WsMsgHandler->WS_ActivityGm_SevenDaysLevelAward_Req(event()["ActId"], level);
}

void SevenDaysLevelPage::sell() const { showGmSevenDaysActiveWnd(); }
