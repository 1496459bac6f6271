#pragma once

/// The tower's blessings.
/// Each has a row of the same number in the spreadsheets of buffs.

inline constexpr int BUFF_TYPE_PROPERTY_MAXHP = 2051;
inline constexpr int BUFF_TYPE_PROPERTY_VIOLENT = 2052;
inline constexpr int BUFF_TYPE_PROPERTY_TOUGH = 2053;
inline constexpr int BUFF_TYPE_PROPERTY_HIT = 2054;
inline constexpr int BUFF_TYPE_PROPERTY_DODGE = 2055;
