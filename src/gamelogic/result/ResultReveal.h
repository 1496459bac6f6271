#pragma once
#include "gamebase/Ui.h"

/// Brings out the things of a window one after another. Unlike `reveal` it holds no touches back: what
/// stands can be tapped.
class ResultReveal {
public:
    static constexpr double kStep = 0.125;

    /// Keeps its time on that node, and ends what an earlier one had left to do there.
    explicit ResultReveal(Node& clock, double firstMoment = 0.15);
    /// Hides a thing until its moment, `step` before the next one's. One that is hidden already has none.
    void add(Node& thing, double step = kStep, std::function<void()> shown = {});

private:
    Node& clock_;
    double moment_;
};

/// A bar of experience fills up once for each level gained, and then as far as it stands now.
void playExpGain(Progress& bar, int levelsGained, double percent, double lastSeconds = 1);
