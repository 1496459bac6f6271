/*
 * Feeds the award track of the seven days' levels. refresh() keeps a copy of the event, from which
 * read() builds the track and claim() takes the activity's id. The header with level and
 * experience is a free function, as the task page draws it too.
 */
#include "base/text/AmountText.h"
#include "gamecore/player/activity/qyGmActivityHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/activity/Openers.h"
#include "gamelogic/activity/SevenDaysPages.h"
#include "gamelogic/common/barPercent.h"
#include "protocol/activity/Messages.h"
#include "tables/activity/ActivitySettings.h"

void showSevenDaysLevel(Parts& page, const SevenDays& event) {
    const int exp = event.Exp, needed = m_kSevenDaysBaseTable.levelExp;
    page.setText("lbEventLevel", levelText(event.Level));
    // The cap holds even when exp has reached or passed what the level needs.
    page.part<Progress>("barExp").setPercent(std::min(percentOf(exp, needed), kNeverQuiteFull));
    page.setText("lbEventExp", fmt::format("{}/{}", exp, needed));
}

void SevenDaysLevelPage::refresh() {
    event_ = g_Self->kGmActivityHandler->getSevenDaysInfo();
    if (event_) showSevenDaysLevel(*this, *event_);
    // Comes after event_ is renewed, since read() builds the track from it.
    AwardTrackPage::refresh();
}

std::optional<AwardTrack> SevenDaysLevelPage::read() const {
    if (!event_) return std::nullopt;
    AwardTrack track{.reached = event_->Level,
                     .takenByAll = event_->LowAwardLevel,
                     .takenByBuyers = event_->HighAwardLevel,
                     .isBought = event_->isBought()};
    for (const qySevenDaysLevelRecord& level : g_SevenDaysLevelTable.records())
        track.levels.push_back({level.level, level.awardLow, level.highWith(event_->HeroId)});
    return track;
}

void SevenDaysLevelPage::claim(int level) const {
    // Without an event there is no id to claim with.
    if (event_) ask::WS_ActivityGm_SevenDaysLevelAward_Req(event_->ActId, level);
}

void SevenDaysLevelPage::sell() const { showGmSevenDaysActiveWnd(); }
