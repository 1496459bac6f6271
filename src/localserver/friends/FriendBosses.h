#pragma once
#include "localserver/Services.h"

/// After won campaign battles: every tenth win of a player meets a boss, which the player's friends hear of
/// too.
void lookForFriendBoss(const Request& request, int wins);
