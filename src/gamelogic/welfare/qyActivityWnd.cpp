/*
 * Builds a column of tabs from the pages registered in WelfareTabs, without those whose activity
 * isn't open. The list is taken once, when the window is made, and isOutdated() compares it with
 * the present one. Tab numbers are positions in that list plus 1. While the chosen page is
 * turning, other tabs are refused and so is closing, except by the back key.
 */
#include "base/text/qyLanguage.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/welfare/Events.h"
#include "gamelogic/common/TabColumnWnd.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/welfare/Openers.h"
#include "gamelogic/welfare/WelfarePage.h"

namespace {

const qyGiftHandler& gifts() { return *g_Self->kGiftHandler; }

/// Of the activities that can be seen at present.
std::vector<const WelfareTab*> openTabs() {
    std::vector<const WelfareTab*> tabs = WelfareTabs::all();
    std::erase_if(tabs, [](const WelfareTab* tab) { return tab->isOpen && !(gifts().*tab->isOpen)(); });
    // Entries are registered from several files, and the language doesn't fix the order in which
    // those are initialised. The sort gives the tabs a steady order, which isOutdated() also
    // needs, as it compares the lists place by place.
    std::ranges::sort(tabs, {}, &WelfareTab::activity);
    return tabs;
}

/// The game's standing activities, a tab each.
class qyActivityWnd : public TabColumnWnd {
public:
    qyActivityWnd() : TabColumnWnd("welfare/activity") {}

    void refresh(EActivityType activity) {
        const auto wanted = std::ranges::find(tabs_, activity, &WelfareTab::activity);
        // An activity without an open tab leaves the present tab chosen.
        if (wanted != tabs_.end()) goToTab(static_cast<int>(wanted - tabs_.begin()) + 1);
    }

    bool isOutdated() const override { return tabs_ != openTabs(); }

    void requestClose(CloseReason reason) override {
        if (reason == CloseReason::BackKey || !isTurning()) TabColumnWnd::requestClose(reason);
    }

private:
    void build() override {
        std::vector<Tab> tabs;
        for (const WelfareTab* tab : tabs_) {
            tabs.push_back({getStringTable(tab->title), [tab] { return (gifts().*tab->hasGift)(); },
                            [this, tab] { return tab->makePage(*this); }});
        }
        buildTabs(tabs);
        on(qyGameEvent::Event_Activity_Ack, [this] { refreshPage(); });
    }

    void onShown() override { goToTab(1); }
    bool bopen(int /*tab*/) override { return !isTurning(); }

    void doSelectTab() override {
        const bool bringsItsOwn =
            tabs_[static_cast<std::size_t>(currTab() - 1)]->activity == EActivityType::LoginDiamond;
        setShown("panel", !bringsItsOwn);
        if (auto* chosen = shownPage<WelfarePage>()) chosen->onChosen();
    }

    bool isTurning() const {
        const auto* chosen = shownPage<WelfarePage>();
        return chosen && chosen->isTurning();
    }

    const std::vector<const WelfareTab*> tabs_ = openTabs();
};

const RegisterWnd<qyActivityWnd> registered(showActivityWnd);

}  // namespace
