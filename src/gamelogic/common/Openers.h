#pragma once
#include "gamelogic/scene/Opener.h"
#include "protocol/records/GodInfo.h"
#include "protocol/records/HeroEntry.h"

enum class EChengGongFX;
enum class ECommonAwardType;
enum class EFormationTip;
enum class EFuncType;
struct Award;

OPENER(showWaitMomentWnd, qyWaitMomentWnd, nothing, Modal | Free30);
OPENER(showAttrExplainWnd, qyAttrExplainWnd, nothing, Modal | Back | Free30);
OPENER(showCountSelcetWnd, qyCountSelectWnd, refresh, Modal | Back | Free30, OrNone<Value> count,
       OrNone<WndArgs::Callback> onChosen);
OPENER(showWsConnectWaitWnd, qyWsConnectWait, nothing, Modal | Back);
OPENER(showAwardWnd, qyAwardWnd, refresh, Reshown | Free30, std::vector<Award> awards);
OPENER(showAwardMuchWnd, qyAwardMuchWnd, refresh, Modal | Free30, std::vector<Award> awards);
OPENER(showHeroTip, qyTipCommonWnd, showHeroTips, Modal | Back | Free30, HeroEntry::Base hero);
OPENER(showAwardTip, qyTipCommonWnd, showAwardTips, Modal | Back | Free30, ECommonAwardType awardType,
       int awardId);
OPENER(showSkillTip, qyTipCommonWnd, showSkillTips, Modal | Back | Free30, int skillId, int level);
OPENER(showGodEquipSkillTips, qyTipCommonWnd, showGodEquipSkillTips, Modal | Back | Free30,
       GodInfo::Skill skill);
OPENER(showTipPlayerWnd, qyTipPlayerWnd, refresh, Modal | Back | Free30, Value player,
       OrNone<EFormationTip> tipType, OrNone<Value> tipParam, OrNone<bool> showFriend);
OPENER(showRuleWnd, qyRuleCommonWnd, refreshRuleType, Modal | Back | Free30, std::string rule);
OPENER(showRuleEquipWuXingWnd, qyRuleEquipWuXingWnd, nothing, Modal | Back | Free30);
OPENER(showRuleWorldBossWnd, qyRuleWorldBossWnd, refresh, Modal | Back | Free30);
OPENER(showRateWnd, qyRateWnd, refresh, Modal | Back, Value rates, OrNone<Value> vipHeroNote);
OPENER(showEffectUIPlayWnd, qyEffectUIPlayWnd, playEffect, Back | Free30, EChengGongFX effect);
OPENER(showLockTipWnd, qyLockTipWnd, refresh, Modal | Back | Free30, EFuncType function);
OPENER(showMessageNewBoxWnd, qyMessageNewBoxWnd, refresh, Modal | Back | Free30, std::string text,
       OrNone<std::string> title, OrNone<std::function<void()>> onYellow, OrNone<std::string> yellowCaption,
       OrNone<std::function<void()>> onRed, OrNone<std::string> redCaption);
OPENER(showHintWnd, qyHintWnd, refresh, Modal | Back | Free30, std::string title, std::string text);
