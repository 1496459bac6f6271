/*
 * Ties function names to windows: each OPENER line gives a window class, a method name or
 * `nothing`, a set of flags joined with `|`, and the typed arguments that a caller hands over. The
 * entries with `nothing` take no arguments. Arguments wrapped in OrNone stand at the end of their
 * lists, after the required ones.
 */
#pragma once
#include "gamelogic/scene/Opener.h"
#include "protocol/records/GodInfo.h"
#include "protocol/records/HeroEntry.h"

/* Declared without an underlying type, these enums have int beneath, which is enough to pass them
   by value; their definitions must keep that type. */
enum class EChengGongFX;
enum class ECommonAwardType;
enum class EFormationTip;
enum class EFuncType;
struct Award;
struct PlayerLineUp;

OPENER(showWaitMomentWnd, qyWaitMomentWnd, nothing, NoBackKey | Free30);
OPENER(showAttrExplainWnd, qyAttrExplainWnd, nothing, Free30);
OPENER(showCountSelcetWnd, qyCountSelectWnd, refresh, Free30, OrNone<Value> count,
       OrNone<WndArgs::Callback> onChosen);
OPENER(showWsConnectWaitWnd, qyWsConnectWait, nothing, Plain);
OPENER(showAwardWnd, qyAwardWnd, refresh, TouchesBeneath | NoBackKey | Reshown | Free30,
       std::vector<Award> awards);
OPENER(showAwardMuchWnd, qyAwardMuchWnd, refresh, NoBackKey | Free30, std::vector<Award> awards);
/* The tips that share this window class differ in the method named third, so each kind of tip has
   its own method and arguments. */
OPENER(showHeroTip, qyTipCommonWnd, showHeroTips, Free30, HeroEntry::Base hero);
OPENER(showAwardTip, qyTipCommonWnd, showAwardTips, Free30, ECommonAwardType awardType, int awardId);
OPENER(showSkillTip, qyTipCommonWnd, showSkillTips, Free30, int skillId, int level);
OPENER(showGodEquipSkillTips, qyTipCommonWnd, showGodEquipSkillTips, Free30, GodInfo::Skill skill);
OPENER(showTipPlayerWnd, qyTipPlayerWnd, refresh, Free30, PlayerLineUp player, OrNone<EFormationTip> tipType,
       OrNone<Value> tipParam, OrNone<bool> showFriend);
OPENER(showRuleWnd, qyRuleCommonWnd, refreshRuleType, Free30, std::string rule);
OPENER(showRuleEquipWuXingWnd, qyRuleEquipWuXingWnd, nothing, Free30);
OPENER(showRuleWorldBossWnd, qyRuleWorldBossWnd, refresh, Free30);
OPENER(showRateWnd, qyRateWnd, refresh, Plain, Value rates, OrNone<Value> vipHeroNote);
OPENER(showEffectUIPlayWnd, qyEffectUIPlayWnd, playEffect, TouchesBeneath | Free30, EChengGongFX effect);
OPENER(showLockTipWnd, qyLockTipWnd, refresh, Free30, EFuncType function);
OPENER(showMessageNewBoxWnd, qyMessageNewBoxWnd, refresh, Free30, std::string text, OrNone<std::string> title,
       OrNone<std::function<void()>> onYellow, OrNone<std::string> yellowCaption,
       OrNone<std::function<void()>> onRed, OrNone<std::string> redCaption);
OPENER(showHintWnd, qyHintWnd, refresh, Free30, std::string title, std::string text);
