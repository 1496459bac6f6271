#include "gamelogic/activity/GmPage.h"

#include "base/text/TimeText.h"
#include "gamebase/widget/qyBubble.h"
#include "gamecore/player/activity/ActivityRecords.h"
#include "gamecore/player/qySelfRole.h"

namespace {

enum Text { Taken = 10089, NotNow = 10097, AlwaysOn = 10405, NotReached = 11475 };

std::string dateAndHour(const std::string& moment) {
    return qyUtil::SprintfMMDDCh(moment) + qyUtil::SprintfHHCh(moment);
}

std::string periodOf(const Value& base) {
    const std::string start = base["ActStart"].text(), end = base["ActEnd"].text();
    if (end.find('-') == std::string::npos) return getStringTable(AlwaysOn);
    return dateAndHour(start) + " - " + dateAndHour(end);
}

}  // namespace

GmPage::GmPage(qyBaseWnd& window, const GmTab& tab, std::string_view layoutTemplate,
               const std::string& layout)
    : Page(window, *engine::Layout::load(layout), layoutTemplate), tab_(tab) {}

void GmPage::refresh() {
    const Value now = g_Self->kGmActivityHandler->getActivity(tab_);
    if (!now.isTable()) return;
    tab_.activity = now;
    g_Self->kGmActivityHandler->setOpened(tab_);
    show();
}

void GmPage::showHead(int words) {
    showPeriod();
    setText("lbDesc", getLanguageServer(gmBaseInfo(activity())["Content"], words));
}

void GmPage::showPeriod() { setText("lbTime", periodOf(gmBaseInfo(activity()))); }

void GmPage::showAwardState(Row& row, ClaimState state) {
    row.setShown("btnGet", state == ClaimState::Waiting);
    row.setShown("lbState", state != ClaimState::Waiting);
    row.setText("lbState", getStringTable(state == ClaimState::NotReached ? NotReached : Taken));
}

bool GmPage::isOpenOrTell() const {
    const bool isOpen = qyGmActivityHandler::isRunning(g_Self->kGmActivityHandler->getActivity(tab_));
    if (!isOpen) g_Bubble.bubbleInfo(NotNow);
    return isOpen;
}
