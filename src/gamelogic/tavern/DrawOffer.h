#pragma once
#include "gamebase/window/qyBaseWnd.h"

/// Another draw from the pool of the last one, as the windows offer it that show what a draw brought. They
/// have the template "again" of tavern/parts.xml.
class DrawOffer {
public:
    /// After a single draw; friends' cards are then spent by tens as long as there are so many, and a button
    /// of its own spends one.
    static DrawOffer afterOne();
    static DrawOffer afterTen() { return DrawOffer(10); }
    /// The buttons and the price of a window that shows what a single draw brought.
    static void bindAfterOne(qyBaseWnd& wnd);

    void show(Parts& wnd) const;
    /// False when the tavern refuses, which then has told why.
    bool accept() const;

private:
    explicit DrawOffer(int draws, bool isAfterOne = false) : draws_(draws), isAfterOne_(isAfterOne) {}

    int draws_;
    bool isAfterOne_;
};
