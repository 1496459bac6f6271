#pragma once

/// Bonuses of a side: hero types against each other (force, intelligence, stamina), then by country (C1 Wei,
/// C2 Shu, C3 Wu, C4 Qun) and hero type (T1 to T3).
/// Each has a row of the same number in the spreadsheets of buffs.

inline constexpr int BUFF_TYPE_LI_ZHI = 10001;
inline constexpr int BUFF_TYPE_ZHI_TI = 10002;
inline constexpr int BUFF_TYPE_TI_LI = 10003;
inline constexpr int BUFF_C1DAMAGE = 50001;
inline constexpr int BUFF_C2DAMAGE = 50002;
inline constexpr int BUFF_C3DAMAGE = 50003;
inline constexpr int BUFF_C4DAMAGE = 50004;
inline constexpr int BUFF_C1DEFEND = 50005;
inline constexpr int BUFF_C2DEFEND = 50006;
inline constexpr int BUFF_C3DEFEND = 50007;
inline constexpr int BUFF_C4DEFEND = 50008;
inline constexpr int BUFF_ATTACKC1 = 50009;
inline constexpr int BUFF_ATTACKC2 = 50010;
inline constexpr int BUFF_ATTACKC3 = 50011;
inline constexpr int BUFF_ATTACKC4 = 50012;
inline constexpr int BUFF_DEFENDC1 = 50013;
inline constexpr int BUFF_DEFENDC2 = 50014;
inline constexpr int BUFF_DEFENDC3 = 50015;
inline constexpr int BUFF_DEFENDC4 = 50016;
inline constexpr int BUFF_T1DAMAGE = 50017;
inline constexpr int BUFF_T2DAMAGE = 50018;
inline constexpr int BUFF_T3DAMAGE = 50019;
inline constexpr int BUFF_T1DEFEND = 50020;
inline constexpr int BUFF_T2DEFEND = 50021;
inline constexpr int BUFF_T3DEFEND = 50022;
inline constexpr int BUFF_ATTACKT1 = 50023;
inline constexpr int BUFF_ATTACKT2 = 50024;
inline constexpr int BUFF_ATTACKT3 = 50025;
inline constexpr int BUFF_DEFENDT1 = 50026;
inline constexpr int BUFF_DEFENDT2 = 50027;
inline constexpr int BUFF_DEFENDT3 = 50028;
inline constexpr int BUFF_ALLDAMAGE = 50029;
inline constexpr int BUFF_ALLDEFEND = 50030;
