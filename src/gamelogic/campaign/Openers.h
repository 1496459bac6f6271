#pragma once
#include "gamelogic/scene/Opener.h"

enum class EForceEnterWay;
enum class ELevelType;
struct Award;

OPENER(showNewChapterWnd, qyShowNewChapterWnd, refresh, Modal | Back | Free30, int chapter,
       OrNone<std::function<void()>> onClosed);
OPENER(showWarPath, qyWarPathWnd, refresh, Modal | Back | Fade | Covers | FadeOptional,
       OrNone<ELevelType> levelType, OrNone<bool> fade);
OPENER(showWarForce, qyWarForceWnd, gotoForce, Modal | Back | Covers, ELevelType levelType, int forceId,
       EForceEnterWay way);
OPENER(showWarforceFirstAward, qyWarforceFirstAwardWnd, refresh, Modal | Back | Free30, ELevelType levelType,
       int forceId);
OPENER(showForceAward, qyForceAwardWnd, refresh, Modal | Back | Free30, ELevelType levelType, int forceId,
       int starCount);
OPENER(showLevelDialog, qyLevelWnd, refresh, Modal | Back, ELevelType levelType, int forceId, int levelId,
       OrNone<Value> sweepTarget);
OPENER(showLevelSweep, qyLevelSweepWnd, refresh, Modal | Back, Value swept, OrNone<Value> sweepTarget);
OPENER(showTreasureWnd, qyTreaSureWnd, setChapterIdAndlevel, Modal | Back | Covers | RefreshFirst | Refreshed,
       int chapterId, ELevelType levelType);
WND_CALL(searchTreasure, qyTreaSureWnd, doTreaSureType, void, int magnifiers);
OPENER(showTreasureTipWnd, qyTreaSureTipWnd, nothing, Modal | Back | Free30, Value first, Value second);
OPENER(showTreaSureBoxView, qyTreaSureBoxPreviewWnd, refresh, Modal | Back | Free30,
       std::vector<Award> awards);
