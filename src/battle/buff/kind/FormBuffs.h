#pragma once

/// Other forms, and places outside the field.
/// Each has a row of the same number in the spreadsheets of buffs.

inline constexpr int BUFF_TYPE_MISC_YUJI = 5010;
inline constexpr int BUFF_TYPE_MISC_ZUOCI = 5018;
inline constexpr int BUFF_TYPE_MISC_XIAHOUDUNSP = 5034;
inline constexpr int BUFF_TYPE_MISC_FANGZHU = 5040;
inline constexpr int BUFF_TYPE_MISC_LIUFANG = 5042;
inline constexpr int BUFF_TYPE_MISC_LINGHUN = 5047;
inline constexpr int BUFF_TYPE_MISC_DAOCAOREN = 5048;
