#include "gamelogic/login/serverState.h"

#include "gamebase/ui/qyColor.h"

Color serverStateColor(int status) {
    static constexpr Color EServerStateColor[] = {FONT_COLOR_GRAY, FONT_COLOR_GREEN, FONT_COLOR_ORANGE,
                                                  FONT_COLOR_RED};
    return EServerStateColor[std::clamp<int>(status, 0, std::ssize(EServerStateColor) - 1)];
}
