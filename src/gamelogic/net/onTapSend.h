#pragma once
#include "gamebase/widget/Obstacle.h"
#include "protocol/Messages.h"

/// What stands in the way of the request that would be sent now (gamelogic/net/AskFirst.h).
Obstacle inTheWayOf(std::function<UnsentRequest()> request);

/// The button sends that. It is grey while the server would refuse it, and a tap then tells why:
///
///     onTapSend(part<Button>("btnReset"), [] { return request::WS_Arena_Reset(); });
void onTapSend(Button& button, std::function<UnsentRequest()> request);
