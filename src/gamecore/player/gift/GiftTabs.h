#pragma once
#include <vector>

/// What the gift window sells and hands out, each in a tab of its own.
enum class EGiftType {
    FirstBuy = 1,
    FirstCard,
    TwoCard,
    DailyLimit,
    GuanYu,
    CreateDay,
    DirectBuy,
    VipShop,
    PriShop,
    SigniaCard,
    PeakCard,
    DailyDirect,
};

/// The tabs that there are at present, in their order.
std::vector<EGiftType> giftTabs();
/// The place of one among them, from 1; 0 where it isn't.
int giftTab(EGiftType type);
/// Whether something can be claimed there, or waits to be seen.
bool hasGiftIn(EGiftType type);
/// In how many of them.
int countGiftTabs();
