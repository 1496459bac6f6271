/*
 * Membership is read from the game data: a LegionId above 0.
 */
#include "gamecore/player/qyLegionHandler.h"

#include "gamecore/GameData.h"

bool qyLegionHandler::isInLegion() const { return g_GameData["LegionInfo"]["LegionId"].integer() > 0; }
