#include "gamelogic/login/serverState.h"

#include "gamebase/ui/qyColor.h"

const ServerState& serverState(int status) {
    static constexpr ServerState kStates[] = {{"维护", FONT_COLOR_GRAY},
                                              {"流畅", FONT_COLOR_GREEN},
                                              {"繁忙", FONT_COLOR_ORANGE},
                                              {"火爆", FONT_COLOR_RED}};
    return kStates[std::clamp<std::size_t>(static_cast<std::size_t>(std::max(status, 0)), 0,
                                           std::size(kStates) - 1)];
}
