/*
 * Keeps the player's friends, their applications and the shared bosses in step with the server's
 * answers. updateFriendinfo sets the whole record; the smaller updates change parts of it and
 * leave it alone while it hasn't been told, when friends() gives an empty list. Changes to the
 * friend list or the applications are mostly announced by event, those to the bosses are not. The
 * questions about red points and limits are worked out afresh from this state.
 */
#include "gamecore/player/friends/qyFriendHandler.h"

#include "base/data/readIfTold.h"
#include "base/event/qyGameEventMgr.h"
#include "gamecore/player/friends/Events.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/serverNow.h"
#include "protocol/records/Friendship.h"
#include "tables/vip/qyVipTable.h"

namespace {

using namespace qyGameEvent;

/// False when the player isn't in the list.
template <class Entry>
bool removePlayer(std::vector<Entry>& players, const ToldId& playerId) {
    // The id is captured by copy, since a caller may pass a reference into this very list, whose
    // entries move while erase_if runs.
    return std::erase_if(players, [playerId](const Entry& each) {
               return each.PlayerBaseInfo.PlayerId == playerId;
           }) > 0;
}

}  // namespace

// --- friends ---------------------------------------------------------------------------------------------

const std::vector<FriendEntry>& qyFriendHandler::friends() const {
    static const std::vector<FriendEntry> none;
    return frienddata ? frienddata->FriendsList : none;
}

// The pointer leads into the stored list, so it mustn't be kept while friends are added, removed,
// sorted or told anew.
const FriendEntry* qyFriendHandler::getFriendInfoById(const ToldId& playerId) const {
    const auto found = std::ranges::find(friends(), playerId, &FriendEntry::id);
    return found == friends().end() ? nullptr : &*found;
}

void qyFriendHandler::updateFriendinfo(const Value& data) { frienddata = readIfTold<FriendsData>(data); }

void qyFriendHandler::updateFriendsBaseInfo(const Value& info) {
    if (frienddata && info.isRecord()) frienddata->FriendsBaseInfo = readAs<FriendsBaseInfo>(info);
}

void qyFriendHandler::updateFriendList(const Value& list) {
    if (frienddata && list.isList()) frienddata->FriendsList = readAs<std::vector<FriendEntry>>(list);
    // Sent even if the list wasn't taken over, whereas delFriendsById speaks up only after a real
    // removal.
    g_GameEventMgr->sendEvent(Event_UpdateFriendsAck);
}

void qyFriendHandler::updateFriendsData(const Value& detail) {
    const auto changed = readAs<FriendEntry>(detail);
    // The next line depends on this check: a friend who was found proves that frienddata is there
    // and that the find ends on an entry. Strangers are ignored.
    if (!isFriendByRoleId(changed.id())) return;
    *std::ranges::find(frienddata->FriendsList, changed.id(), &FriendEntry::id) = changed;
}

void qyFriendHandler::delFriendsById(const ToldId& playerId) {
    if (frienddata && removePlayer(frienddata->FriendsList, playerId))
        g_GameEventMgr->sendEvent(Event_UpdateFriendsAck);
}

void qyFriendHandler::passFriendApply(const Value& detail) {
    const auto made = readAs<FriendEntry>(detail);
    if (frienddata && detail.isRecord() && !isFriendByRoleId(made.id()))
        frienddata->FriendsList.push_back(made);
    // The application goes even if the friend was in the list already. This removal sends the
    // method's only event, and only if there was an application.
    delFriendsApplyListById(made.id());
}

void qyFriendHandler::delFriendsApplyListById(const ToldId& playerId) {
    if (frienddata && removePlayer(frienddata->FriendsApplyList, playerId))
        g_GameEventMgr->sendEvent(Event_UpdateFriendApplyAck);
}

void qyFriendHandler::clearFriendsApplyList() {
    if (frienddata) frienddata->FriendsApplyList.clear();
    g_GameEventMgr->sendEvent(Event_UpdateFriendApplyAck);
}

const std::vector<FriendEntry>& qyFriendHandler::getFriendJhList() {
    if (frienddata) {
        // Fewest actions first, then the higher level, hence the minus; equals keep their order.
        // Count 0 at level 2, count 1 at level 9 and count 0 at level 5 come out as levels 5, 2,
        // 9. The stored list itself is reordered.
        std::ranges::stable_sort(frienddata->FriendsList, {}, [](const FriendEntry& entry) {
            return std::pair(entry.FriendsBaseData.ActionCount, -entry.FriendsBaseData.Level);
        });
    }
    return friends();
}

int qyFriendHandler::friendLimit() const {
    constexpr int kUsualLimit = 20;
    const auto* vip = g_VipTable.getRecord(g_Self->getVipLevel());
    // The usual limit holds where the table has no record for the player's VIP level.
    return vip ? vip->friendsNum : kUsualLimit;
}

int qyFriendHandler::getFriendlyByLv(int level) { return friendSettings().neededAt(level); }

FriendSettings::Action qyFriendHandler::getActionInfo(int actionType) {
    return friendSettings().action(actionType);
}

bool qyFriendHandler::hasFriendsApply() const {
    // Applications count only while there is room: with 20 friends and a limit of 20 this is
    // false.
    return frienddata && !frienddata->FriendsApplyList.empty() && std::ssize(friends()) < friendLimit();
}

bool qyFriendHandler::hasFriendPointNotify() const {
    return today().mayExchangePoints() && std::ranges::any_of(friends(), [](const FriendEntry& entry) {
               return entry.FriendsBaseData.mayGive() || entry.FriendsBaseData.mayTake();
           });
}

bool qyFriendHandler::hasFriendsJhNotify() const {
    return !firstInJhUI && std::ranges::any_of(friends(), [](const FriendEntry& entry) {
        return entry.FriendsBaseData.ActionCount <= 0;
    });
}

// --- bosses ----------------------------------------------------------------------------------------------

FriendBoss qyFriendHandler::asToldLast(FriendBoss boss) const {
    // The loop runs on after a match, so the last entry with the same role and degree counts.
    // Without a match the given boss comes back unchanged.
    for (const FriendBoss& told : bossList)
        if (told.BossRoleId == boss.BossRoleId && told.BossDegree == boss.BossDegree) boss = told;
    return boss;
}

void qyFriendHandler::updateFriendBossinfo(const Value& answer) {
    bossList = readAs<FriendBosses>(answer["BossInfo"]).BossList;
}

std::vector<FriendBoss> qyFriendHandler::presentBosses() const {
    // Filters a copy: a boss whose time is up stays in bossList, where asToldLast still finds it.
    std::vector<FriendBoss> bosses = bossList;
    // An EndTm of 0 means no end; without the exception such a boss would count as long gone.
    std::erase_if(bosses,
                  [](const FriendBoss& boss) { return boss.EndTm != 0 && secondsUntil(boss.EndTm) <= 0; });
    return bosses;
}

void qyFriendHandler::addFriendBossinfo(const Value& answer) {
    // Appended without looking for an entry of the same boss.
    bossList.push_back(readAs<FriendBoss>(answer["BossInfo"]));
}

void qyFriendHandler::updateCurBoss(const Value& answer) {
    curBossInfo = readAs<FriendBoss>(answer["BossInfo"]);
    // Matches by role and end time, while asToldLast goes by role and degree. A boss that isn't in
    // the list changes only curBossInfo.
    for (FriendBoss& told : bossList)
        if (told.BossRoleId == curBossInfo.BossRoleId && told.EndTm == curBossInfo.EndTm) told = curBossInfo;
}
