#pragma once
#include "gamebase/window/qyBaseWnd.h"

/// A notice in the place of messages: its "band" drops in, counts the digits "dgNumber" on to another number,
/// and flies off.
class CountingBand : public qyBaseWnd {
public:
    using qyBaseWnd::qyBaseWnd;

protected:
    /// Up or down. Where there is nothing to count it hides at once.
    void count(double from, double to);
    /// Where it stands, also between two countings.
    double shown() const { return shown_; }
    /// How a number on the way reads: to the last digit, or most changes wouldn't be seen.
    virtual std::string numberOnTheWay(double number) const { return fmt::format("{:.0f}", number); }

private:
    struct Leg;
    void build() override;
    void onFrame(double seconds) override;
    void show(double number);
    void appear();
    void move(std::span<const Leg> legs, double delay, std::function<void()> then);

    double shown_ = 0;
    double target_ = 0;
    double step_ = 1;
    bool isCounting_ = false;
    bool hasSuccess_ = false;
};
