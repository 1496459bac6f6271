/*
 * Declares the handles by which other code shows and hides the tutorial's windows without
 * including their classes; every one of them carries the NoBackKey flag.
 */
#pragma once
#include "gamelogic/scene/Opener.h"

OPENER(showGuideWnd, qyGuideWnd, nothing, NoBackKey);
OPENER(showGuideTalkWnd, qyGuideTalkWnd, refresh, NoBackKey, int talkId, OrNone<std::function<void()>> onOver,
       OrNone<bool> darken);
OPENER(showGuideXianziWnd, qyGuideXianziWnd, nothing, NoBackKey | Covers);
OPENER(showGuideFirstWnd, qyGuideFirstWnd, refresh, NoBackKey | Transition);
OPENER(showGuideVideoWnd, qyGuideVideoWnd, refresh, NoBackKey, OrNone<std::function<void()>> onOver);
OPENER(showGuideLabelWnd, qyGuideLabelWnd, refresh, NoBackKey);
