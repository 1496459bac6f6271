#pragma once
#include "localserver/Role.h"

/// Who another player is, and whom they field, as answers tell it.
Value lineUpOf(const GameData& other);
