#pragma once
#include "gamelogic/scene/Opener.h"

enum class ELegionDisputeType;
enum class EWarRuleTab;
enum class EWarVisit;

OPENER(showLegionDisputeWnd, qyLegionDisputeWnd, refresh, Modal | Back | Free30 | Covers);
OPENER(showLegionDisputeRankWnd, qyLegionDisputeRankWnd, refresh, Modal | Back | Free30,
       ELegionDisputeType rankType, Value ranks);
OPENER(showLegionWarJoinWnd, qyLegionWarJoinWnd, refresh, Modal | Back | Free30 | Covers);
OPENER(showLegionWarForceListWnd, qyLegionWarForceListWnd, refresh, Modal | Back | Free30, Value legions,
       int side);
OPENER(showLegionWarResultWnd, qyLegionWarResultWnd, refresh, Modal | Back | Free30, OrNone<Value> legions,
       OrNone<Value> players, OrNone<int> forceId);
OPENER(showLegionWarBackWnd, qyLegionWarBackWnd, refresh, Modal | Back | Free30);
OPENER(showLegionWarAwardWnd, qyLegionWarAwardWnd, refresh, Modal | Back | Free30);
OPENER(showLegionWarRuleWnd, qyLegionWarRuleWnd, refresh, Modal | Back | Free30, EWarRuleTab tab);
OPENER(showLegionWarStageWnd, qyLegionWarStageWnd, refresh, Back | Free30, Vec2 touched, Value point);
OPENER(showLegionWarBattleFieldWnd, qyLegionWarBattleFieldWnd, refresh, Modal | Back | Free30);
OPENER(showLegionWarForce, qyLegionWarForceWnd, nothing, Back | Free30 | Covers);
OPENER(showLegionWarForceWnd, qyLegionWarForceWnd, gotoForce, Back | Free30 | Covers,
       OrNone<EWarVisit> visit);
OPENER(showLegionWarForceMainWnd, qyLegionWarForceMain, refreshDetail, Back | Reshown | Free30,
       OrNone<EWarVisit> visit);
WND_CALL(showOwnPlaceInWar, qyLegionWarForceWnd, showOwnPlace, void);
WND_CALL(refreshWarControls, qyLegionWarForceMain, refreshDetail, void, EWarVisit visit);
OPENER(showLegionWarRankWnd, qyLegionWarRankWnd, refresh, Modal | Back | Free30 | PerSubject,
       OrNone<int> forceId);
OPENER(showLegionWarBuffWnd, qyLegionWarBuffWnd, refresh, Modal | Back | Free30);
OPENER(showLegionWarLogWnd, qyLegionWarLogWnd, refresh, Modal | Back | Free30);
OPENER(showLegionWarAchieveWnd, qyLegionWarAchieveWnd, refresh, Modal | Back | Free30);
OPENER(showLegionWarBossBalance, qyLegionWarBossBalanceWnd, refreshResultData, Modal | Back | Free30);
OPENER(showLegionWarBalance, qyLegionWarBalanceWnd, refreshResultData, Modal | Back | Free30);
