/*
 * Shows one boss with its figure and both awards, and starts the battle against it. refresh takes
 * a boss and redraws the whole window, while showState redraws just the parts that change as it is
 * fought or runs out of time. Both leave the boss in boss_, which the button and the event
 * handlers read later.
 */
#include "gamecore/player/friends/Events.h"
#include "gamecore/player/friends/qyFriendHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/common/Pedestal.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/formation/Openers.h"
#include "gamelogic/friends/Openers.h"
#include "gamelogic/friends/showFriendBoss.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "tables/friends/qyFriendBossTable.h"

namespace {

/// One boss, and the way to fight it. The window stays open under the battle.
class qyShowFriendBossWnd : public qyBaseWnd {
public:
    qyShowFriendBossWnd() : qyBaseWnd("friends/boss") {}

    void refresh(const FriendBoss& boss) {
        // Goes first because it stores boss_, which the lines below read for the figure and the
        // awards.
        showState(boss);
        part<Pedestal>("figure").show(boss_.BossTid);
        const auto& gains = g_FriendBossTable.getOrEmpty(boss_.Level).bossInfo.number(boss_.BossDegree);
        showAwards(part("fightAwards"), gains.victoryAward);
        showAwards(part("killAwards"), gains.killAward);
    }

private:
    void build() override {
        onTap("btnFight", [this] { fight(); });
        on(qyGameEvent::Event_FriendBossFightResultSyn_Ack, [this] { followBattle(); });
        onWhileShown(qyGameEvent::Event_UpdateFriendsAck,
                     [this] { showState(g_Self->kFriendHandler->asToldLast(boss_)); });
    }

    void showState(const FriendBoss& boss) {
        boss_ = boss;
        showFriendBoss(*this, boss_);
        setShown("spKilled", boss_.Killed == 1);
        setShown("lbHelp", boss_.BossRoleId == g_Self->getPlayerId());
        part("btnFight").setGrey(!canFight(boss_));
    }

    void fight() const {
        // Checked again at the tap, since the boss's time may have run out after btnFight was last
        // drawn.
        if (!canFightOrTell(boss_)) return;
        // Its list would show the boss as it was before the battle.
        showFriendBossListWnd.hide();
        showEmbattleFriendBoss(boss_);
    }

    void followBattle() {
        const FriendBoss& fought = g_Self->kFriendHandler->curBossInfo;
        // The same finder and the same degree make it the same boss; a result for another one
        // leaves the window alone.
        if (fought.BossRoleId == boss_.BossRoleId && fought.BossDegree == boss_.BossDegree) refresh(fought);
    }

    FriendBoss boss_;
};

const RegisterWnd<qyShowFriendBossWnd> registered(showFriendBossWnd);

}  // namespace
