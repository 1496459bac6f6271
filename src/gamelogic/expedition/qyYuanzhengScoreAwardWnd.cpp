/*
 * Fits the expedition into the shared window for score awards: the base is given the award table,
 * and the overrides supply the player's progress and send a claim.
 */
#include "gamecore/player/expedition/Events.h"
#include "gamecore/player/expedition/qyYuanzhengHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/common/ScoreAwardWnd.h"
#include "gamelogic/expedition/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/expedition/Messages.h"
#include "tables/expedition/qyBgzScoreAwardTable.h"

namespace {

class qyYuanzhengScoreAwardWnd : public ScoreAwardWnd {
public:
    qyYuanzhengScoreAwardWnd() : ScoreAwardWnd(g_BgzScoreAwardTable) {}

private:
    void build() override {
        ScoreAwardWnd::build();
        // The answer to a claim updates the handler before this event is told, so the redraw
        // already has the new list of awards.
        on(qyGameEvent::Event_Bgz_RefreshInfo_Ack, [this] { refresh(); });
    }

    Progress progress() const override {
        const qyYuanzhengHandler& expedition = *g_Self->kYuanzhengHandler;
        // One copy serves both the total and the award list, so the two belong to the same state
        // of the run.
        const BgzInfo run = expedition.info();
        return {run.TotalScore, run.ScoreAwardList, expedition.getJiFenPageAndIndex()};
    }

    void claim(int score) override { ask::WS_Bgz_GetScoreAward_Req(score); }
};

const RegisterWnd<qyYuanzhengScoreAwardWnd> registered(showYuanzhengScoreAwardWnd);

}  // namespace
