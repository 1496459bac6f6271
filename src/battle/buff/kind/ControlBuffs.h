#pragma once

/// What the skills of many heroes do to enemies.
/// Each has a row of the same number in the spreadsheets of buffs.

inline constexpr int BUFF_TYPE_CONTROL_HUNMI = 1001;
inline constexpr int BUFF_TYPE_CONTROL_CHENMO = 1003;
inline constexpr int BUFF_TYPE_CONTROL_CHAOFENG = 1004;
inline constexpr int BUFF_TYPE_CONTROL_ZHONGSHANG = 1005;
inline constexpr int BUFF_TYPE_CONTROL_FENGYIN = 1006;
inline constexpr int BUFF_TYPE_CONTROL_CANFEI = 1007;
inline constexpr int BUFF_TYPE_CONTROL_LIJIE = 1008;
inline constexpr int BUFF_TYPE_CONTROL_HUNLUAN = 1009;
inline constexpr int BUFF_TYPE_CONTROL_DIANRAN = 1010;
inline constexpr int BUFF_TYPE_MISC_SUODING = 5011;
inline constexpr int BUFF_TYPE_MISC_ZUZHOU = 5016;
inline constexpr int BUFF_TYPE_MISC_JIAOXIE = 5026;
inline constexpr int BUFF_TYPE_MISC_RONGJIE = 5036;
