#pragma once
// What windows are written with. Nothing that grows with the features belongs here: a change builds them all.
#include "data.h"
// ... and on top of that:
#include "base/text/formatText.h"
#include "base/text/qyLanguage.h"
#include "engine/Action.h"
#include "engine/Stage.h"
#include "gamebase/Ui.h"
#include "gamebase/window/Parts.h"
#include "gamebase/window/RowList.h"
#include "gamebase/window/qyBaseWnd.h"
