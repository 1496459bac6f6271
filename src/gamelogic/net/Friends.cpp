/*
 * Keeps the friends' data and the recommendations as they are told, then lets the windows know.
 */
#include "gamecore/player/friends/qyFriendHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/net/Acks.h"

namespace {

void keepFriends(const Answer& answer) {
    // An answer without data leaves the friends as they were; keepRecommended has no such check.
    if (g_Self && !answer.data.isNothing()) g_Self->kFriendHandler->updateFriendinfo(answer.data);
}

void keepRecommended(const Answer& answer) {
    if (g_Self) g_Self->kFriendHandler->FriendsRecommendAckData = answer.data;
}

const Acks registered = {
    {MSG_ID::WS_Friends_GetData_Ack, {keepFriends, tell(qyGameEvent::Event_TeamForce)}},
    {MSG_ID::WS_Friends_Recommend_Ack, {keepRecommended, tell(qyGameEvent::Event_FriendTuijian)}},
};

}  // namespace
