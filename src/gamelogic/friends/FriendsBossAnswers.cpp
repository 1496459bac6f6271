/*
 * Keeps the list of friends' bosses up to date and remembers a newly announced one until
 * haveNewBoss() is asked. Announcing only stores the boss and raises a flag, so the window appears
 * when the caller of haveNewBoss() is ready for it. The damage of a fight is noted on the way out,
 * as the result request is sent.
 */
#include "gamecore/player/friends/Events.h"
#include "gamecore/player/friends/qyFriendHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/friends/Openers.h"
#include "gamelogic/net/Acks.h"
#include "gamelogic/scene/qyMainScene.h"
#include "protocol/friends/Messages.h"

namespace {

qyFriendHandler& friends() { return *g_Self->kFriendHandler; }

void keepBosses(const Answer& answer) {
    friends().updateFriendBossinfo(answer.data);
    // Whether to open the list is read from the request, so a quiet update stays quiet. It also
    // needs the main scene to exist.
    if (answer.asked["openList"].truth() && g_MainScene) showFriendBossListWnd();
}

void announceBoss(const Answer& answer) {
    friends().addFriendBossinfo(answer.data);
    // Relies on addFriendBossinfo() having put the new boss at the end; back() needs a list that
    // is not empty.
    friends().newBossInfo = friends().bossList.back();
    friends().haveNewFriendBoss = true;
}

const Acks registered = {
    {MSG_ID::WS_FriendsBoss_GetInfo_Ack, {keepBosses, tell(qyGameEvent::Event_UpdateFriendsAck)}},
    {MSG_ID::WS_FriendsBoss_GetBossInfo_Ack, {announceBoss}}};

/// The result window tells it when the server has answered.
bool keepDamage(Value& request, const Value&) {
    friends().hitStat = request["HurtHp"].number();
    return true;
}

const BeforeSending prepared = {{MSG_ID::WS_FriendsBoss_FightResult_Req, keepDamage}};

}  // namespace

// True when it has opened the window, and then it lowers the flag so the same boss is shown once.
// A boss whose BossRoleId is not the player's own id gives false and leaves the flag raised.
bool haveNewBoss() {
    if (!friends().haveNewFriendBoss || friends().newBossInfo.BossRoleId != g_Self->getPlayerId())
        return false;
    friends().haveNewFriendBoss = false;
    showFriendBossWnd(friends().newBossInfo);
    return true;
}
