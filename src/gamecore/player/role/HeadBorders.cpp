/*
 * Gathers the friend count, the best tower layer and the server's time, and lets
 * isHeadBorderEarned judge the border by them and the game data. Needs g_Self.
 */
#include "gamecore/player/role/HeadBorders.h"

#include "gamecore/GameData.h"
#include "gamecore/player/friends/qyFriendHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/serverNow.h"
#include "gamecore/player/tower/qyPataHandler.h"
#include "protocol/role/headBorders.h"

bool getHeadBorderCanActive(int borderId) {
    const auto friends = static_cast<int>(g_Self->kFriendHandler->friends().size());
    return isHeadBorderEarned(borderId, g_GameData,
                              {friends, g_Self->kPataHandler->getBestLayer(), serverNow()});
}
