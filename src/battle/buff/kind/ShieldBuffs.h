/*
 * Numbers of the shields, used as ids of records and as types of kinds. The type is also the key
 * of a pool in the shields of a unit, so two buffs of one type share one pool there.
 */
#pragma once

/// Shields.
/// Each has a row of the same number in the spreadsheets of buffs.

inline constexpr int BUFF_TYPE_SHIELD_PHYSICMAGIC = 4001;
inline constexpr int BUFF_TYPE_SHIELD_PHYSIC = 4002;
inline constexpr int BUFF_TYPE_SHIELD_MAGIC = 4003;
// This and the next two hold no pool; they lower hits through param1 and param2, kept in slots of
// the unit.
inline constexpr int BUFF_TYPE_SHIELD_ROUNDREDUCE = 4004;
inline constexpr int BUFF_TYPE_SHIELD_ROUNDREDUCE_XUSHENG = 4005;
inline constexpr int BUFF_TYPE_SHIELD_ROUNDREDUCE_DINGFENG = 4006;
inline constexpr int BUFF_TYPE_SHIELD_ZHAOYUN = 4007;
inline constexpr int BUFF_TYPE_SHIELD_PHYSICMAGIC_DAQIAO = 4008;
inline constexpr int BUFF_TYPE_SHIELD_PHYSICMAGIC_QIDUN = 4009;
inline constexpr int BUFF_TYPE_SHIELD_PHYSICMAGIC_SUNQUAN = 4010;
inline constexpr int BUFF_TYPE_SHIELD_PHYSICMAGIC_XUHUANG = 4011;
inline constexpr int BUFF_TYPE_SHIELD_PHYSICMAGIC_DONGBAI = 4014;
inline constexpr int BUFF_TYPE_SHIELD_ZHAOYUNSP = 4015;
inline constexpr int BUFF_TYPE_SHIELD_PANSHIDUN = 4016;
inline constexpr int BUFF_TYPE_SHIELD_XUEDUN = 4018;
inline constexpr int BUFF_TYPE_SHIELD_HUOYANDUN = 4019;
inline constexpr int BUFF_TYPE_SHIELD_CANGHAIDUN = 4020;
