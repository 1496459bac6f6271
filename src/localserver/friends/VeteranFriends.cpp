#include "localserver/Cast.h"
#include "localserver/friends/Friendships.h"
#include "localserver/role/NewRole.h"

namespace {

constexpr std::size_t kFriends = 6;

void makeFriends(Role& role) {
    for (const GameData* other : castNear(role.level(), kFriends))
        kFriendIds.of(role).push_back(other->BaseInfo.PlayerId);
}

const VeteranShare share{makeFriends};

}  // namespace
