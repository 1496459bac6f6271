/*
 * Shows the turntable's ranking with each player's turns and awards. Opening the window only sets
 * the note on whether the ranking has ended and asks the server; the rows are filled when the
 * answer's event comes in.
 */
#include "gamebase/widget/RankMark.h"
#include "gamecore/player/activity/Events.h"
#include "gamecore/player/activity/qyGmActivityHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/activity/Openers.h"
#include "gamelogic/common/PlayerCard.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/activity/Messages.h"

namespace {

/// Who has turned the turntable most, and what that brings at its end.
class qyTurntableRankWnd : public qyBaseWnd {
public:
    qyTurntableRankWnd() : qyBaseWnd("activity/turntable_rank") {}

    void refresh() {
        const bool hasEnded = g_Self->kGmActivityHandler->isTurntableRankTime();
        setShown("lbRunning", !hasEnded);
        setShown("lbEnded", hasEnded);
        ask::WS_ActivityGm_LocalTurntableRank_Req();
    }

private:
    void build() override {
        on(qyGameEvent::Event_LocalTurntableRank_Ack, [this] { showRanks(); });
    }

    void showRanks() {
        // The rows are taken from the activity handler's stored answer, not from the event, so
        // that answer has to be in place when the event is raised. Until then the list keeps what
        // it had.
        const auto& ranks = g_Self->kGmActivityHandler->localTurntableRankAckData;
        list().fill(ranks, [](Row& row, const GmDraw::Ranked& entry) {
            row.part<RankMark>("rank").show(entry.Rank);
            showPlayer(row.part("player"), entry.PlayerBaseInfo);
            row.setDigits("dgTurns", entry.TotalTimes);
            showAwards(row.part("awards"), entry.AwardList);
        });
    }
};

const RegisterWnd<qyTurntableRankWnd> registered(showTurntableRankWnd);

}  // namespace
