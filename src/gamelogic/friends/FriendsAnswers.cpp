/*
 * Applies the server's answers about friends to the friend handler and tells the windows
 * afterwards. The table lists for each answer its steps in order, storing before telling, so that
 * listeners read the new state. Two further tables work around it: one holds back applications
 * that cannot succeed, the other restores the state after a failed request. openFriend() opens the
 * friends window, fetching the data first if there is none.
 */
#include "base/data/readIfTold.h"
#include "base/text/qyLanguage.h"
#include "base/text/texts.h"
#include "gamebase/widget/qyBubble.h"
#include "gamecore/player/city/qyFunHelper.h"
#include "gamecore/player/formation/Events.h"
#include "gamecore/player/friends/Events.h"
#include "gamecore/player/friends/qyFriendHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/friends/Openers.h"
#include "gamelogic/net/AskFirst.h"
#include "protocol/ErrorCode.h"
#include "protocol/friends/Messages.h"

namespace {

using namespace qyGameEvent;

enum Toast { IsFriendAlready = 10053, Applied = 10054, NobodyFound = 10055, Given = 10056 };

qyFriendHandler& friends() { return *g_Self->kFriendHandler; }

void keepFriends(const Answer& answer) {
    // An answer without data leaves the known friends untouched and opens nothing.
    if (answer.data.isNothing()) return;
    friends().updateFriendinfo(answer.data);
    // The flag is raised by openFriend() when it had to fetch the data first. While it is down, as
    // when the helper window asks for fresh data, the answer just updates the friends.
    if (friends().bfriendinfoReq) openFriend();
}
void takeToday(const Answer& answer) {
    friends().updateFriendsBaseInfo(memberOf(answer.data, &FriendsData::FriendsBaseInfo));
}
void takeFriend(const Answer& answer) { friends().updateFriendsData(answer.data["FriendsDetail"]); }
void takeAllFriends(const Answer& answer) {
    friends().updateFriendList(memberOf(answer.data, &FriendsData::FriendsList));
}

void loseFriend(const Answer& answer) { friends().delFriendsById(answer.data["PlayerId"]); }
void welcomeFriend(const Answer& answer) { friends().passFriendApply(answer.data["FriendsDetail"]); }
// Passes the whole answer on, unlike loseFriend(), which picks out PlayerId.
void dropApplicant(const Answer& answer) { friends().delFriendsApplyListById(answer.data); }
void dropApplicants(const Answer&) { friends().clearFriendsApplyList(); }

void keepFound(const Answer& answer) {
    const auto found = readAs<PossibleFriends>(answer.data).SearchList;
    friends().FriendsSearchAckData = found;
    // The new list starts without marks of whom the player has already asked; keepRecommended()
    // does the same.
    friends().asked.clear();
    if (found.empty()) g_Bubble.bubbleInfo(NobodyFound);
}
void keepRecommended(const Answer& answer) {
    friends().FriendsRecommendAckData = readAs<PossibleFriends>(answer.data).RecommendList;
    friends().asked.clear();
}

const Acks registered = {
    {MSG_ID::WS_Friends_GetData_Ack,
     {keepFriends, tell(Event_TeamForce), tell(Event_UpdateFriendApplyAck),
      tell(Event_UpdateFriendsActionAck), tell(Event_UpdateFriendsAck)}},
    {MSG_ID::WS_Friends_Search_Ack, {keepFound, tell(Event_FriendSearchAck)}},
    {MSG_ID::WS_Friends_Recommend_Ack, {keepRecommended, tell(Event_FriendTuijian)}},
    {MSG_ID::WS_Friends_CompareStrength_Ack, {}},

    {MSG_ID::WS_Friends_Apply_Ack, {toast(Applied)}},
    {MSG_ID::WS_Friends_ApplyPass_Ack, {welcomeFriend}},
    {MSG_ID::WS_Friends_ApplyRefuse_Ack, {dropApplicant}},
    {MSG_ID::WS_Friends_ApplyRefuseAll_Ack, {dropApplicants}},
    {MSG_ID::WS_Friends_Delete_Ack, {takeToday, loseFriend}},

    {MSG_ID::WS_Friends_Action_Ack,
     {change, takeFriend, tell(Event_UpdateFriendsActionAck), tell(Event_UpdateFriendsAck),
      open(showFriendBubble, "FriendsDetail")}},
    {MSG_ID::WS_Friends_GiveFriendPoint_Ack, {toast(Given), takeFriend, tell(Event_UpdateFriendsAck)}},
    {MSG_ID::WS_Friends_GiveFriendPointAll_Ack, {toast(Given), takeAllFriends}},
    {MSG_ID::WS_Friends_GetFriendPoint_Ack,
     {toast(texts::HasClaimed), change, takeToday, takeFriend, tell(Event_UpdateFriendsAck)}},
    {MSG_ID::WS_Friends_GetFriendPointAll_Ack, {toast(texts::HasClaimed), change, takeToday, takeAllFriends}},
};

// An empty text means that nothing stands in the way. With a limit of 50, the 49th friend leaves
// room for one more and the 50th gives the error text. The count is taken signed to compare with
// the limit.
std::string whyNoMore(const Value&) {
    const bool isFull = std::ssize(friends().friends()) >= friends().friendLimit();
    return isFull ? getErrorCodeMap(static_cast<int>(EErrorCode::FriendsFull)) : "";
}
// The first reason found is the one shown: the locked feature, then an existing friendship, then a
// full list.
std::string whyNotApply(const Value& request) {
    if (const std::string lock = qyFunHelper::lockOf(EFuncType::Friends); !lock.empty()) return lock;
    const bool isFriend = friends().isFriendByRoleId(request["PlayerId"]);
    return isFriend ? getStringTable(IsFriendAlready) : whyNoMore(request);
}
// Accepting an application is checked for room alone; applying goes through all three checks.
const AskFirst terms = {{MSG_ID::WS_Friends_Apply_Req, {.obstacle = whyNotApply}},
                        {MSG_ID::WS_Friends_ApplyPass_Req, {.obstacle = whyNoMore}}};

/// The players who could be asked can be asked again.
void offerAgain() {
    // A failed application gives no hint here of whom it concerned, so all marks are cleared. The
    // two events carry no new data; they make the search and recommendation lists draw themselves
    // again.
    friends().asked.clear();
    g_GameEventMgr->sendEvent(Event_FriendSearchAck);
    g_GameEventMgr->sendEvent(Event_FriendTuijian);
}

const Failures failures = {
    {MSG_ID::WS_Friends_GetData_Ack, [] { friends().bfriendinfoReq = false; }},
    {MSG_ID::WS_Friends_Apply_Ack, offerAgain},
};

}  // namespace

// With the data at hand the window opens at once. Otherwise the flag is raised before the request
// goes out, and keepFriends() opens the window by calling this again once the data is there.
void openFriend() {
    friends().bfriendinfoReq = !friends().frienddata;
    if (friends().bfriendinfoReq)
        ask::WS_Friends_GetData_Req();
    else
        showFriendWnd();
}
