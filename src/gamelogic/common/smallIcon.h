#pragma once
#include "gamebase/Ui.h"
#include "tables/common/Award.h"

/// The picture of an award in a line of text: money is its coin, and anything else is as round.
void showSmallIcon(Sprite& icon, const Award& award);
