/*
 * Ranks legion members by the damage they did to one boss. A refresh empties the ranking held by
 * the legion handler, draws the empty list and asks the server. The acknowledgement event then
 * redraws from the same handler field, so the window keeps no copy of its own.
 */
#include "gamebase/widget/RankMark.h"
#include "gamecore/player/legion/Events.h"
#include "gamecore/player/legion/qyLegionHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/common/PlayerCard.h"
#include "gamelogic/legion/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/legion/Messages.h"

namespace {

void showPlace(Row& row, const LegionDetail::Hunter& hunter) {
    // Rows count from 0 and places from 1. Nothing is sorted here, so the order in which the
    // handler holds the hunters is the ranking.
    row.part<RankMark>("rank").show(row.index() + 1);
    showPlayer(row.part("player"), hunter.PlayerInfo.told);
    row.setNumber("lbHurt", hunter.HurtHp);
}

/// Which members have hurt one of the legion's bosses most.
class qyLegionBossDamageRankWnd : public qyBaseWnd {
public:
    qyLegionBossDamageRankWnd() : qyBaseWnd("legion/boss_damage_rank") {}

    /// Until the answer is there, nothing is left of the boss before.
    void refresh(int bossId) {
        g_Self->kLegionHandler->legionBossDamageRank.clear();
        showRanking();
        ask::WS_LegionBoss_GetHurtRank_Req(bossId);
    }

private:
    void build() override {
        on(qyGameEvent::Event_LegionBossDamageRank_Ack, [this] { showRanking(); });
    }

    void showRanking() { list().fill(g_Self->kLegionHandler->legionBossDamageRank, showPlace); }
};

const RegisterWnd<qyLegionBossDamageRankWnd> registered(showLegionBossDamageRank);

}  // namespace
