#include "gamecore/player/friends/qyFriendHandler.h"

#include "base/event/qyGameEvent.h"
#include "base/event/qyGameEventMgr.h"
#include "gamecore/net/qyWsMsgHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "protocol/records/Friendship.h"
#include "tables/vip/qyVipTable.h"

namespace {

using enum qyGameEvent;

std::int64_t idOf(const Value& player) { return readAs<FriendApplicant>(player).PlayerBaseInfo.PlayerId; }

auto findPlayer(auto& players, std::int64_t playerId) { return std::ranges::find(players, playerId, idOf); }

/// False when the player isn't in the list.
bool removePlayer(Value& list, std::int64_t playerId) {
    Value::List& players = list.changeItems();
    const auto found = findPlayer(players, playerId);
    if (found == players.end()) return false;
    players.erase(found);
    return true;
}

Friendship friendship(const Value& entry) { return readAs<FriendEntry>(entry).FriendsBaseData; }

}  // namespace

// --- friends ---------------------------------------------------------------------------------------------

void qyFriendHandler::updateFriendinfo(const Value& data) { frienddata = data; }

void qyFriendHandler::updateFriendsBaseInfo(const Value& info) {
    if (frienddata.isRecord() && info.isRecord()) frienddata.set("FriendsBaseInfo", info);
}

void qyFriendHandler::updateFriendList(const Value& list) {
    if (frienddata.isRecord() && list.isList()) frienddata.set("FriendsList", list);
    g_GameEventMgr->sendEvent(Event_UpdateFriendsAck);
}

void qyFriendHandler::updateFriendsData(const Value& detail) {
    if (!isFriendByRoleId(idOf(detail))) return;
    *findPlayer(friends(), idOf(detail)) = detail;
}

void qyFriendHandler::delFriendsById(std::int64_t playerId) {
    if (!isFriendByRoleId(playerId)) return;
    removePlayer(frienddata.member("FriendsList"), playerId);
    g_GameEventMgr->sendEvent(Event_UpdateFriendsAck);
}

void qyFriendHandler::passFriendApply(const Value& answer) {
    const Value& made = answer["FriendsDetail"];
    if (frienddata.isRecord() && made.isRecord() && !isFriendByRoleId(idOf(made))) friends().push_back(made);
    delFriendsApplyListById(idOf(made));
}

void qyFriendHandler::delFriendsApplyListById(std::int64_t playerId) {
    if (!frienddata.isRecord() || !removePlayer(frienddata.member("FriendsApplyList"), playerId)) return;
    g_GameEventMgr->sendEvent(Event_UpdateFriendApplyAck);
}

void qyFriendHandler::clearFriendsApplyList() {
    if (frienddata.isRecord()) frienddata.set("FriendsApplyList", Value::list());
    g_GameEventMgr->sendEvent(Event_UpdateFriendApplyAck);
}

const Value& qyFriendHandler::getFriendInfoById(std::int64_t playerId) const {
    static const Value nobody;
    const Value::List& known = frienddata["FriendsList"].items();
    const auto found = findPlayer(known, playerId);
    return found == known.end() ? nobody : *found;
}

const Value::List& qyFriendHandler::getFriendJhList() {
    if (frienddata.isRecord()) {
        std::ranges::stable_sort(friends(), {}, [](const Value& entry) {
            const Friendship state = friendship(entry);
            return std::pair(state.ActionCount, -state.Level);
        });
    }
    return frienddata["FriendsList"].items();
}

int qyFriendHandler::friendLimit() const {
    constexpr int kUsualLimit = 20;
    const auto* vip = g_VipTable.getRecord(g_Self->getVipLevel());
    return vip ? vip->friendsNum : kUsualLimit;
}

int qyFriendHandler::getFriendlyByLv(int level) { return friendSettings().neededAt(level); }

FriendSettings::Action qyFriendHandler::getActionInfo(int actionType) {
    return friendSettings().action(actionType);
}

bool qyFriendHandler::hasFriendsApply() const {
    return !frienddata["FriendsApplyList"].empty() &&
           std::ssize(frienddata["FriendsList"].items()) < friendLimit();
}

bool qyFriendHandler::hasFriendPointNotify() const {
    return today().mayExchangePoints() &&
           std::ranges::any_of(frienddata["FriendsList"].items(), [](const Value& entry) {
               const Friendship state = friendship(entry);
               return state.mayGive() || state.mayTake();
           });
}

bool qyFriendHandler::hasFriendsJhNotify() const {
    return !firstInJhUI && std::ranges::any_of(frienddata["FriendsList"].items(), [](const Value& entry) {
        return friendship(entry).ActionCount <= 0;
    });
}

// --- bosses ----------------------------------------------------------------------------------------------

void qyFriendHandler::updateFriendBossinfo(const Value& answer) { bossList = answer["BossInfo"]["BossList"]; }

void qyFriendHandler::addFriendBossinfo(const Value& answer) { bossList.push(answer["BossInfo"]); }
