#include "gamelogic/activity/timeForceAllies.h"

#include "gamecore/player/friends/qyFriendHandler.h"
#include "gamecore/player/legion/qyLegionHandler.h"
#include "gamecore/player/qySelfRole.h"

std::vector<Ally> friendlyAllies() {
    return readAs<std::vector<Ally>>(g_Self->kFriendHandler->frienddata["FriendsList"]);
}

std::vector<Ally> legionAllies() {
    if (!g_Self->kLegionHandler->isInLegion()) return {};
    auto members = readAs<std::vector<Ally>>(toValue(g_Self->kLegionHandler->members()));
    std::erase_if(members, [](const Ally& one) { return one.id() == g_Self->getPlayerId(); });
    return members;
}
