#pragma once
#include "gamelogic/scene/Opener.h"

enum class ELegionPartLogType;
enum class ELegionTechType;

OPENER(showLegionBossBalance, qyLegionBossBalanceWnd, refreshResultData, Modal | Back | Free30);
OPENER(showLegionNoWnd, qyLegionNoWnd, refresh, Modal | Back | Free30);
OPENER(showLegionCreateWnd, qyLegionNoCreateWnd, refresh, Modal | Back | Free30);
OPENER(showLegionIconSelWnd, qyLegionIconSelWnd, refresh, Modal | Back | Free30);
OPENER(showChangeLegionIconWnd, qyLegionChangeIcon, refresh, Modal | Back | Free30);
OPENER(showLegionJoinCdClearWnd, qyLegionJoinCdClearWnd, refresh, Modal | Back | Free30, int secondsLeft,
       int kind);
OPENER(showLegionSceneWnd, qyLegionScene, refresh, Back | Covers);
OPENER(showLegionDonateWnd, qyLegionDonateWnd, refresh, Modal | Back | Free30 | Covers);
OPENER(showChangeLegionSignWnd, qyChangeLegionSignWnd, refresh, Modal | Back | Free30);
OPENER(showLegionMemberWnd, qyLegionMemberWnd, refresh, Modal | Back | Free30);
OPENER(showLegionLimitSetWnd, qyLegionLimitedWnd, refresh, Modal | Back | Free30);
OPENER(showLegionMemInfo, qyLegionMemInfoWnd, refresh, Modal | Back | Free30, Value member);
OPENER(showLegionMemMgr, qyLegionMemberManage, refresh, Modal | Back | Free30, Value member);
OPENER(showLegionLuckyCat, qyLegionLuckyCatWnd, refresh, Modal | Back | Free30);
OPENER(showLegionParty, qyLegionPartyWnd, refresh, Modal | Back | Free30);
OPENER(showLegionLog, qyLegionPartyLogWnd, refresh, Modal | Back | Free30, Value logs,
       ELegionPartLogType logType);
OPENER(showLegionHeroTrainSelect, qyLegionHeroTrainSelectWnd, refresh, Modal | Back | Free30, int slotIndex);
OPENER(showLegionHeroTrain, qyLegionHeroTrainWnd, refresh, Modal | Back | Free30);
OPENER(showLegionWelfare, qyLegionWelfareWnd, refresh, Modal | Back | Free30);
OPENER(showLegionBless, qyLegionBlessWnd, refresh, Modal | Back | Free30);
OPENER(showLegionBoss, qyLegionBossWnd, refresh, Modal | Back | Free30);
OPENER(showLegionBossHalo, qyLegionBossHaloWnd, refresh, Modal | Back | Free30);
OPENER(showLegionBossDamageRank, qyLegionBossDamageRankWnd, refresh, Modal | Back | Free30, int bossId);
OPENER(showLegionBossAwardRank, qyLegionBossAwardRankWnd, refresh, Modal | Back | Free30);
OPENER(showLegionRed, qyLegionRedWnd, refresh, Modal | Back | Free30 | Covers);
OPENER(showLegionRedSendBox, qyLegionRedSendBoxWnd, refresh, Modal | Back | Free30, int redType,
       std::string text);
OPENER(showLegionRedRank, qyLegionRedRankWnd, refresh, Modal | Back | Free30, int redType);
OPENER(showLegionDonateOpe, qyLegionDonateOpeWnd, refresh, Modal | Back | Free30, ELegionTechType tech);
