#include "localserver/Cast.h"
#include "localserver/Services.h"

// Nobody makes friends here yet.
namespace {

constexpr std::size_t kMostRecommended = 8;

Reply friends(const Request&) {
    return Value::record({{"FriendsList", Value::list()},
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
