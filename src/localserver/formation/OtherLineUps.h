#pragma once
#include "localserver/Residents.h"
#include "protocol/records/PlayerLineUp.h"

/// Who another player is, and whom they field, as answers tell it.
PlayerLineUp lineUpOf(const Resident& player);
