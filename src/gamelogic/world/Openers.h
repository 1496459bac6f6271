#pragma once
#include "gamelogic/scene/Opener.h"

struct Award;

OPENER(showWorldBossBalance, qyWorldBossBalanceWnd, refreshResultData, Free30);
OPENER(showWorld, qyWorld, nothing, TouchesBeneath | Covers);
OPENER(showWorldRobInfoWnd, qyWorldRobInfoWnd, refresh, Free30, int nodeId);
OPENER(showWorldBoxWnd, qyWorldBoxWnd, refresh, Free30, int nodeId);
OPENER(showWorldGameWnd, qyWorldGameWnd, refresh, Free30, int nodeId);
OPENER(showWorldYuanZheng, qyWorldYuanZhengWnd, refresh, Free30);
OPENER(showWorldResWnd, qyWorldResWnd, refresh, Free30, int nodeId);
OPENER(showWorldResInfoWnd, qyWorldResInfoWnd, refresh, Free30, int nodeId);
OPENER(showCDClearWnd, qyCDClearWnd, refresh, Free30, int nodeId);
OPENER(showWorldTaskWnd, qyWorldTaskWnd, refresh, Free30, int nodeId);
OPENER(showWorldTaskSetWnd, qyWorldTaskSetWnd, refresh, Free30, int nodeId);
/// The heroes of the team that is being put together have changed.
WND_CALL(showChosenTaskTeam, qyWorldTaskSetWnd, showTeam, void);
OPENER(showWorldHeroSelectWnd, qyWorldHeroSelectWnd, refresh, Free30);
OPENER(showWorldLeftResWnd, qyWorldLeftResWnd, nothing, Free30);
OPENER(showWorldFastGetResWnd, qyWorldFastGetResWnd, refresh, Free30, std::vector<Award> awards);
OPENER(showWorldBoss, qyWorldBossWnd, refresh, Transition | Covers);
OPENER(showWorldBossInspire, qyWorldBossInspireWnd, refresh, Free30);
OPENER(showWorldBossAward, qyWorldBossAwardWnd, refresh, Free30);
OPENER(showWorldBossRank, qyWorldBossRankWnd, refresh, Free30, Value ranks);

/// Gathers what a place of the player's has grown when it is full, else shows the place. While the server has
/// yet to tell of it, that waits.
void openWorldInfoRes(int nodeId);
void openAwaitedPlace();
/// Shows what was found on a blank place.
void openSpecialAck(const Value& found);
