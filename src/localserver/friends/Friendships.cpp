/*
 * Keeps the friendships themselves: who is in a role's list, how close the two are, and what they
 * did lately. Each person holds their own entry for the other, so an action is written to the
 * player's entry and then, through otherSide, to the friend's. With the cast there is only the
 * player's entry. Ending a friendship moves its entry to Parted, from where befriend can bring it
 * back. The rest turns entries into answers and describes a player by a card with presence.
 */
#include "localserver/friends/Friendships.h"

#include "localserver/Cast.h"
#include "localserver/Deeds.h"
#include "localserver/HeartBeat.h"
#include "localserver/NewDay.h"
#include "localserver/ServerLog.h"
#include "localserver/ownNumber.h"
#include "localserver/rank/ListedPlayer.h"
#include "tables/friends/FriendSettings.h"

const Note<Friends> kFriends{"Friends"};

namespace {

constexpr std::size_t kLongestLog = 10;

const OnHeartBeat seen{noteSeen};

// playerInfo reads the page back under this name.
constexpr const char* kLastSeenPage = "LastSeen";
const OnShown shown{[](const Role& role, Value& pages) { pages.set(kLastSeenPage, kLastSeen.of(role)); }};

/// At the highest level it stays full.
void grow(Friendship& friendship, int friendly) {
    const FriendSettings& settings = friendSettings();
    friendship.Friendly += friendly;
    // Friendly counts within the present level, not in total. If level 1 needs 100 and level 2
    // needs 200, then 90 plus a gain of 130 makes 220: 100 are used up for level 2 and 120 remain,
    // which is below 200. One large gain can climb several levels.
    while (friendship.Friendly >= settings.neededAt(friendship.Level)) {
        if (settings.isHighest(friendship.Level)) {
            friendship.Friendly = settings.neededAt(friendship.Level);
            return;
        }
        friendship.Friendly -= settings.neededAt(friendship.Level);
        ++friendship.Level;
    }
}

void note(Friend& side, const FriendAction& action) { noteFirst(side.ActionList, action, kLongestLog); }

Value withPresence(Value card, bool isOnline, std::int64_t lastSeen) {
    return card.set("Online", int{isOnline}).set("LastTm", lastSeen);
}

}  // namespace

// The pointer leads into the vector, so it is good only until a friend is added to or removed from
// the list.
Friend* findFriend(Role& role, const ToldId& playerId) {
    auto& friends = kFriends.of(role).List;
    const auto found = std::ranges::find(friends, playerId, &Friend::PlayerId);
    return found == friends.end() ? nullptr : &*found;
}

bool isFriend(const Role& role, const ToldId& playerId) {
    return std::ranges::count(kFriends.of(role).List, playerId, &Friend::PlayerId) > 0;
}

void befriend(Role& role, const ToldId& playerId) {
    Friends& friends = kFriends.of(role);
    // The application goes even if the two are friends already, or it would stay after being
    // accepted.
    std::erase_if(friends.Applicants, [&](const Applicant& one) { return one.PlayerId == playerId; });
    if (isFriend(role, playerId)) return;
    const auto parted = std::ranges::find(friends.Parted, playerId, &Friend::PlayerId);
    // An entry from Parted comes back with its level, its log and the day's counters, so parting
    // and making up doesn't renew what was used up today.
    friends.List.push_back(parted == friends.Parted.end() ? Friend{.PlayerId = playerId} : *parted);
    std::erase_if(friends.Parted, [&](const Friend& one) { return one.PlayerId == playerId; });
}

void partFrom(Role& role, const ToldId& playerId) {
    Friend* parted = findFriend(role, playerId);
    if (!parted) return;
    // The handlers run first and get the live entry. What they change, such as points marked as
    // taken, is thus part of the copy in Parted and isn't paid again after making up.
    OnFriendParted::run(role, *parted);
    Friends& friends = kFriends.of(role);
    friends.Parted.push_back(*parted);
    std::erase_if(friends.List, [&](const Friend& one) { return one.PlayerId == playerId; });
}

// Also null for an unknown id, and for a person who doesn't have the player in their list.
Friend* otherSide(const Request& request, const ToldId& friendId) {
    Role* other = findInCast(friendId) ? nullptr : request.players.find(friendId);
    if (!other) return nullptr;
    return findFriend(*other, request.role.game.BaseInfo.PlayerId);
}

void noteAction(const Request& request, Friend& with, int actionType, int value, int friendly) {
    // Clients count from the zone's midnight, as if the clocks there showed the time in UTC.
    const FriendAction action{request.role.game.BaseInfo.PlayerId, actionType,
                              serverTime() - kServerTimeZone * kHour, value};
    // The value is only logged; friendly alone moves the level.
    note(with, action);
    grow(with.FriendsBaseData, friendly);
    reportDeed(request.role, Deed::MeetFriend);
    if (Friend* other = otherSide(request, with.PlayerId)) {
        // Both logs get the same record, and the player's id in it tells who of the two acted.
        note(*other, action);
        grow(other->FriendsBaseData, friendly);
    }
}

void noteDuel(const Request& request, const ToldId& playerId, bool isWon) {
    Friend* with = findFriend(request.role, playerId);
    if (!with) return;
    // Later duels of the day are still logged, with a gain of 0. The flag is the player's own, so
    // the friend's first duel with them counts as well.
    const bool isFirst = !std::exchange(with->HasDueledToday, true);
    const int friendly = friendSettings().action(kFriendDuel).friendly;
    noteAction(request, *with, kFriendDuel, isWon, isFirst ? friendly : 0);
}

Value friendDetail(const Request& request, const Friend& told) {
    return Value::record({{"PlayerBaseInfo", playerInfo(request.players, told.PlayerId)},
                          {"FriendsBaseData", toValue(told.FriendsBaseData)},
                          {"ActionList", toValue(told.ActionList)}});
}

Value friendsList(const Request& request) {
    Value list = Value::list();
    for (const Friend& one : kFriends.of(request.role).List) list.push(friendDetail(request, one));
    return list;
}

Value friendsToday(const Role& role) {
    const Friends& friends = kFriends.of(role);
    return toValue(FriendsBaseInfo{friends.FriendPointCount, kMostFriendPoints, friends.DelCount});
}

Value playerInfo(Players& players, const ToldId& playerId) {
    if (const GameData* other = findInCast(playerId)) {
        const std::int64_t number = ownNumber(playerId);
        // Presence of the cast is derived from the number in the id, so it stays the same between
        // calls. Numbers divisible by three are away for 1 to 50 hours: 12 gives 12 % 50 + 1 = 13
        // hours, while 13 is online and was last seen now.
        const std::int64_t hoursAway = number % 3 == 0 ? number % 50 + 1 : 0;
        return withPresence(listedPlayer(*other), hoursAway == 0, serverTime() - hoursAway * kHour);
    }
    const Value person = players.shownBy(playerId, kListedPlayer);
    // Nothing, rather than a record, stands for an id without a shown card; tellFriends relies on
    // that to skip it.
    if (person.isNothing()) return {};
    return withPresence(person, players.isOnline(playerId), players.shownBy(playerId, kLastSeenPage).whole());
}
