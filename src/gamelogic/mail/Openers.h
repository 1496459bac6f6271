#pragma once
#include "gamelogic/scene/Opener.h"

OPENER(showMailWnd, qyMailWnd, refresh, Modal | Back | Free30);
OPENER(showMailContentWnd, qyMailDetailWnd, refresh, Modal | Back | Free30, std::int64_t mailId);
