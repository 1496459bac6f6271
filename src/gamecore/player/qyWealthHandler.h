#pragma once
#include "tables/common/Award.h"

class Value;

/// What the player owns of currencies, and of everything else that can be paid or counted.
class qyWealthHandler {
public:
    /// Takes over a wealth record whole; anything else changes nothing.
    void updateWealth(const Value& wealth);

    /// Whether the player can pay that much. False for what is no currency and for one that the server
    /// doesn't know.
    bool hasEnoughMoney(ECommonAwardType type, double amount) const;
    /// The amount of a currency, or the count of one of the money panel's materials.
    double getWealthMoneyByType(EMoneyPanelResType type) const;

    /// The same for any kind of award: of an item the count in the bag.
    double getOwnedCount(const Award& award) const;
    bool canPay(const Award& price) const { return getOwnedCount(price) >= price.awardCount; }
    bool canPay(const std::vector<Award>& prices) const;
};
