/*
 * Declares how the windows of dispute and war are opened from elsewhere, without the windows' own
 * headers. An entry names the function to call, the window's class, the method that runs on it,
 * its flags and then the parameters; WND_CALL entries have a result type in place of the flags.
 */
#pragma once
#include "gamelogic/scene/Opener.h"

/* Without a stated type an enum class has int beneath, and the full definitions must agree. */
enum class ELegionDisputeType;
enum class EWarRuleTab;
enum class EWarVisit;
/* Structs are incomplete here: who passes ranks, legions or a point has to include their
   definitions. */
struct DisputeRank;
struct WarLegion;
struct WarPoint;

OPENER(showLegionDisputeWnd, qyLegionDisputeWnd, refresh, Free30 | Covers);
OPENER(showLegionDisputeRankWnd, qyLegionDisputeRankWnd, refresh, Free30, ELegionDisputeType rankType,
       std::vector<DisputeRank> ranks);
OPENER(showLegionWarJoinWnd, qyLegionWarJoinWnd, refresh, Free30 | Covers);
OPENER(showLegionWarForceListWnd, qyLegionWarForceListWnd, refresh, Free30, std::vector<WarLegion> legions,
       int side);
/* What is OrNone may be left out, as LegionWarAnswers.cpp does when it calls this with no
   arguments. */
OPENER(showLegionWarResultWnd, qyLegionWarResultWnd, refresh, Free30, OrNone<Value> legions,
       OrNone<Value> players, OrNone<int> forceId);
OPENER(showLegionWarBackWnd, qyLegionWarBackWnd, refresh, Free30);
OPENER(showLegionWarAwardWnd, qyLegionWarAwardWnd, refresh, Free30);
OPENER(showLegionWarRuleWnd, qyLegionWarRuleWnd, refresh, Free30, EWarRuleTab tab);
OPENER(showLegionWarStageWnd, qyLegionWarStageWnd, refresh, TouchesBeneath | Free30, Vec2 touched,
       WarPoint point);
OPENER(showLegionWarBattleFieldWnd, qyLegionWarBattleFieldWnd, refresh, Free30);
WND_CALL(warFightRefused, qyLegionWarBattleFieldWnd, fightRefused, void);
/* Opens the same window as the next entry, but with the method nothing where that one runs
   gotoForce with a visit. */
OPENER(showLegionWarForce, qyLegionWarForceWnd, nothing, TouchesBeneath | Free30 | Covers);
OPENER(showLegionWarForceWnd, qyLegionWarForceWnd, gotoForce, TouchesBeneath | Free30 | Covers,
       OrNone<EWarVisit> visit);
OPENER(showLegionWarForceMainWnd, qyLegionWarForceMain, refreshDetail, TouchesBeneath | Reshown | Free30,
       OrNone<EWarVisit> visit);
WND_CALL(showOwnPlaceInWar, qyLegionWarForceWnd, showOwnPlace, void);
WND_CALL(refreshWarControls, qyLegionWarForceMain, refreshDetail, void, EWarVisit visit);
OPENER(showLegionWarRankWnd, qyLegionWarRankWnd, refresh, Free30 | PerSubject, OrNone<int> forceId);
OPENER(showLegionWarBuffWnd, qyLegionWarBuffWnd, refresh, Free30);
OPENER(showLegionWarLogWnd, qyLegionWarLogWnd, refresh, Free30);
OPENER(showLegionWarAchieveWnd, qyLegionWarAchieveWnd, refresh, Free30);
OPENER(showLegionWarBossBalance, qyLegionWarBossBalanceWnd, refreshResultData, Free30);
OPENER(showLegionWarBalance, qyLegionWarBalanceWnd, refreshResultData, Free30);
