#include "gamelogic/activity/GmPage.h"

#include "base/text/TimeText.h"
#include "gamebase/widget/qyBubble.h"
#include "gamecore/player/activity/ActivityRecords.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/serverNow.h"

namespace {

enum Text { NotNow = 10097, AlwaysOn = 10405, Left = 10821 };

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

void GmPage::showPeriod() {
    const Value& base = gmBaseInfo(activity());
    setText("lbTime", periodOf(base));
    const double left = secondsUntil(base["ActEndTm"]);
    if (hasPart("lbLeft"))
        setText("lbLeft", left > 0 ? getStringTable(Left) + qyUtil::timeLeftText(left) : "");
}

bool GmPage::isOpenOrTell() const {
    const bool isOpen = qyGmActivityHandler::isRunning(g_Self->kGmActivityHandler->getActivity(tab_));
    if (!isOpen) g_Bubble.bubbleInfo(NotNow);
    return isOpen;
}
