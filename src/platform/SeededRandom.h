#pragma once
#include <cstdint>

namespace platform {

/// The dice of the battles: one seed gives one row of values, on every machine and in every version.
///
/// The row is part of what client and server agree on; changing it changes the outcome of every battle.
class SeededRandom {
public:
    explicit SeededRandom(std::int64_t seed) : state_(static_cast<std::uint64_t>(seed)) {}

    /// The next whole number from 0 to 99.
    int next() {
        // SplitMix64; the upper half of its 64 bits is scaled to the range.
        state_ += 0x9E3779B97F4A7C15u;
        std::uint64_t mixed = state_;
        mixed = (mixed ^ (mixed >> 30)) * 0xBF58476D1CE4E5B9u;
        mixed = (mixed ^ (mixed >> 27)) * 0x94D049BB133111EBu;
        mixed ^= mixed >> 31;
        return static_cast<int>(((mixed >> 32) * 100) >> 32);
    }

private:
    std::uint64_t state_;
};

}  // namespace platform
