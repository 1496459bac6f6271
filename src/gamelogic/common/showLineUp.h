#pragma once
#include "gamebase/window/Parts.h"

/// Shows another player's fighters in the icons "hero.1" to "hero.5"; those left over hide.
void showLineUp(Parts& parts, const Value& heroes, bool hidesLevels = false);
