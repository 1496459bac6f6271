#pragma once
#include "localserver/Role.h"
#include "protocol/records/Invitations.h"

/// Everybody has a code, the cast too.
std::string inviteCodeOf(const ToldId& playerId);
