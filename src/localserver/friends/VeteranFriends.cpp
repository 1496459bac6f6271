/*
 * Befriends a veteran role with the cast members that castNear picks for its level, asking for
 * six.
 */
#include "localserver/Cast.h"
#include "localserver/friends/Friendships.h"
#include "localserver/role/NewRole.h"

namespace {

constexpr std::size_t kFirstFriends = 6;

void makeFriends(Role& role) {
    for (const GameData* other : castNear(role.level(), kFirstFriends))
        befriend(role, other->BaseInfo.PlayerId);
}

const VeteranShare share{makeFriends};

}  // namespace
