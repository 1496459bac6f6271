#pragma once
#include "gamelogic/scene/Opener.h"

OPENER(showRuleMineCrossWnd, qyRuleMineCrossWnd, refresh, Modal | Back | Free30);
OPENER(showMineCrossScene, qyMineCrossSceneWnd, refresh, Back | Free30 | Covers);
OPENER(showMineCrossBuffWnd, qyMineCrossBuffListWnd, refresh, Modal | Back | Free30);
OPENER(showMineCrossServerListWnd, qyMineCrossServerListWnd, nothing, Modal | Back | Free30);
OPENER(showMineCrossLogWnd, qyMineCrossLogWnd, refresh, Modal | Back | Free30);
OPENER(showMineCrossResOutWnd, qyMineCrossResOutWnd, refresh, Modal | Back | Free30, Value mine);
OPENER(showMineCrossNodeInfoWnd, qyMineCrossNodeInfoWnd, initData,
       Modal | Back | Free30 | RefreshFirst | Refreshed, Value node);
OPENER(showMineCrossFightNotifyWnd, qyMineCrossFightNotifyWnd, refresh, Modal | Back | Free30);
OPENER(showMineCrossRankWnd, qyMineCrossRankWnd, refresh, Modal | Back | Free30, Value ranks);

/// The list of servers that a fight waited for has come.
WND_CALL(synServerNodeInfoFight, qyMineCrossNodeInfoWnd, synServerNodeInfoFight, void);
