/*
 * Shows the player's heroes in tabs by where they stand and sub-tabs by country. Every choice ends
 * in fillList, which filters the tab's heroes into heroes_ and draws them in one of two lists; the
 * detail window later receives that same selection. Game events merely set isStale_, and the next
 * frame refills the list and renews the marks. Which heroes are new is kept in the hero handler's
 * isNewHero, and a press on a card takes its hero out.
 */
#include "gamebase/widget/RedDot.h"
#include "gamebase/widget/qyUIEffect.h"
#include "gamebase/window/qyTabWnd.h"
#include "gamecore/player/bag/Events.h"
#include "gamecore/player/formation/Events.h"
#include "gamecore/player/hero/Events.h"
#include "gamecore/player/hero/qyHeroHandler.h"
#include "gamecore/player/hero/qyHeroHelper.h"
#include "gamecore/player/hero/qyHeroSoulHallHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/role/qySetHandler.h"
#include "gamecore/player/told.h"
#include "gamelogic/hero/HeroCards.h"
#include "gamelogic/hero/Openers.h"
#include "gamelogic/hero/OwnedHero.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/records/HeroAtlas.h"

namespace {

using enum EHeroTabType;

/// The sub-tabs after the first are the countries, in their order.
constexpr int kAllCountries = 1, kSubTabs = 5;

bool passesFilters(int templateId, int subTab) {
    const qyHeroRecord* record = g_HeroTable.getRecord(templateId);
    // Sub-tab 1 passes every country; any other stands for the country one below it, so sub-tab 3
    // keeps country 2. The tag tests apply in all sub-tabs, and an id without a record is dropped.
    return record && (subTab == kAllCountries || static_cast<int>(record->country) == subTab - 1) &&
           qyHeroHelper::inHeroTag1List(record->buff.number(1)) &&
           qyHeroHelper::inHeroTag2List(record->buff.number(2)) &&
           qyHeroHelper::inHeroTag3List(record->buff.number(3));
}

std::vector<int> getHeroList(EHeroTabType tab, int subTab) {
    std::vector<int> heroes = heroesOf(tab);
    std::erase_if(heroes, [subTab](int id) { return !passesFilters(id, subTab); });
    return heroes;
}

bool isHaveNewHero(EHeroTabType tab) {
    const std::set<int>& fresh = g_Self->kHeroHandler->isNewHero;
    // The sub-tab is ignored here, but the tag filters still count: a new hero they hide does not
    // mark its tab. Testing for an empty set first spares building the list.
    return !fresh.empty() &&
           std::ranges::any_of(getHeroList(tab, kAllCountries), [&](int id) { return fresh.contains(id); });
}

/// The player's roster, by where the heroes stand.
class qyHeroListWnd : public qyTabWnd {
public:
    qyHeroListWnd() : qyTabWnd("hero/hero_list") {}

    void refresh() { onUpdateNotify(); }

private:
    void build() override {
        for (int subTab = 1; subTab <= kSubTabs; ++subTab)
            onTap(fmt::format("subTab{}", subTab), [this, subTab] { onSubBtn(subTab); });
        for (const auto* tab : {"tab1.new", "tab2.new", "tab3.new"})
            qyUIEffect::createNotifyTagScaleAction(part(tab));
        onTap("btnPreView", [this] { giveWayTo(showHeroHandbookWnd()); });
        onTap("btnTag", [] { showHeroTagWnd(); });
        onTap("btnHeroAtlas", [this] { giveWayTo(showHeroAtlasWnd()); });
        setShown("btnHeroAtlas", isTold<ActivePortraits>());

        // One answer sends several of these, mostly while another window stands in front.
        using namespace qyGameEvent;
        on({Event_Update_Hero, Event_Update_FragHero, Event_Update_Formation, Event_Update_BagItem,
            Event_Update_BagEquip, Event_Update_HeroTag},
           [this] { isStale_ = true; });
        // UnObtain, whose button is "tab4", doubles as the number of tabs, so it has to stay the
        // last of them.
        initTab(UnObtain);
    }

