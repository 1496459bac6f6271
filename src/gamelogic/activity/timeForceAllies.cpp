/*
 * Builds both lists afresh on each call from the player's own friend and legion data, copying each
 * person's base info into an Ally.
 */
#include "gamelogic/activity/timeForceAllies.h"

#include "gamecore/player/friends/qyFriendHandler.h"
#include "gamecore/player/legion/qyLegionHandler.h"
#include "gamecore/player/qySelfRole.h"

std::vector<Ally> friendlyAllies() {
    std::vector<Ally> allies;
    for (const FriendEntry& entry : g_Self->kFriendHandler->friends())
        allies.push_back({entry.PlayerBaseInfo});
    return allies;
}

std::vector<Ally> legionAllies() {
    std::vector<Ally> allies;
    if (!g_Self->kLegionHandler->isInLegion()) return allies;
    // The player is skipped here, since nobody can be their own ally.
    for (const auto& member : g_Self->kLegionHandler->members())
        if (member.id() != g_Self->getPlayerId()) allies.push_back({member.PlayerBaseInfo});
    return allies;
}
