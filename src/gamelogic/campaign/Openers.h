/*
 * Declares the calls that open the campaign's windows. Each opener names the call, the window,
 * what takes the arguments there, how the window comes up, and the parameters. The enums and Award
 * are only declared ahead, so including this doesn't pull in their headers.
 */
#pragma once
#include "gamelogic/scene/Opener.h"

enum class EForceEnterWay;
enum class ELevelType;
struct Award;

OPENER(showNewChapterWnd, qyShowNewChapterWnd, refresh, Free30, int chapter,
       OrNone<std::function<void()>> onClosed);
OPENER(showWarPath, qyWarPathWnd, refresh, Fade | Covers | FadeOptional, OrNone<ELevelType> levelType,
       OrNone<bool> fade);
OPENER(showWarForce, qyWarForceWnd, gotoForce, Covers, ELevelType levelType, int forceId, EForceEnterWay way);
OPENER(showWarforceFirstAward, qyWarforceFirstAwardWnd, refresh, Free30, ELevelType levelType, int forceId);
OPENER(showForceAward, qyForceAwardWnd, refresh, Free30, ELevelType levelType, int forceId, int starCount);
OPENER(showLevelDialog, qyLevelWnd, refresh, Plain, ELevelType levelType, int forceId, int levelId,
       OrNone<Value> sweepTarget);
/* Opened by the answer to a sweep, with the answer's data and the target that the request carried. */
OPENER(showLevelSweep, qyLevelSweepWnd, refresh, Plain, Value swept, OrNone<Value> sweepTarget);
OPENER(showTreasureWnd, qyTreaSureWnd, setChapterIdAndlevel, Covers | RefreshFirst | Refreshed, int chapterId,
       ELevelType levelType);
WND_CALL(searchTreasure, qyTreaSureWnd, doTreaSureType, void, int magnifiers);
OPENER(showTreasureTipWnd, qyTreaSureTipWnd, nothing, Free30, Value first, Value second);
OPENER(showTreaSureBoxView, qyTreaSureBoxPreviewWnd, refresh, Free30, std::vector<Award> awards);
