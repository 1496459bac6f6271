/*
 * Keeps a page in step with its activity. refresh() looks the activity up, stores it with its base
 * info, has read() turn it into the record, and only then calls show(), which can therefore rely
 * on all of them being of the same moment. notNow() looks the activity up again instead of using
 * the stored one.
 */
#include "gamelogic/activity/GmPage.h"

#include "gamebase/widget/Obstacle.h"
#include "gamebase/widget/serverWords.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/activity/gmTime.h"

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

const GmPageKind* findGmPage(std::string_view kind) {
    const auto& known = GmPages::all();
    const auto page = std::ranges::find(known, kind, &GmPageKind::kind);
    return page == known.end() ? nullptr : *page;
}

// Only for kinds that are registered, since the page found isn't tested for null.
void GmPage::showHead() { showHead(findGmPage(tab_.kind)->words); }

void GmPage::showHead(int words) {
    showPeriod();
    setText("lbDesc", wordsOf(info_.Content, words));
}

void GmPage::showPeriod() {
    // From here on onSecond() repaints the period too, so that the time left runs down.
    tellsPeriod_ = true;
    const std::string period = gmPeriodText(info_), left = gmTimeText(info_, texts::Left);
    setText("lbTime", period);
    if (hasPart("lbLeft")) setText("lbLeft", left == period ? "" : left);
}

std::string GmPage::notNow() const { return gmObstacle(g_Self->kGmActivityHandler->getActivity(tab_)); }

void GmPage::onTapWhileOn(std::string_view button, std::function<void()> act) {
    onTapUnless(part<Button>(button), [this] { return notNow(); }, std::move(act));
}
