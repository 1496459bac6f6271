#pragma once
#include "gamelogic/scene/Opener.h"

enum class ELevelType;
enum class ETrialType;
struct qyTechRecord;

OPENER(showFormationWnd, qyFormationWnd, refresh, Modal | Back | Covers);
OPENER(showFormationTip, qyFormationTipWnd, refresh, Back | Free30, const qyTechRecord* formation);
OPENER(createEmbattleWnd, qyEmbattleWnd, nothing, Modal | Back | Covers);
OPENER(showEmbattleAndRefreshItems, qyEmbattleWnd, refreshItems, Modal | Back | Covers);
OPENER(showEmbattleLevel, qyEmbattleWnd, refreshLevel, Modal | Back | Covers, ELevelType levelType,
       int forceId, int levelId);
OPENER(showEmbattleArena, qyEmbattleWnd, refreshArena, Modal | Back | Covers, Value opponent);
OPENER(showEmbattleChat, qyEmbattleWnd, refreshChat, Modal | Back | Covers, Value opponent,
       OrNone<bool> endShowChat);
OPENER(showEmbattleFriend, qyEmbattleWnd, refreshFriend, Modal | Back | Covers, Value opponent);
OPENER(showEmbattleFriendBoss, qyEmbattleWnd, refreshFriendBoss, Modal | Back | Covers, Value boss);
OPENER(showEmbattleLegionBoss, qyEmbattleWnd, refreshLegionBoss, Modal | Back | Covers, Value boss);
OPENER(showEmbattleLegionMem, qyEmbattleWnd, refreshLegionMem, Modal | Back | Covers, Value opponent);
OPENER(showEmbattlePata, qyEmbattleWnd, refreshPata, Modal | Back | Covers, Value opponent, int layer);
OPENER(showEmbattleYuanzheng, qyEmbattleWnd, refreshYuanzheng, Modal | Back | Covers, Value opponent,
       int buttonIndex);
OPENER(showEmbattleTrial, qyEmbattleWnd, refreshTrial, Modal | Back | Covers, ETrialType trialType,
       int level);
OPENER(showEmbattleWorldRes, qyEmbattleWnd, refreshWorldRes, Modal | Back | Covers, int nodeId);
OPENER(showEmbattleMineWar, qyEmbattleWnd, refreshMineWar, Modal | Back | Covers, Value opponent);
OPENER(showEmbattleServerMineWar, qyEmbattleWnd, refreshServerMineWar, Modal | Back | Covers, Value opponent);
OPENER(showEmbattleWorldHorse, qyEmbattleWnd, refreshWorldHorse, Modal | Back | Covers, int nodeId,
       Value opponent);
OPENER(showEmbattleWorldBoss, qyEmbattleWnd, refreshWorldBoss, Modal | Back | Covers, int bossId,
       OrNone<Value> hints);
OPENER(showTeamForce, qyTeamForceWnd, refresh, Modal | Back | Free30);
OPENER(showFightPowerUpWnd, qyFightPowerUpWnd, refresh, Free30);

WND_CALL(leaveEmbattle, qyEmbattleWnd, gotoPrevWnd, void);
WND_CALL(setEmbattleTeam, qyEmbattleWnd, setTeam, void, Value helpers);
WND_CALL(getEmbattleTeam, qyEmbattleWnd, team, Value);
WND_CALL(runAutoFormation, qyFormationWnd, onAutoFormation, void);
WND_CALL(setFormEmbattleWnd, qyFormationWnd, setFormEmbattleWnd, void, bool fromEmbattle);
