#pragma once
#include "gamebase/window/qyTabWnd.h"

// The pages of the VIP window, each refreshed whenever the player has bought or claimed something.

/// Diamonds and cards for money.
class VipBuyPage : public Page {
public:
    explicit VipBuyPage(qyBaseWnd& window) : Page(window, "buy") {}
    void refresh() override;
};

/// What each VIP level grants, and its gift.
class VipPrivilegePage : public Page {
public:
    explicit VipPrivilegePage(qyBaseWnd& window) : Page(window, "privileges") {}
    void refresh() override;
    /// Turns to the first level whose gift is on offer, else to the player's own.
    void turnToOffer();

private:
    void showLevel(int level);
    void showGift(int level);

    int level_ = 1;
};

/// The awards that VIP levels bring every day.
class VipDailyAwardPage : public Page {
public:
    explicit VipDailyAwardPage(qyBaseWnd& window) : Page(window, "daily") {}
    void refresh() override;
};
