#pragma once
#include "gamebase/widget/Obstacle.h"

/// What stands in the way of the requests that `send` sends (gamelogic/net/AskFirst.h). It is asked often, so
/// it must do nothing but send.
Obstacle inTheWayOf(std::function<void()> send);

/// The button sends that. It is grey while the server would refuse it, and a tap then tells why:
///
///     onTapSend(part<Button>("btnReset"), [] { ask::WS_Arena_Reset_Req(); });
void onTapSend(Button& button, std::function<void()> send);
