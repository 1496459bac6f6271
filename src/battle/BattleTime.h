#pragma once
#include <chrono>
#include <cstdint>

/// Battle time. Frames of 1/30 s, 1/45 s and milliseconds are whole numbers of it, so the order of events
/// never hangs on rounding.
using BattleTime = std::chrono::duration<std::int64_t, std::ratio<1, 9000>>;

/// 7_f is the seventh frame of an animation.
consteval BattleTime operator""_f(unsigned long long frames) {
    return BattleTime{static_cast<std::int64_t>(frames) * 300};
}
consteval BattleTime operator""_s(unsigned long long seconds) {
    return BattleTime{static_cast<std::int64_t>(seconds) * 9000};
}
consteval BattleTime operator""_s(long double seconds) {
    return BattleTime{static_cast<std::int64_t>(seconds * 9000 + 0.5L)};
}

constexpr BattleTime fromSeconds(double seconds) {
    return BattleTime{static_cast<std::int64_t>(seconds * 9000 + (seconds < 0 ? -0.5 : 0.5))};
}
constexpr double toSeconds(BattleTime time) { return static_cast<double>(time.count()) / 9000; }

/// The battle's rules look around once in every tick.
constexpr BattleTime kBattleTick = 1_f;
constexpr BattleTime kNever = BattleTime::max();
