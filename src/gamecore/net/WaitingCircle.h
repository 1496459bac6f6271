#pragma once
#include <functional>
#include <map>

/// Seconds after which a request without an answer no longer keeps the player waiting.
extern double NET_TIMEOUT;

/// Covers the screen while requests wait for their answers, however many there are.
class WaitingCircle {
public:
    /// Covers the screen, or frees it.
    std::function<void(bool covered)> show;

    /// Starts a wait and answers its number, never 0.
    int begin();
    /// Ends that wait, if it hasn't given up.
    void end(int wait);
    bool isWaiting(int wait) const { return waits_.contains(wait); }
    bool isShown() const { return !waits_.empty(); }
    /// True when a wait has given up.
    bool update(double dt);

private:
    template <class Change>
    void change(Change&& change);

    std::map<int, double> waits_;  ///< seconds waited so far
    int last_ = 0;
};
