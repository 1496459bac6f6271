/*
 * Answers the friends list and the recommendations with members of the cast only. The list comes
 * from the ids noted in the role, while recommendations are picked by the player's level. Both are
 * turned into player cards, and nothing here changes the role.
 */
#include "localserver/Cast.h"
#include "localserver/Services.h"
#include "localserver/friends/Friendships.h"

// Nobody makes friends here yet; the veteran has some.
namespace {

constexpr std::size_t kMostRecommended = 8;

Reply friends(const Request& request) {
    Value players = Value::list();
    for (const std::int64_t id : kFriendIds.of(request.role)) {
        // Ids that nobody in the cast has are left out.
        if (const GameData* other = findInCast(id))
            players.push(Value::record({{"PlayerBaseInfo", toValue(playerCard(*other))}}));
    }
    return Value::record({{"FriendsList", players},
                          {"FriendsApplyList", Value::list()},
                          {"FriendsBaseInfo", Value::record()}});
}

/// They also walk in the city's streets.
Reply recommend(const Request& request) {
    Value players = Value::list();
    for (const GameData* other : castNear(request.role.level(), kMostRecommended))
        players.push(toValue(playerCard(*other)));
    return Value::record({{"RecommendList", players}});
}

const RegisterServices services{
    {MSG_ID::WS_Friends_GetData_Req, friends},
    {MSG_ID::WS_Friends_Recommend_Req, recommend},
};

}  // namespace
