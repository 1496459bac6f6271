#pragma once
#include "gamebase/Ui.h"

/// How the lists show a game server's `ServerStatus`.
struct ServerState {
    std::string_view text;
    Color color;
};
const ServerState& serverState(int status);
