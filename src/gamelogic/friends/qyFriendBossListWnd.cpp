/*
 * Lists the bosses that the friend handler counts as present, and opens a boss's own window when
 * its row is tapped. A refresh clears the mark for a new boss. While the list is shown, a friends
 * update redraws it, whereas a new day or a reconnection only asks the server again.
 */
#include "base/event/qyGameEvent.h"
#include "gamecore/player/friends/Events.h"
#include "gamecore/player/friends/qyFriendHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/friends/Openers.h"
#include "gamelogic/friends/showFriendBoss.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/friends/Messages.h"
#include "tables/common/qyIconHelper.h"

namespace {

constexpr std::string_view kStrongFrame = "image/frame/frame_7.png", kFrame = "image/frame/frame_4.png";

void showRow(Row& row, const FriendBoss& boss) {
    showFriendBoss(row, boss);
    row.setPicture("spHead", qyIconHelper::getHeroIconPath(boss.BossTid));
    row.setPicture("spFrame", boss.isStrong() ? kStrongFrame : kFrame);
    row.setShown("spKilled", boss.Killed == 1);
    // The tap keeps its own copy of the boss, since the reference is only good during this call.
    row.onTap([boss] { showFriendBossWnd(boss); });
}

/// The bosses that the player and friends have found.
class qyFriendBossListWnd : public qyBaseWnd {
public:
    qyFriendBossListWnd() : qyBaseWnd("friends/boss_list") {}

    void refresh() {
        g_Self->kFriendHandler->haveNewFriendBoss = false;
        showBosses();
    }

private:
    void showBosses() { list().fill(g_Self->kFriendHandler->presentBosses(), showRow); }

    void build() override {
        // Calls showBosses rather than refresh, so an update leaves haveNewFriendBoss alone.
        onWhileShown({qyGameEvent::Event_UpdateFriendsAck}, [this] { showBosses(); });
        onWhileShown({qyGameEvent::Event_NewDay, qyGameEvent::Event_Reconnected},
                     [] { ask::WS_FriendsBoss_GetInfo_Req(true); });
    }
};

const RegisterWnd<qyFriendBossListWnd> registered(showFriendBossListWnd);

}  // namespace
