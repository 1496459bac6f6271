#pragma once
#include "gamelogic/scene/Opener.h"

OPENER(showGuideWnd, qyGuideWnd, nothing, Modal | Notice);
OPENER(showGuideTalkWnd, qyGuideTalkWnd, refresh, Modal | Notice, int talkId,
       OrNone<std::function<void()>> onOver, OrNone<bool> darken);
OPENER(showGuideXianziWnd, qyGuideXianziWnd, nothing, Modal | Covers | Notice);
OPENER(showGuideFirstWnd, qyGuideFirstWnd, refresh, Modal | Transition | Notice);
OPENER(showGuideVideoWnd, qyGuideVideoWnd, refresh, Modal | Notice, OrNone<std::function<void()>> onOver);
OPENER(showGuideLabelWnd, qyGuideLabelWnd, refresh, Modal | Notice);
