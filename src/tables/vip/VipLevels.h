#pragma once

/// From these VIP levels on fights can be skipped, and levels swept by themselves.
inline constexpr int kFastResultVip = 3;
inline constexpr int kAutoSweepVip = 7;
