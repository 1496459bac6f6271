#pragma once

/// States that are counted in layers.
/// Each has a row of the same number in the spreadsheets of buffs.

inline constexpr int BUFF_TYPE_MISC_JUDAHUA = 5046;
inline constexpr int BUFF_TYPE_MISC_ZHUOTONG = 5051;
inline constexpr int BUFF_TYPE_MISC_QINGCHE = 5057;
inline constexpr int BUFF_TYPE_MISC_CHI = 5058;
