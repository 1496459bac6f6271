#pragma once

/// Interface texts that several files show, by meaning. `tools/check-words` holds each against its
/// spreadsheet, and finds a number that two files name. What one file alone shows is named there.
namespace texts {

// clang-format off
// --- why something doesn't go ---------------------------------------------------------------------------
constexpr int OpensAfterChapter = 10018;    // 通关第%d普通章节开启
constexpr int OpensAtLegionLevel = 10021;   // %d级军团开启
constexpr int OpensAtLevel = 10214;         // 达到%d级开启
constexpr int OpensAtPlayerLevel = 10702;   // 玩家%d级开启
constexpr int OpensAtHeroLevel = 10691;     // 武将%d级开启
constexpr int Locked = 10343;               // 未开启
constexpr int NotStudied = 23503;           // 未研究
constexpr int VipTooLow = 10074;            // VIP等级不足
constexpr int NeedsVip = 10225;             // 需要VIP%d
constexpr int NeedsVipInBrackets = 10729;   // （需要VIP%d）
constexpr int SoldFromVip = 10102;          // VIP%d才能购买
constexpr int SpeaksTooOften = 10127;       // 发言太频繁，请稍后再试
constexpr int NothingTyped = 10128;         // 请输入内容
constexpr int ForbiddenWords = 10129;       // 含有敏感词或非法字符
constexpr int WrongSignsInName = 10311;     // 名称只能使用中文、字母、数字和下划线
constexpr int TypePassword = 10263;         // 请输入密码
constexpr int SignInIsOver = 21092;         // 登录已失效，请重新登录
constexpr int FinishTutorialFirst = 10274;  // 请先完成新手引导
constexpr int OpenBoxFirst = 10276;         // 请先开启一个宝箱
constexpr int ChooseItemsFirst = 10105;     // 请先选择道具
constexpr int ChooseFlagFirst = 10231;      // 请选择军团旗帜
constexpr int ChooseHeroFirst = 10237;      // 请先选择武将
constexpr int FiveAtMost = 10156;           // 最多选择5个
constexpr int MoreThanOwned = 10106;        // 数量超过拥有的上限
constexpr int TooFewItems = 10083;          // 所需的道具不足
constexpr int TooFewPoints = 10094;         // 积分不足
constexpr int TooFewFriendPoints = 11497;   // 友情点不足
constexpr int TooLittleActivity = 10101;    // 活跃度不足，无法领取
constexpr int TargetNotReached = 10219;     // 尚未达成目标
constexpr int TooFewFights = 10113;         // 挑战次数不足
constexpr int NoFightsLeft = 10096;         // 挑战次数已用完
constexpr int NoFightsLeftToday = 10283;    // 今日挑战次数已用完
constexpr int NoTrialsLeft = 10218;         // 今日试练次数已用完
constexpr int NoResetsLeft = 10149;         // 今日重置次数已用完
constexpr int NoMoreToBuy = 10153;          // 今日购买次数已用完，提升VIP等级可增加次数
constexpr int NothingToGather = 10068;      // 暂无可收获的资源
constexpr int NobodyFound = 10150;          // 未匹配到对手，请稍后再试
constexpr int PartyIsFull = 10098;          // 队伍人数已满
constexpr int BossIsBeaten = 10099;         // 首领已被击败
constexpr int ThisBossIsBeaten = 10191;     // 该首领已被击败
constexpr int HighestLevel = 10192;         // 已达到最高等级
constexpr int HighestStar = 10209;          // 已达到最高星级
constexpr int AwardIsTaken = 10100;         // 奖励已领取
constexpr int NotAtThisHour = 10097;        // 不在活动时间内
constexpr int EventIsOver = 10455;          // 活动已结束
constexpr int SeasonIsOver = 10593;         // 赛季已结束
constexpr int WarIsBeingSettled = 11661;    // 军团战结算中
constexpr int ServerOutOfReach = 10030;     // 服务器连接失败，稍后重试

// --- what has come of it --------------------------------------------------------------------------------
constexpr int HasChanged = 10037;     // 修改成功
constexpr int HasBought = 10050;      // 购买成功
constexpr int HasReset = 10051;       // 重置成功
constexpr int HasClaimed = 10057;     // 领取成功
constexpr int ChallengeWon = 10614;   // 挑战成功
constexpr int ChallengeLost = 10617;  // 挑战失败
constexpr int ScoreLost = 10597;      // 积分降低%d
constexpr int Gained = 27325;         // 获得奖励

// --- questions ------------------------------------------------------------------------------------------
constexpr int AskToBuyFight = 10875;   // 今日已购买%d/%d次，是否花费%d钻石购买1次挑战？
constexpr int AskToReset = 11065;      // 今日已重置%d/%d次，是否花费%d钻石重置挑战次数？
constexpr int AskToChallenge = 11117;  // 确定挑战%s吗？

// --- buttons, and what stands in their place ------------------------------------------------------------
constexpr int Ok = 10563;             // 确定
constexpr int Cancel = 10716;         // 取消
constexpr int NextStep = 10830;       // 下一步
constexpr int Buy = 10358;            // 购买
constexpr int Bought = 10103;         // 已购买
constexpr int Claim = 11037;          // 领取
constexpr int Taken = 10089;          // 已领取
constexpr int Sell = 11063;           // 出售
constexpr int Compose = 10480;        // 合成
constexpr int WhereToGet = 10476;     // 获取途径
constexpr int Open = 11036;           // 开启
constexpr int Fold = 21303;           // 收起
constexpr int Free = 10412;           // 免费
constexpr int FreeNow = 10424;        // 本次免费
constexpr int PriceInPoints = 10395;  // %d积分兑换
constexpr int IsOver = 11485;         // 已结束

// --- time -----------------------------------------------------------------------------------------------
constexpr int Days = 10357;                 // %d天
constexpr int DayNumber = 10361;            // 第%d天
constexpr int TimeLeft = 10383;             // 剩余时间：
constexpr int LeftCaption = 10421;          // 剩余：
constexpr int Left = 10821;                 // 剩余
constexpr int EventEndsIn = 10420;          // 活动剩余：
constexpr int SeasonEndsIn = 10592;         // 赛季剩余：%s
constexpr int BeginsIn = 10721;             // 距离开启：
constexpr int ApplicationsBeginIn = 11660;  // 距离下次报名：
constexpr int NextApplicationsAt = 11653;   // 下次报名时间：
constexpr int ReachedAt = 10437;            // 达成时间
constexpr int LastsSevenDays = 14066;       // 持续7天

// --- counts ---------------------------------------------------------------------------------------------
constexpr int FightsLeftOf = 10396;       // 剩余次数：%d/%d
constexpr int FightsLeft = 24431;         // 剩余次数：%d
constexpr int FightsLeftCaption = 10602;  // 剩余次数：
constexpr int AttacksNeeded = 10849;      // 消耗进攻次数：
constexpr int Spins = 11592;              // 转动次数：
constexpr int LifeLeft = 10397;           // 剩余血量：%s%%
constexpr int DamageDealt = 24434;        // 伤害：%s
constexpr int Owned = 10578;              // 拥有：
constexpr int OwnedNow = 10822;           // 拥有：
constexpr int OwnedCount = 10657;         // 拥有：
constexpr int FragmentsNeeded = 10477;    // 合成所需碎片：
constexpr int PointsNow = 10724;          // 当前积分：
constexpr int OutputAnHour = 10853;       // 产出：%d/小时
constexpr int WorthInDiamonds = 14068;    // 总价值%d钻石
constexpr int LevelNumber = 11350;        // %d级
constexpr int LayerNumber = 10828;        // 第%d层
constexpr int SeasonNumber = 11717;       // 第%d赛季
constexpr int VipNumber = 13137;          // VIP%d
constexpr int JoinsFromLevel = 10741;     // %d级可加入

// --- captions -------------------------------------------------------------------------------------------
constexpr int Hint = 10360;            // 提示
constexpr int Player = 10435;          // 玩家
constexpr int LegionCaption = 10462;   // 军团：
constexpr int Level = 10443;           // 等级
constexpr int Points = 10449;          // 积分
constexpr int FightValue = 11519;      // 战力：
constexpr int Merit = 11684;           // 战功
constexpr int ActionPower = 11667;     // 行动力：
constexpr int LegionPrestige = 10783;  // 军团威望：
constexpr int OwnRank = 10779;         // 我的排名：
constexpr int Unranked = 10774;        // 未上榜
constexpr int None = 10458;            // 无
constexpr int You = 11166;             // 你
constexpr int Deputy = 11500;          // 副团长
constexpr int Leader = 11501;          // 团长
constexpr int NeedsApproval = 10739;   // 需要审批
constexpr int PresentEffect = 10345;   // 当前效果
constexpr int Fates = 10481;           // 激活缘分：
constexpr int Fragment = 11377;        // 碎片
constexpr int FragmentsOf = 23136;     // %s碎片
constexpr int SweepAwards = 10846;     // 扫荡奖励
constexpr int BoxPreview = 27323;      // 宝箱奖励预览
constexpr int Diamond = 10497;         // 钻石
// clang-format on

}  // namespace texts
