/*
 * Decides which gift tabs are on show and which hold a gift, all from one table with a row for
 * each tab. giftTabs filters the rows, giftTab finds a type's place among those left, and
 * hasGiftIn and countGiftTabs ask the row for gifts. The rows hold functions, not results, so each
 * question gets the handlers' present state.
 */
#include "gamecore/player/gift/GiftTabs.h"

#include "gamecore/player/activity/qyGmActivityHandler.h"
#include "gamecore/player/gift/qyGiftHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/vip/qyVipHandler.h"

namespace {

const qyGiftHandler& gifts() { return *g_Self->kGiftHandler; }

bool always() { return true; }
bool never() { return false; }
bool hasDirectGift() { return g_Self->kGmActivityHandler->getDirectGiftInfo().has_value(); }
bool isSubscriber() { return g_Self->kVipHandler->bSubscribe(); }

// Turns a member function of the gift handler into a plain function without arguments, as the rows
// of kTabs need it.
template <bool (qyGiftHandler::*asked)() const>
bool ask() {
    return (gifts().*asked)();
}

struct Tab {
    EGiftType type;
    bool (*isThere)();
    bool (*hasGift)();
};

using enum EGiftType;
using Gifts = qyGiftHandler;
// The order of the rows is the order of the tabs.
constexpr Tab kTabs[] = {
    {FirstBuy, ask<&Gifts::isNovicePackOpen>, ask<&Gifts::hasNovicePackGift>},
    {GuanYu, ask<&Gifts::isGuanYuOpen>, ask<&Gifts::hasGuanYuGift>},
    {DailyLimit, always, ask<&Gifts::hasSamllGift>},
    {FirstCard, ask<&Gifts::isFirstCardOpen>, ask<&Gifts::hasFirstCardGift>},
    {TwoCard, always, ask<&Gifts::hasCardGift>},
    {PeakCard, always, ask<&Gifts::hasPeakCardNotify>},
    {DailyDirect, always, ask<&Gifts::hasDailyDirectNotify>},
    {CreateDay, ask<&Gifts::getCreateDayVisible>, ask<&Gifts::hasCreateDayGift>},
    {DirectBuy, hasDirectGift, never},
    {VipShop, always, never},
    {PriShop, isSubscriber, never},
    {SigniaCard, ask<&Gifts::isSigniaCardShow>, ask<&Gifts::hasSigniaCardGift>},
};

}  // namespace

std::vector<EGiftType> giftTabs() {
    std::vector<EGiftType> tabs;
    for (const Tab& tab : kTabs) {
        if (tab.isThere()) tabs.push_back(tab.type);
    }
    return tabs;
}

int giftTab(EGiftType type) {
    const std::vector<EGiftType> tabs = giftTabs();
    // Places count from 1 among the visible tabs only: with FirstBuy and GuanYu hidden, DailyLimit
    // is 1. A hidden tab gives 0.
    const auto found = std::ranges::find(tabs, type);
    return found == tabs.end() ? 0 : static_cast<int>(found - tabs.begin()) + 1;
}

// The type must have a row in kTabs, since the found row is used unchecked. Unlike countGiftTabs
// it doesn't ask whether the tab is on show.
bool hasGiftIn(EGiftType type) { return std::ranges::find(kTabs, type, &Tab::type)->hasGift(); }

int countGiftTabs() {
    return static_cast<int>(
        std::ranges::count_if(kTabs, [](const Tab& tab) { return tab.isThere() && tab.hasGift(); }));
}
