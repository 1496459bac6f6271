#pragma once
#include "gamelogic/scene/Opener.h"

OPENER(showGuideWnd, qyGuideWnd, nothing, Modal);
OPENER(showGuideTalkWnd, qyGuideTalkWnd, refresh, Modal, int talkId, OrNone<std::function<void()>> onOver,
       OrNone<bool> darken);
OPENER(showGuideXianziWnd, qyGuideXianziWnd, nothing, Modal | Covers);
OPENER(showGuideFirstWnd, qyGuideFirstWnd, refresh, Modal | Transition);
OPENER(showGuideVideoWnd, qyGuideVideoWnd, refresh, Modal, OrNone<std::function<void()>> onOver);
OPENER(showGuideLabelWnd, qyGuideLabelWnd, refresh, Modal);
