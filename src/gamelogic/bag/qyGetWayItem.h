#pragma once
#include "gamebase/window/qyBaseWnd.h"
#include "gamecore/player/bag/qyGetWayHandler.h"

/// Fills the list of a window with a row for each way. A tap on one closes the window and leads there; `from`
/// stays hidden meanwhile, and sweeps count towards `need`.
void showWays(qyBaseWnd& wnd, std::vector<qyGetWayHandler::Way> ways, qyBaseWnd* from,
              const Award& need);
