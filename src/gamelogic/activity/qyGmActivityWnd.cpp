/*
 * Shows the operators' activities in a column of tabs. The window takes the list of tabs once,
 * when it is made, and build() turns each into a title, a gift mark and a maker for its page.
 * Opening it asks the server for fresh data; when news comes in, the present page is refreshed
 * while the tabs stay. isOutdated() compares the kept list with the handler's.
 */
#include "base/event/qyGameEvent.h"
#include "base/text/qyLanguage.h"
#include "engine/Stage.h"
#include "gamebase/widget/serverWords.h"
#include "gamecore/player/activity/Events.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/activity/GmPage.h"
#include "gamelogic/activity/Openers.h"
#include "gamelogic/common/TabColumnWnd.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/activity/Messages.h"
#include "protocol/records/DoubleDrop.h"

namespace {

int ownTitleOf(const GmTab& tab) {
    const GmPageKind* page = findGmPage(tab.kind);
    if (!page) return 0;
    // A double drop has a title for each Type, counted from the page's own: Type 2 takes the text
    // two numbers further on. Those texts must therefore stand in a row.
    return tab.kind == DoubleDrop::kToldAs
               ? page->title + static_cast<int>(readAs<DoubleDrop>(tab.activity).Type)
               : page->title;
}

std::string titleOf(const GmTab& tab) {
    const int own = ownTitleOf(tab);
    const std::string sent = headingOf(gmBaseInfo(tab.activity).Title, own);
    // An own title of 0 means that no page is known for the tab, so there is no text to fall back
    // on.
    return sent.empty() && own ? getStringTable(own) : sent;
}

std::function<std::unique_ptr<Page>()> pageFor(qyBaseWnd& window, const GmTab& tab) {
    const GmPageKind* page = findGmPage(tab.kind);
    // The tab still appears, but with an empty function for a maker.
    if (!page) return nullptr;
    // The tab is copied because the page may be made later; the window is the one that holds the
    // page and can be a reference.
    return [&window, tab, make = page->make] { return make(window, tab); };
}

/// The operators' activities that can be seen at present, a tab each.
class qyGmActivityWnd : public TabColumnWnd {
public:
    qyGmActivityWnd() : TabColumnWnd("activity/gm_activity") {}

    void refresh(int tab) {
        ask::WS_ActivityGm_GetData_Req();
        if (tab > 0) goToTab(tab);
    }

    bool isOutdated() const override { return tabs_ != g_Self->kGmActivityHandler->getTabs(); }

private:
    void build() override {
        std::vector<Tab> tabs;
        for (const GmTab& tab : tabs_) {
            const auto hasGift = [tab] { return g_Self->kGmActivityHandler->hasTabGift(tab); };
            const auto urgency = [tab] {
                const auto left = g_Self->kGmActivityHandler->tabGiftEndsIn(tab);
                return left ? Urgency::endingIn(*left) : Urgency{Urgency::OnlyNews};
            };
            tabs.push_back({.title = titleOf(tab),
                            .hasGift = hasGift,
                            .makePage = pageFor(*this, tab),
                            .urgency = urgency});
        }
        buildTabs(tabs);
        setShown("lbEmpty", tabs_.empty());
        on({qyGameEvent::Event_GmActivity_Ack, qyGameEvent::Event_Update_Diamond}, [this] {
            refreshPage();
            // Only an empty window opens anew. One with tabs keeps them even if the list has
            // changed, so the player isn't thrown off the page.
            if (tabs_.empty() && isOutdated()) openAnew();
        });
    }

    /// The first activities have been told while it was open.
    static void openAnew() {
        // This is reached from the window's own event handler, so the reopening waits until the
        // frame is done. The player may have closed the window by then, hence isShown().
        engine::Stage::instance().afterFrame([] {
            if (showGmActivityWnd.isShown()) showGmActivityWnd();
        });
    }

    // Const, so that build() and isOutdated() speak of the same list.
    const std::vector<GmTab> tabs_ = g_Self->kGmActivityHandler->getTabs();
};

const RegisterWnd<qyGmActivityWnd> registered(showGmActivityWnd);

}  // namespace
