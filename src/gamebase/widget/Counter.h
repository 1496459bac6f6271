#pragma once
#include "gamebase/Ui.h"

/// A number to choose: typed, or stepped with buttons. Steps of one repeat while held. In layouts:
///
///     <counter name="count" max="99"/>
class Counter : public Node {
public:
    void setRange(int min, int max);
    /// Also what lies outside the range, until the player changes it.
    void setValue(int value);
    /// Always within the range.
    int value() const { return std::clamp(shown_, min_, max_); }
    /// After every change by the player.
    void onChange(std::function<void()> handler) { changed_ = std::move(handler); }

    /// Takes the parts that the layout gave it: "btnMinus", "btnPlus", "btnMinus10", "btnPlus10", "btnMin",
    /// "btnMax", the field "edCount", and what tells how many it may be: "lbMost" and "barCount". Any may be
    /// missing.
    void bindParts();

protected:
    void update(double seconds) override;

private:
    void bindStep(std::string_view button, int step);
    void stepBy(int step);
    void readField();
    void show(int value);

    EditBox* field_ = nullptr;
    Label* most_ = nullptr;
    engine::Progress* bar_ = nullptr;
    int min_ = 1;
    int max_ = 1000;
    int shown_ = 1;
    Control* held_ = nullptr;
    int heldStep_ = 0;
    double untilRepeat_ = 0;
    std::function<void()> changed_;
};
