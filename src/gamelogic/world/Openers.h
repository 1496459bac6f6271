#pragma once
#include "gamelogic/scene/Opener.h"

struct Award;

OPENER(showWorldBossBalance, qyWorldBossBalanceWnd, refreshResultData, Modal | Back | Free30);
OPENER(showWorld, qyWorld, nothing, Back | Covers);
OPENER(showWorldRobInfoWnd, qyWorldRobInfoWnd, refresh, Modal | Back | Free30, int nodeId);
OPENER(showWorldBoxWnd, qyWorldBoxWnd, refresh, Modal | Back | Free30, int nodeId);
OPENER(showWorldGameWnd, qyWorldGameWnd, refresh, Modal | Back | Free30, int nodeId);
OPENER(showWorldYuanZheng, qyWorldYuanZhengWnd, refresh, Modal | Back | Free30);
OPENER(showWorldResWnd, qyWorldResWnd, refresh, Modal | Back | Free30, int nodeId);
OPENER(showWorldResInfoWnd, qyWorldResInfoWnd, refresh, Modal | Back | Free30, int nodeId);
OPENER(showCDClearWnd, qyCDClearWnd, refresh, Modal | Back | Free30, int nodeId);
OPENER(showWorldTaskWnd, qyWorldTaskWnd, refresh, Modal | Back | Free30, int nodeId);
OPENER(showWorldTaskSetWnd, qyWorldTaskSetWnd, refresh, Modal | Back | Free30, int nodeId);
/// The heroes of the team that is being put together have changed.
WND_CALL(showChosenTaskTeam, qyWorldTaskSetWnd, showTeam, void);
OPENER(showWorldHeroSelectWnd, qyWorldHeroSelectWnd, refresh, Modal | Back | Free30);
OPENER(showWorldLeftResWnd, qyWorldLeftResWnd, nothing, Modal | Back | Free30);
OPENER(showWorldFastGetResWnd, qyWorldFastGetResWnd, refresh, Modal | Back | Free30,
       std::vector<Award> awards);
OPENER(showWorldBoss, qyWorldBossWnd, refresh, Modal | Back | Transition | Covers);
OPENER(showWorldBossInspire, qyWorldBossInspireWnd, refresh, Modal | Back | Free30);
OPENER(showWorldBossAward, qyWorldBossAwardWnd, refresh, Modal | Back | Free30);
OPENER(showWorldBossRank, qyWorldBossRankWnd, refresh, Modal | Back | Free30, Value ranks);
