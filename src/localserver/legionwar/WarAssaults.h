#pragma once
#include "localserver/Role.h"

/// What enemies at the player's point have tried since then. It ends where the war has been worked out to.
void faceAssaults(Role& role, std::int64_t since);
