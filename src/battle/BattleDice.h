#pragma once
#include "platform/SeededRandom.h"

/// Chance in battle. The same seed gives the same battle on every machine.
class BattleDice {
public:
    explicit BattleDice(std::int64_t seed) : dice_(seed), choices_(~seed) {}

    /// The next throw, 0 to 99. How many throws a rule makes is part of the rule.
    int draw() { return dice_.next(); }

    /// A chance in per mille. Impossible and certain things cost no throw.
    bool isSucceedRate(double perMille) {
        if (perMille <= 0) return false;
        if (perMille >= 1000) return true;
        return draw() * 10 <= perMille;
    }

    /// From low up to, not including, high, in a hundred steps.
    double randomRange(double low, double high) { return low + draw() / (1 / (high - low) * 100); }

    /// A whole number from low to high, for choices that must leave the dice alone.
    int random(int low, int high) {
        const int wide = choices_.next() * 100 + choices_.next();
        return low + wide * (high - low + 1) / 10000;
    }

private:
    platform::SeededRandom dice_;
    platform::SeededRandom choices_;
};
