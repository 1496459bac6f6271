/*
 * Numbers by which buffs are given, found and compared. The buff system looks a number up first as
 * the id of a record, and the buffType of that record then leads to the BuffKind with the
 * behaviour. Callers also compare these constants directly with the ids of standing buffs, so
 * changing one touches both the records and every such test. The numbers have gaps, so a range
 * over them takes in values that aren't named here.
 */
#pragma once

/// States that belong to the skills of single heroes.
/// Each has a row of the same number in the spreadsheets of buffs.

inline constexpr int BUFF_TYPE_MISC_JIUQI = 5001;
inline constexpr int BUFF_TYPE_MISC_XUESHA = 5004;
inline constexpr int BUFF_TYPE_MISC_YEGUI = 5005;
// A unit with the status GathersWounds refuses this one: qyBuffSystem::isRefused compares the id
// of the record, not its type.
inline constexpr int BUFF_TYPE_MISC_BAOFENG = 5006;
inline constexpr int BUFF_TYPE_MISC_ZHOUTAI = 5007;
inline constexpr int BUFF_TYPE_MISC_QINYIN = 5008;
inline constexpr int BUFF_TYPE_MISC_ZHANGCHUNHUA = 5009;
inline constexpr int BUFF_TYPE_MISC_GUOJIA_CHUISI = 5014;
inline constexpr int BUFF_TYPE_MISC_LONGYAN = 5015;
inline constexpr int BUFF_TYPE_MISC_WUHUN = 5017;
inline constexpr int BUFF_TYPE_MISC_BAWANG = 5019;
inline constexpr int BUFF_TYPE_MISC_LIUCHAN = 5020;
inline constexpr int BUFF_TYPE_MISC_BAOZOU = 5021;
inline constexpr int BUFF_TYPE_MISC_ZHANLI = 5022;
inline constexpr int BUFF_TYPE_MISC_LVBUABS = 5023;
inline constexpr int BUFF_TYPE_MISC_DIANRAN = 5024;
inline constexpr int BUFF_TYPE_MISC_ZHUOSHAO = 5025;
inline constexpr int BUFF_TYPE_MISC_ZHONGDU = 5027;
inline constexpr int BUFF_TYPE_MISC_ZHOUYU = 5028;
inline constexpr int BUFF_TYPE_MISC_MONGWANG = 5031;
inline constexpr int BUFF_TYPE_MISC_BAWANG_SP = 5032;
inline constexpr int BUFF_TYPE_MISC_JIANGZHI = 5033;
inline constexpr int BUFF_TYPE_MISC_GUWU = 5035;
inline constexpr int BUFF_TYPE_MISC_WEISHE = 5037;
inline constexpr int BUFF_TYPE_MISC_DUIJUE = 5038;
inline constexpr int BUFF_TYPE_MISC_YANMIE = 5039;
inline constexpr int BUFF_TYPE_MISC_QINGXING = 5041;
inline constexpr int BUFF_TYPE_MISC_KANPO = 5043;
inline constexpr int BUFF_TYPE_MISC_DONGYAO = 5044;
inline constexpr int BUFF_TYPE_MISC_SHALU = 5045;
inline constexpr int BUFF_TYPE_MISC_CAOZA = 5049;
inline constexpr int BUFF_TYPE_MISC_SUIJIA = 5050;
inline constexpr int BUFF_TYPE_MISC_WEIZHEN = 5052;
inline constexpr int BUFF_TYPE_MISC_BIAOJI = 5053;
inline constexpr int BUFF_TYPE_MISC_PANSHAN = 5054;
inline constexpr int BUFF_TYPE_MISC_YISUN = 5059;
inline constexpr int BUFF_TYPE_MISC_SHENEN = 5060;
// qyShieldPM::free looks for this id on its carrier. A buff that was taken off before no longer
// counts, so the order of the two ends decides whether the cure comes.
inline constexpr int BUFF_TYPE_MISC_ENZE = 5061;
inline constexpr int BUFF_TYPE_MISC_XUEYESHENGYAN = 5062;
inline constexpr int BUFF_TYPE_MISC_FENGMING = 5063;
// If this stands when a qyShieldPMSunquan ends, the carrier gets 0.2 more damage for 2 turns.
inline constexpr int BUFF_TYPE_MISC_RONGGUANG = 5064;
inline constexpr int BUFF_TYPE_MISC_MENGJI = 5065;
inline constexpr int BUFF_TYPE_MISC_POJIA = 5066;
inline constexpr int BUFF_TYPE_MISC_SUODI = 5067;
