#pragma once
#include "localserver/Role.h"
#include "protocol/records/AttributeValue.h"

/// What the legion's blessings give each hero of the player while they last.
std::vector<AttributeValue> blessingGains(const Role& role);
