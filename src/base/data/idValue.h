#pragma once
#include "base/data/Value.h"

/// An id for a request. One that is longer than any number that a `Value` reckons with keeps its digits as a
/// text.
inline Value idValue(std::int64_t id) {
    constexpr std::int64_t kExact = std::int64_t{1} << 53;
    return id >= -kExact && id <= kExact ? Value(id) : Value(std::to_string(id));
}