    void onShown() override {
        // Tags and sub-tab are reset before the tab is selected, because the selection fills the
        // list by them.
        g_Self->kSetHandler->clearHeroTagSelect();
        currSubTab_ = kAllCountries;
        selectTab(Battle);
    }

    void onFrame(double) override {
        // However many events arrived since the last frame, the list is filled once; fillList
        // clears the flag.
        if (!isStale_) return;
        fillList();
        onUpdateNotify();
    }

    // The sub-tab is carried over, so the chosen country stays when the player changes tabs.
    void doSelectTab() override { onSubBtn(currSubTab_); }

    void onSubBtn(int chosen) {
        currSubTab_ = chosen;
        for (int subTab = 1; subTab <= kSubTabs; ++subTab)
            part<Button>(fmt::format("subTab{}", subTab)).setSelected(subTab == chosen);
        fillList();
        // Both lists go to the top, whichever of them is showing.
        for (const char* cards : {"list", "fragList"}) list(cards).scrollTo(0);
    }

    void fillList() {
        isStale_ = false;
        const auto tab = currTab<EHeroTabType>();
        heroes_ = getHeroList(tab, currSubTab_);
        RowList& cards = list(tab == UnObtain ? "fragList" : "list");
        showAlone(cards);
        // The tab is captured by value, so a cell is drawn by the tab the list was filled for.
        cards.fill(heroes_, [this, tab](Row& cell, int id) { showCard(cell, id, tab); });
        setShown("spriteEmpty", heroes_.empty());
    }

    void showCard(Row& cell, int id, EHeroTabType tab) {
        // Cards of heroes not yet obtained end here and get none of the touch handlers below.
        if (tab == UnObtain) return refreshHeroFragCard(cell, id);
        refreshHeroCard(cell, id, tab);
        auto& touch = cell.part<Control>("btnTouch");
        // The press already clears the new mark, and the tap that may follow opens the details
        // along with the whole filtered list.
        touch.on(ControlEvent::Down, [this, &cell, id] { noticeHero(cell, id); });
        touch.onTap([this, id, tab] { giveWayTo(showHeroDetailWnd(id, heroes_, tab)); });
    }

    void noticeHero(Row& cell, int id) {
        // erase returns how many ids it removed; 0 means the hero was not new, and nothing needs
        // redrawing.
        if (!g_Self->kHeroHandler->isNewHero.erase(id)) return;
        refreshHeroCard(cell, id, currTab<EHeroTabType>());
        onUpdateNotify();
    }

    void onUpdateNotify() {
        const qyHeroHandler& heroes = *g_Self->kHeroHandler;
        // Fighters first.
        const bool canFightersGrow = heroes.getBattleHeroNotify();
        mark(Battle, canFightersGrow);
        // The entourage is marked for growth only while no fighter can grow, and unused heroes not
        // at all, though each of these tabs can still show that a hero is new.
        mark(Entourage, !canFightersGrow && heroes.getEntourageHeroNotify());
        mark(UnUse, false);
        RedDot::on(part("tab4")).setWanted(heroes.getUnObtainHeroNotify());
        RedDot::on(part("btnHeroAtlas")).setWanted(g_Self->kHeroSoulHallHandler->hasHeroAtlasRed());
    }

    void mark(EHeroTabType tab, bool canGrow) {
        const std::string button = fmt::format("tab{}", static_cast<int>(tab));
        // New heroes outrank growth: with one in the tab its "new" sign shows and the growth dot
        // stays off.
        const bool hasNew = isHaveNewHero(tab);
        setShown(button + ".new", hasNew);
        // In the chosen tab a card bears it.
        RedDot::on(part(button)).setGrowth(canGrow && !hasNew && tab != currTab<EHeroTabType>());
    }

    std::vector<int> heroes_;
    int currSubTab_ = kAllCountries;
    bool isStale_ = false;
};

const RegisterWnd<qyHeroListWnd> registered(showHeroListWnd, selectHeroListTab);

}  // namespace
