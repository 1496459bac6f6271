#pragma once
#include "localserver/Services.h"

/// How the player stands, with other opponents than before.
Value arenaAnswer(const Request& request);
