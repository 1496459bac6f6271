#pragma once
#include "gamebase/window/Parts.h"
#include "tables/common/Award.h"

/// What the signia card brings as it is bought, and on each of its days.
struct SigniaGains {
    std::vector<Award> atOnce, daily;

    /// In diamonds, for so many days.
    double worthFor(int days) const;
};
/// As the server tells them now: the daily ones grow with the VIP level.
SigniaGains signiaGains();
/// Fills the template "gains" of gift/signia_card.
void showSigniaGains(Parts& parts, const SigniaGains& gains);
