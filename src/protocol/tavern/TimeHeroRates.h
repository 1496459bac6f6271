#pragma once

/// What a draw of a limited-time hero brings: the hero, where there are no fragments, or so many of them.
struct TimeHeroRate {
    int fragments;
    double percent;
};
inline constexpr TimeHeroRate kTimeHeroRates[] = {{0, 0.1},   {2, 19.98}, {3, 19.98},
                                                  {4, 19.98}, {5, 29.97}, {10, 9.99}};
