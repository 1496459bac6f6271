/*
 * Answers the client's requests about the friends list and keeps the applications that lead to it.
 * Applying to one of the cast makes the friendship on the spot, while applying to a person leaves
 * an entry in that person's Applicants until they accept or refuse. The two sides of a friendship
 * between people live in two separate roles, so accepting and removing write to both. At the start
 * of a day the counts are cleared and members of the cast fill up the applications.
 */
#include "localserver/Cast.h"
#include "localserver/Dice.h"
#include "localserver/NewDay.h"
#include "localserver/ServerTime.h"
#include "localserver/friends/Friendships.h"
#include "protocol/friends/Messages.h"
#include "tables/friends/FriendSettings.h"
#include "tables/vip/qyVipTable.h"

// Who is whose friend. Those of the cast say yes at once, and some ask by themselves; people are asked.
namespace {

// The pool of 24 is wider than the 8 shown, which leaves the shuffle in recommend something to
// choose from. kAsking is the number of applications up to which the cast adds its own.
constexpr std::size_t kMostRecommended = 8, kNear = 24, kAsking = 2;

ToldId ownId(const Request& request) { return request.role.game.BaseInfo.PlayerId; }
ToldId askedId(const Request& request) { return request.body["PlayerId"]; }

// Holding exactly the allowed number already counts as full: with a friendsNum of 30 the 30th
// friend still fits and the 31st doesn't.
bool isFull(const Role& role) {
    return std::ssize(kFriends.of(role).List) >=
           g_VipTable.getOrEmpty(role.game.BaseInfo.VipLevel).friendsNum;
}

// --- the list --------------------------------------------------------------------------------------------

Reply tellFriends(const Request& request) {
    Value applicants = Value::list();
    for (const Applicant& one : kFriends.of(request.role).Applicants) {
        const Value player = playerInfo(request.players, one.PlayerId);
        // Applicants without a card are left out of the answer but stay in the stored list.
        if (player.isRecord())
            applicants.push(Value::record({{"PlayerBaseInfo", player}, {"ApplyTm", one.ApplyTm}}));
    }
    return Value::record({{"FriendsList", friendsList(request)},
                          {"FriendsApplyList", applicants},
                          {"FriendsBaseInfo", friendsToday(request.role)}});
}

Reply remove(const Request& request) {
    Friends& friends = kFriends.of(request.role);
    const ToldId id = askedId(request);
    if (!isFriend(request.role, id)) return EErrorCode::NoFriend;
    if (friends.DelCount >= friendSettings().delMax) return EErrorCode::NoDeletesLeft;
    // Only the one who deletes spends a deletion; the friend's own count stays as it is.
    ++friends.DelCount;
    partFrom(request.role, id);
    // A non-null other side means that the id belongs to a person whose role was found, so the
    // result of find can be dereferenced here. Each side parts by its own call, which lets the
    // handlers of OnFriendParted run for both.
    if (otherSide(request, id)) partFrom(*request.players.find(id), ownId(request));
    return Value::record({{"PlayerId", id}, {"FriendsBaseInfo", friendsToday(request.role)}});
}

// --- asking ----------------------------------------------------------------------------------------------

void ask(Role& other, const ToldId& ownId) {
    auto& applicants = kFriends.of(other).Applicants;
    // Asking again changes nothing, and the time of the first application stays.
    if (std::ranges::count(applicants, ownId, &Applicant::PlayerId)) return;
    applicants.push_back({ownId, serverTime()});
}

Reply apply(const Request& request) {
    const ToldId id = askedId(request);
    if (id == ownId(request) || isFriend(request.role, id)) return EErrorCode::IllegalRequest;
    // Only the asker's room is looked at here. Whether the other has any is checked when they
    // accept, as it may change until then.
    if (isFull(request.role)) return EErrorCode::FriendsFull;
    if (findInCast(id)) {
        befriend(request.role, id);
    } else if (Role* person = request.players.find(id)) {
        ask(*person, ownId(request));
    } else {
        return EErrorCode::IllegalRequest;
    }
    return Value::record();
}

Reply accept(const Request& request) {
    Role& role = request.role;
    const ToldId id = askedId(request);
    if (!std::ranges::count(kFriends.of(role).Applicants, id, &Applicant::PlayerId))
        return EErrorCode::IllegalRequest;
    if (isFull(role)) return EErrorCode::FriendsFull;
    // One of the cast gets no entry on their side, so only a person is written to. Both lists are
    // checked before either changes; otherwise a full one would leave a friendship known to one
    // side only. A refusal for lack of room keeps the application, which can be accepted later.
    if (Role* person = findInCast(id) ? nullptr : request.players.find(id)) {
        if (isFull(*person)) return EErrorCode::OtherFriendsFull;
        befriend(*person, ownId(request));
    }
    befriend(role, id);
    // befriend has just made sure of an entry, so findFriend can't give null.
    return Value::record({{"FriendsDetail", friendDetail(request, *findFriend(role, id))}});
}

Reply refuse(const Request& request) {
    const ToldId id = askedId(request);
    // An id that never applied removes nothing and is answered like any other.
    std::erase_if(kFriends.of(request.role).Applicants,
                  [id](const Applicant& one) { return one.PlayerId == id; });
    return Value(id);
}

Reply refuseAll(const Request& request) {
    kFriends.of(request.role).Applicants.clear();
    return Value::record();
}

// --- looking for them ------------------------------------------------------------------------------------

/// People first.
Reply search(const Request& request) {
    constexpr int kMostFound = 20;
    const std::string name = request.body["RoleName"].text();
    std::vector<ToldId> ids;
    // One more than fits is asked for, as the player's own name may match as well: of 21 found, 20
    // remain once the own id is gone. An empty name finds nobody.
    if (!name.empty()) ids = request.players.named(name, kMostFound + 1);
    std::erase(ids, ownId(request));
    for (const GameData& other : cast()) {
        if (!name.empty() && other.BaseInfo.RoleName.find(name) != std::string::npos)
            ids.push_back(other.BaseInfo.PlayerId);
    }
    // Cast members stand at the end, so they are cut off first.
    if (ids.size() > kMostFound) ids.resize(kMostFound);
    Value found = Value::list();
    for (const ToldId& id : ids) found.push(playerInfo(request.players, id));
    return Value::record({{"SearchList", found}});
}

/// People first, then some of the cast, other ones every time. They also walk in the city's streets.
Reply recommend(const Request& request) {
    std::vector<const GameData*> strangers = castNear(request.role.level(), kNear);
    std::ranges::shuffle(strangers, diceFor(request));
    // Inserting at the front after the shuffle is what puts people before the cast, in the reverse
    // of the order in which online gives them.
    for (const Role* person : request.players.online()) strangers.insert(strangers.begin(), &person->game);
    Value players = Value::list();
    for (const GameData* other : strangers) {
        const ToldId id = other->BaseInfo.PlayerId;
        if (players.size() < kMostRecommended && id != ownId(request) && !isFriend(request.role, id))
            players.push(playerInfo(request.players, id));
    }
    return Value::record({{"RecommendList", players}});
}

// --- the day ---------------------------------------------------------------------------------------------

void beginDay(Role& role) {
    Friends& friends = kFriends.of(role);
    friends.FriendPointCount = friends.DelCount = 0;
    // From here on a friendship ended earlier can't be restored, and making up starts from
    // nothing.
    friends.Parted.clear();
    for (const GameData* other : castNear(role.level(), kNear)) {
        // Applications left from earlier days count as well: with one waiting one more is added,
        // with two or more none. A cast member who already asks is passed over by ask, and the
        // loop goes on to the next.
        if (friends.Applicants.size() < kAsking && !isFriend(role, other->BaseInfo.PlayerId))
            ask(role, other->BaseInfo.PlayerId);
    }
}

const OnNewDay freshCounts{beginDay};
const RegisterServices<EFuncType::Friends> services{
    {MSG_ID::WS_Friends_GetData_Req, tellFriends, kAlways},  // friends and strangers stroll
    {MSG_ID::WS_Friends_Recommend_Req, recommend, kAlways},  // about in the city from the first day
    {MSG_ID::WS_Friends_Delete_Req, remove},
    {MSG_ID::WS_Friends_Apply_Req, apply},
    {MSG_ID::WS_Friends_ApplyPass_Req, accept},
    {MSG_ID::WS_Friends_ApplyRefuse_Req, refuse},
    {MSG_ID::WS_Friends_ApplyRefuseAll_Req, refuseAll},
    {MSG_ID::WS_Friends_Search_Req, search},
    {MSG_ID::WS_Friends_CompareStrength_Req, acknowledge},
};

}  // namespace
