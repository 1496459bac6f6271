#pragma once
#include "testbed/Traveller.h"

class qyBaseWnd;

/// Somebody who knows nothing of the game: taps where the finger points, lets everybody talk, closes what is
/// in the way, and otherwise does what the tasks ask for.
class Pupil {
public:
    explicit Pupil(Traveller& player) : player_(player) {}

    /// Throws `Lost` when it takes longer than that many seconds.
    void playUntil(std::string_view what, const std::function<bool()>& holds, double seconds);

private:
    void act();
    bool followFinger();
    void chooseTask();
    void deal(qyBaseWnd& wnd);
    void placeHeroes(const qyBaseWnd& lineUp);
    void fight(const qyBaseWnd& battle);
    void claimAward(const qyBaseWnd& tasks);
    /// Taps the first of these that the player sees.
    bool tapOneOf(const qyBaseWnd& wnd, std::initializer_list<std::string_view> controls);

    Traveller& player_;
    bool isOnTheWayHome_ = false;
    int waits_ = 0;
};
