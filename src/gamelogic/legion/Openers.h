/*
 * Declares the openers by which other code shows, hides or queries the legion windows without
 * knowing their classes. Each entry names the opener, the window class, the method that fills the
 * window, its flags and then the arguments that method takes. The window's own source file binds
 * class and opener with RegisterWnd, so a changed argument list has to be changed in both places.
 */
#pragma once
#include "gamelogic/scene/Opener.h"

/* An enum class declared this way has int beneath it and can be passed by value at once; its
   definition must not choose another type. PlayerInfo stays incomplete until its own header is
   included. */
enum class ELegionPartLogType;
enum class ELegionTechType;
struct PlayerInfo;

/* The one entry filled by refreshResultData instead of refresh. */
OPENER(showLegionBossBalance, qyLegionBossBalanceWnd, refreshResultData, Free30);
OPENER(showLegionNoWnd, qyLegionNoWnd, refresh, Free30);
OPENER(showLegionCreateWnd, qyLegionNoCreateWnd, refresh, Free30);
OPENER(showLegionIconSelWnd, qyLegionIconSelWnd, refresh, Free30);
OPENER(showChangeLegionIconWnd, qyLegionChangeIcon, refresh, Free30);
/* kind takes a value of ELegionCooling. */
OPENER(showLegionJoinCdClearWnd, qyLegionJoinCdClearWnd, refresh, Free30, int secondsLeft, int kind);
OPENER(showLegionSceneWnd, qyLegionScene, refresh, TouchesBeneath | Covers);
OPENER(showLegionDonateWnd, qyLegionDonateWnd, refresh, Free30 | Covers);
OPENER(showChangeLegionSignWnd, qyChangeLegionSignWnd, refresh, Free30);
OPENER(showLegionMemberWnd, qyLegionMemberWnd, refresh, Free30);
OPENER(showLegionLimitSetWnd, qyLegionLimitedWnd, refresh, Free30);
OPENER(showLegionMemInfo, qyLegionMemInfoWnd, refresh, Free30, PlayerInfo member);
OPENER(showLegionMemMgr, qyLegionMemberManage, refresh, Free30, PlayerInfo member);
OPENER(showLegionLuckyCat, qyLegionLuckyCatWnd, refresh, Free30);
OPENER(showLegionParty, qyLegionPartyWnd, refresh, Free30);
/* The log entries are handed in by the answer's handler. */
OPENER(showLegionLog, qyLegionPartyLogWnd, refresh, Free30, Value logs, ELegionPartLogType logType);
OPENER(showLegionHeroTrainSelect, qyLegionHeroTrainSelectWnd, refresh, Free30, int slotIndex);
OPENER(showLegionHeroTrain, qyLegionHeroTrainWnd, refresh, Free30);
OPENER(showLegionWelfare, qyLegionWelfareWnd, refresh, Free30);
OPENER(showLegionBless, qyLegionBlessWnd, refresh, Free30);
OPENER(showLegionBoss, qyLegionBossWnd, refresh, Free30);
OPENER(showLegionBossHalo, qyLegionBossHaloWnd, refresh, Free30);
OPENER(showLegionBossDamageRank, qyLegionBossDamageRankWnd, refresh, Free30, int bossId);
OPENER(showLegionBossAwardRank, qyLegionBossAwardRankWnd, refresh, Free30);
OPENER(showLegionRed, qyLegionRedWnd, refresh, Free30 | Covers);
OPENER(showLegionRedSendBox, qyLegionRedSendBoxWnd, refresh, Free30, int redType, std::string text);
OPENER(showLegionRedRank, qyLegionRedRankWnd, refresh, Free30, int redType);
OPENER(showLegionDonateOpe, qyLegionDonateOpeWnd, refresh, Free30, ELegionTechType tech);
