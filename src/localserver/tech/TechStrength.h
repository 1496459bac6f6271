#pragma once
#include "protocol/records/AttributeValue.h"

struct GameData;

/// What the studied techs of the whole team give each of its heroes.
std::vector<AttributeValue> teamTechGains(const GameData& game);
