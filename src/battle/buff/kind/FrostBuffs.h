#pragma once

/// Frost.
/// Each has a row of the same number in the spreadsheets of buffs.

inline constexpr int BUFF_TYPE_SHIELD_BINGJIA = 4017;
inline constexpr int BUFF_TYPE_MISC_DONGSHANG = 5055;
inline constexpr int BUFF_TYPE_MISC_BINGDONG = 5056;
