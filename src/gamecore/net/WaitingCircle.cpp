/*
 * Counts the seconds of each wait and calls `show` only when the screen changes between covered
 * and free.
 */
#include "gamecore/net/WaitingCircle.h"

double NET_TIMEOUT = 8;

template <class Change>
void WaitingCircle::change(Change&& change) {
    const bool wasShown = isShown();
    change();
    if (isShown() != wasShown && show) show(isShown());
}

int WaitingCircle::begin() {
    change([&] { waits_[++last_] = 0; });
    return last_;
}

// A number that has already given up, or 0, changes nothing.
void WaitingCircle::end(int wait) {
    change([&] { waits_.erase(wait); });
}

bool WaitingCircle::update(double dt) {
    bool hasGivenUp = false;
    change([&] {
        for (auto& [wait, seconds] : waits_) seconds += dt;
        // Several may give up at once; the others keep the screen covered.
        hasGivenUp = std::erase_if(waits_, [](const auto& entry) { return entry.second >= NET_TIMEOUT; });
    });
    return hasGivenUp;
}
