#pragma once

/// Damage dealt and taken, hit points by the turn, immunity to damage.
/// Each has a row of the same number in the spreadsheets of buffs.

inline constexpr int BUFF_TYPE_PROPERTY_HP_LIUXUE = 2021;
inline constexpr int BUFF_TYPE_PROPERTY_DAMAMGE_PHYSIC = 2041;
inline constexpr int BUFF_TYPE_PROPERTY_DAMAMGE_MAGIC = 2042;
inline constexpr int BUFF_TYPE_PROPERTY_DAMAMGE_PHYSICMAGIC = 2043;
inline constexpr int BUFF_TYPE_PROPERTY_DAMAMGE_DEFEND_PHYSIC = 2044;
inline constexpr int BUFF_TYPE_PROPERTY_DAMAMGE_DEFEND_MAGIC = 2045;
inline constexpr int BUFF_TYPE_PROPERTY_DAMAMGE_DEFEND_PHYSICMAGIC = 2046;
inline constexpr int BUFF_TYPE_PROPERTY_HP_UP = 2047;
inline constexpr int BUFF_TYPE_PROPERTY_HP_DOWN = 2048;
inline constexpr int BUFF_TYPE_IMMUNE_PHYSICDAMAGE = 3001;
inline constexpr int BUFF_TYPE_IMMUNE_MAGICDAMAGE = 3002;
inline constexpr int BUFF_TYPE_IMMUNE_ALLDAMAGE = 3003;
