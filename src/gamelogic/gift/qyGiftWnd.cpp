/*
 * A window with a column of tabs, one for each gift type that giftTabs() names when the window is
 * made. The pages register themselves in GiftPages, and makerFor() finds the one for a type.
 * Callers think in types but the tabs are numbered from 1, so placeOf() translates and gives 0 for
 * a type that has no tab. The list of tabs stays fixed for the life of the window; isOutdated()
 * tells when it no longer matches.
 */
#include "base/event/qyGameEvent.h"
#include "base/text/TimeText.h"
#include "gamecore/player/activity/gmActivities.h"
#include "gamecore/player/activity/qyGmActivityHandler.h"
#include "gamecore/player/serverNow.h"
#include "gamecore/player/welfare/Events.h"
#include "gamelogic/common/TabColumnWnd.h"
#include "gamelogic/gift/GiftPage.h"
#include "gamelogic/gift/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/vip/Openers.h"

namespace {

using enum EGiftType;

// Needs an entry for each type that giftTabs() can name, because titleOf() uses at(), which throws
// on a missing key.
const std::map<EGiftType, int> kTitles = {
    {FirstBuy, 11450}, {FirstCard, 11451},  {TwoCard, 11452},   {DailyLimit, 11453},
    {GuanYu, 11454},   {CreateDay, 11455},  {DirectBuy, 11456}, {VipShop, 11457},
    {PriShop, 11599},  {SigniaCard, 10011}, {PeakCard, 27400},  {DailyDirect, 27401},
};

std::string titleOf(EGiftType type) {
    const std::string& title = getStringTable(kTitles.at(type));
    return type == DailyDirect ? title + qyUtil::Get_weekday({}, serverNow()).text() : title;
}

/// Not one that hasn't begun: the server's clock may set the player's back a little.
bool isDirectGiftOver() {
    const Value& gift = currentGmActivity("DirectGift");
    return !gift.isTable() || qyGmActivityHandler::isOver(gift);
}

/// Everything that is sold or given away in packs and cards, as far as it is on offer to the player.
class qyGiftWnd : public TabColumnWnd {
public:
    qyGiftWnd() : TabColumnWnd("gift/gift") { hideAnimDurationFactor = 0.5F; }

    void refresh(int tab) {
        // A place of 0 changes nothing, so refreshPriShop() keeps the current tab when that shop
        // has none.
        if (tab > 0) goToTab(tab);
    }
    void refreshPriShop() { refresh(placeOf(PriShop)); }
    bool hasDirectBuyPage() const { return page(placeOf(DirectBuy)) != nullptr; }

    bool isOutdated() const override { return tabs_ != giftTabs(); }

private:
    void build() override {
        on({qyGameEvent::Event_Activity_Ack, qyGameEvent::Event_Update_Diamond}, [this] { refreshPage(); });
        std::vector<Tab> column;
        for (const EGiftType type : tabs_)
            column.push_back(
                {titleOf(type), [type] { return hasGiftIn(type); }, makerFor(type), type == DirectBuy});
        buildTabs(column);
    }

    std::function<std::unique_ptr<Page>()> makerFor(EGiftType type) {
        const auto& known = GiftPages::all();
        const auto found = std::ranges::find_if(known, [&](const auto* page) { return page->first == type; });
        // A type without a registered page gets an empty function instead of a maker.
        if (found == known.end()) return {};
        return [this, make = (*found)->second] { return make(*this); };
    }

    void onShown() override { goToTab(1); }

    /// The VIP shop is a window of its own.
    bool bopen(int tab) override {
        // If the VIP shop has no tab, placeOf() gives 0, which matches no tab number, and each tab
        // opens as usual.
        if (tab != placeOf(VipShop)) return true;
        showVipBuyWnd();
        hide();
        return false;
    }

    void onSecond() override {
        TabColumnWnd::onSecond();
        // Checked every second, so the window closes while the player looks at it if the direct
        // gift ends.
        if (hasDirectBuyPage() && isDirectGiftOver()) hide();
        // It names the day.
        const int daily = placeOf(DailyDirect);
        if (daily > 0) part<Button>(fmt::format("tab{}", daily)).setTitle(titleOf(DailyDirect));
    }

    // With tabs for FirstBuy, GuanYu and PriShop, PriShop is found at index 2 and gives 3, while
    // DailyLimit isn't found and gives 0.
    int placeOf(EGiftType type) const {
        const auto found = std::ranges::find(tabs_, type);
        return found == tabs_.end() ? 0 : static_cast<int>(found - tabs_.begin()) + 1;
    }

    // Constant, so that the places worked out by placeOf() keep matching the column that build()
    // made from it.
    const std::vector<EGiftType> tabs_ = giftTabs();
};

const RegisterWnd<qyGiftWnd> registered(showGiftWnd, showGiftPriShopWnd, hasDirectBuyPage);

}  // namespace
