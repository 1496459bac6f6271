#include "gamelogic/activity/GmPage.h"

#include "base/text/TimeText.h"
#include "base/text/texts.h"
#include "gamebase/widget/qyBubble.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/serverNow.h"

namespace {

enum Text { AlwaysOn = 10405 };

std::string dateAndHour(const std::string& moment) {
    return qyUtil::SprintfMMDDCh(moment) + qyUtil::SprintfHHCh(moment);
}

std::string periodOf(const GmBaseInfo& info) {
    if (info.ActEnd.find('-') == std::string::npos) return getStringTable(AlwaysOn);
    return dateAndHour(info.ActStart) + " - " + dateAndHour(info.ActEnd);
}

}  // namespace

GmPage::GmPage(qyBaseWnd& window, const GmTab& tab, std::string_view layoutTemplate,
               const std::string& layout)
    : Page(window, *engine::Layout::load(layout), layoutTemplate), tab_(tab) {}

void GmPage::refresh() {
    const Value now = g_Self->kGmActivityHandler->getActivity(tab_);
    if (!now.isTable()) return;
    tab_.activity = now;
    info_ = gmBaseInfo(now);
    read(now);
    g_Self->kGmActivityHandler->setOpened(tab_);
    show();
}

void GmPage::showHead(int words) {
    showPeriod();
    setText("lbDesc", getLanguageServer(info_.Content, words));
}

void GmPage::showPeriod() {
    tellsPeriod_ = true;
    setText("lbTime", periodOf(info_));
    const double left = secondsUntil(info_.ActEndTm);
    if (hasPart("lbLeft"))
        setText("lbLeft", left > 0 ? getStringTable(texts::Left) + qyUtil::timeLeftText(left) : "");
}

bool GmPage::isOpenOrTell() const {
    const bool isOpen = qyGmActivityHandler::isRunning(g_Self->kGmActivityHandler->getActivity(tab_));
    if (!isOpen) g_Bubble.bubbleInfo(texts::NotAtThisHour);
    return isOpen;
}
