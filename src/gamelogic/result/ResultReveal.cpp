/*
 * Brings out a window's things one by one on a single clock node, and plays an experience bar.
 */
#include "gamelogic/result/ResultReveal.h"

using namespace engine;

ResultReveal::ResultReveal(Node& clock, double firstMoment) : clock_(clock), moment_(firstMoment) {
    clock.stopActions();
}

void ResultReveal::add(Node& thing, double step, std::function<void()> shown) {
    // By default two things appear at 0.15 and 0.275; a hidden one between them shifts nothing.
    if (!thing.isVisible()) return;
    thing.setVisible(false);
    clock_.run(sequence(wait(moment_), call([&thing, shown = std::move(shown)] {
                            thing.setVisible(true);
                            if (shown) shown();
                        })));
    moment_ += step;
}

void playExpGain(Progress& bar, int levelsGained, double percent, double lastSeconds) {
    Steps fills;
    // Two levels and 40 percent fill the bar twice, then up to 40.
    for (int level = 0; level < levelsGained; ++level) fills.push_back(bar.change(1, 0, 100));
    fills.push_back(bar.change(lastSeconds, 0, percent));
    bar.stopActions();
    bar.setPercent(0);
    bar.run(sequence(std::move(fills)));
}
