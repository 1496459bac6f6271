#pragma once
#include <algorithm>
#include <cmath>

/// How full a bar is: what has begun can be seen, and where nothing is needed it is full.
inline double percentOf(double have, double need) {
    return need > 0 ? std::min(std::ceil(100 * have / need), 100.0) : 100;
}

/// For bars that are never seen full, since what is full has become the next level, or is marked in another
/// way.
constexpr double kNeverQuiteFull = 99;
