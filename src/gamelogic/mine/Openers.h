/*
 * Declares how the windows of the mine war are opened, with the value some of them need, and a
 * call into the point's window for when the server list arrives.
 */
#pragma once
#include "gamelogic/scene/Opener.h"

OPENER(showRuleMineCrossWnd, qyRuleMineCrossWnd, refresh, Free30);
OPENER(showMineCrossScene, qyMineCrossSceneWnd, refresh, TouchesBeneath | Free30 | Covers);
OPENER(showMineCrossBuffWnd, qyMineCrossBuffListWnd, refresh, Free30);
OPENER(showMineCrossServerListWnd, qyMineCrossServerListWnd, nothing, Free30);
OPENER(showMineCrossLogWnd, qyMineCrossLogWnd, refresh, Free30);
OPENER(showMineCrossResOutWnd, qyMineCrossResOutWnd, refresh, Free30, Value mine);
// The map's node passes the tapped point here, turned into a Value.
OPENER(showMineCrossNodeInfoWnd, qyMineCrossNodeInfoWnd, initData, Free30 | RefreshFirst | Refreshed,
       Value node);
OPENER(showMineCrossFightNotifyWnd, qyMineCrossFightNotifyWnd, refresh, Free30);
OPENER(showMineCrossRankWnd, qyMineCrossRankWnd, refresh, Free30, Value ranks);

/// The list of servers that a fight waited for has come.
WND_CALL(synServerNodeInfoFight, qyMineCrossNodeInfoWnd, synServerNodeInfoFight, void);
