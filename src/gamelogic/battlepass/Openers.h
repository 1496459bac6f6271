#pragma once
#include "gamelogic/scene/Opener.h"

OPENER(showZhanlingWnd, qyZhanlingWnd, refresh, Modal | Back | Fade);
OPENER(showZhanlingBuyWnd, qyZhanlingBuyWnd, refresh, Modal, Value offer);
