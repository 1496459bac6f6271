/*
 * Handles what friends do together: paid actions that raise the friendship, and gifts of points
 * that are given and taken. A gift to a person is counted in that person's entry for the giver and
 * waits there; the cast's gift appears in the player's own entry. GetFriendPoint goes from None to
 * Waiting to Taken, and FriendPointCount sums what was taken today. A new day frees the counters,
 * and the end of a friendship pays out what still waits.
 */
#include "localserver/Cast.h"
#include "localserver/Costs.h"
#include "localserver/NewDay.h"
#include "localserver/friends/Friendships.h"
#include "protocol/friends/Messages.h"
#include "tables/friends/FriendSettings.h"

// What friends do for and with each other. The cast gives points every day, and returns a gift at once.
namespace {

constexpr int kPointsOfAGift = 10;

bool hasAllPoints(const Role& role) { return kFriends.of(role).FriendPointCount >= kMostFriendPoints; }

Friend* askedFriend(const Request& request) { return findFriend(request.role, request.body["PlayerId"]); }

Reply interact(const Request& request) {
    Friend* with = askedFriend(request);
    if (!with) return EErrorCode::NoFriend;
    const int type = request.body["ActionType"].integer();
    const FriendSettings::Action action = friendSettings().action(type);
    // Duels are noted by noteDuel instead and can't be claimed through this request.
    if (action.actionType == 0 || type == kFriendDuel) return EErrorCode::IllegalRequest;
    if (with->FriendsBaseData.ActionCount >= friendSettings().actionLimit) return EErrorCode::MetFriendToday;
    // Payment is the last check and comes before any change: a request refused earlier costs
    // nothing, and a lack of money leaves the day's count alone.
    if (const auto lack = payCosts(request.role, {{action.MoneyType, 0, action.MoneyCount}})) return *lack;
    ++with->FriendsBaseData.ActionCount;
    // At the highest level the log shows a gain of 0. The same gain goes to the friend's side.
    const int gain = friendSettings().isHighest(with->FriendsBaseData.Level) ? 0 : action.friendly;
    noteAction(request, *with, type, gain, gain);
    return Value::record({{"FriendsDetail", friendDetail(request, *with)}});
}

// --- points ----------------------------------------------------------------------------------------------

bool give(const Request& request, Friend& to) {
    // Testing and setting happen in one step, so a second gift on the same day gives false and
    // changes nothing.
    if (std::exchange(to.FriendsBaseData.GiveFriendPoint, 1) != 0) return false;
    if (Friend* other = otherSide(request, to.PlayerId)) {
        // Gifts adds up over several days, while the state merely says that something waits. A new
        // gift also turns a state of Taken back to Waiting.
        ++other->Gifts;
        other->FriendsBaseData.GetFriendPoint = EFriendGift::Waiting;
    } else if (to.FriendsBaseData.GetFriendPoint == EFriendGift::None) {
        to.FriendsBaseData.GetFriendPoint = EFriendGift::Waiting;
    }
    return true;
}

/// All that wait from one friend.
int takePoints(Role& role, Friend& from) {
    if (from.FriendsBaseData.GetFriendPoint != EFriendGift::Waiting) return 0;
    from.FriendsBaseData.GetFriendPoint = EFriendGift::Taken;
    // The cast's gifts set the state without raising Gifts, hence the minimum of one. Three gifts
    // from a person make 30 points, a count of 0 makes 10.
    const int points = kPointsOfAGift * std::max(std::exchange(from.Gifts, 0), 1);
    kFriends.of(role).FriendPointCount += points;
    return points;
}

bool take(Role& role, Friend& from) {
    // The limit is checked before a gift, not against its size: at 490 points a gift of 30 is
    // taken whole and makes 520. After that, the gifts of other friends stay Waiting.
    const int points = hasAllPoints(role) ? 0 : takePoints(role, from);
    role.earn(ECommonAwardType::FriendPoint, points);
    return points > 0;
}

/// Also to who has had all of today's points: there is no other day for it.
const OnFriendParted lastGift{"friendPoints", [](Role& role, Friend& from, std::vector<Award>& left) {
                                  // This calls takePoints rather than take, which gives nothing at
                                  // the limit. The entry is marked Taken before partFrom copies
                                  // it, and the points go into left instead of being earned here.
                                  if (const int points = takePoints(role, from))
                                      left.push_back({ECommonAwardType::FriendPoint, 0, points});
                              }};

Reply giveOne(const Request& request) {
    Friend* to = askedFriend(request);
    if (!to) return EErrorCode::NoFriend;
    if (hasAllPoints(request.role)) return EErrorCode::NoGiftsLeft;
    if (!give(request, *to)) return EErrorCode::NoneToGive;
    return Value::record({{"FriendsDetail", friendDetail(request, *to)}});
}

Reply giveAll(const Request& request) {
    if (hasAllPoints(request.role)) return EErrorCode::NoGiftsLeft;
    int given = 0;
    // Each give counts as 0 or 1, so friends who have had theirs today are passed over, and the
    // request fails only if nobody got anything.
    for (Friend& to : kFriends.of(request.role).List) given += give(request, to);
    if (given == 0) return EErrorCode::NoneToGive;
    return Value::record({{"FriendsList", friendsList(request)}});
}

Reply takeOne(const Request& request) {
    Friend* from = askedFriend(request);
    if (!from) return EErrorCode::NoFriend;
    if (hasAllPoints(request.role)) return EErrorCode::NoGiftsLeft;
    if (!take(request.role, *from)) return EErrorCode::NoneToTake;
    return Value::record(
        {{"FriendsDetail", friendDetail(request, *from)}, {"FriendsBaseInfo", friendsToday(request.role)}});
}

Reply takeAll(const Request& request) {
    if (hasAllPoints(request.role)) return EErrorCode::NoGiftsLeft;
    int taken = 0;
    // Friends are served in the order of the list, and each call checks the limit anew.
    for (Friend& from : kFriends.of(request.role).List) taken += take(request.role, from);
    if (taken == 0) return EErrorCode::NoneToTake;
    return Value::record(
        {{"FriendsList", friendsList(request)}, {"FriendsBaseInfo", friendsToday(request.role)}});
}

// --- the day ---------------------------------------------------------------------------------------------

/// What people gave and nobody took stays.
void beginDay(Role& role) {
    for (Friend& one : kFriends.of(role).List) {
        Friendship& state = one.FriendsBaseData;
        state.ActionCount = state.GiveFriendPoint = 0;
        one.HasDueledToday = false;
        // A gift of the cast doesn't pile up: its Gifts stays at 0, so one left from yesterday is
        // still worth 10 points today.
        if (findInCast(one.PlayerId))
            state.GetFriendPoint = EFriendGift::Waiting;
        else if (state.GetFriendPoint == EFriendGift::Taken)
            state.GetFriendPoint = EFriendGift::None;
    }
}

const OnNewDay freshFriendships{beginDay};
const RegisterServices<EFuncType::Friends> services{
    {MSG_ID::WS_Friends_Action_Req, interact},
    {MSG_ID::WS_Friends_GiveFriendPoint_Req, giveOne},
    {MSG_ID::WS_Friends_GiveFriendPointAll_Req, giveAll},
    {MSG_ID::WS_Friends_GetFriendPoint_Req, takeOne},
    {MSG_ID::WS_Friends_GetFriendPointAll_Req, takeAll},
};

}  // namespace
