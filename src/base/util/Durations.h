#pragma once
#include <cstdint>

// In seconds, as servers and texts count.
constexpr std::int64_t kMinute = 60, kHour = 60 * kMinute, kDay = 24 * kHour;
