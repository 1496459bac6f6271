#pragma once

/// Labels: traits of heroes that grow with their number on a side.
/// Each has a row of the same number in the spreadsheets of buffs.

inline constexpr int BUFF_TYPE_LABEL_HAOZHAN = 6101;
inline constexpr int BUFF_TYPE_LABEL_ZHONGYI = 6102;
inline constexpr int BUFF_TYPE_LABEL_HUODA = 6103;
inline constexpr int BUFF_TYPE_LABEL_RENCI = 6104;
inline constexpr int BUFF_TYPE_LABEL_JIEAO = 6105;
inline constexpr int BUFF_TYPE_LABEL_JIANZHA = 6106;
inline constexpr int BUFF_TYPE_LABEL_MOUSHI = 6201;
inline constexpr int BUFF_TYPE_LABEL_GONGJIANSHOU = 6202;
inline constexpr int BUFF_TYPE_LABEL_QIBING = 6203;
inline constexpr int BUFF_TYPE_LABEL_QIANGKE = 6204;
inline constexpr int BUFF_TYPE_LABEL_JIANSHI = 6205;
inline constexpr int BUFF_TYPE_LABEL_DAOFUSHOU = 6206;
inline constexpr int BUFF_TYPE_LABEL_HUWEI = 6207;
inline constexpr int BUFF_TYPE_LABEL_DUSHI = 6208;
inline constexpr int BUFF_TYPE_LABEL_CIKE = 6209;
inline constexpr int BUFF_TYPE_LABEL_YIZHE = 6210;
inline constexpr int BUFF_TYPE_LABEL_MOSHEN = 6301;
inline constexpr int BUFF_TYPE_LABEL_XIUSHI = 6302;
inline constexpr int BUFF_TYPE_LABEL_ZHUGONG = 6303;
inline constexpr int BUFF_TYPE_LABEL_YOULIN = 6304;
inline constexpr int BUFF_TYPE_LABEL_WUSHENG = 6305;
inline constexpr int BUFF_TYPE_LABEL_BAIBIAN = 6306;
