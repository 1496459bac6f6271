#pragma once
#include "localserver/Residents.h"

/// Who another player is, and whom they field, as answers tell it.
Value lineUpOf(const Resident& player);
