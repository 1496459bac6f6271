/*
 * Supplies the shared score award window with the tower's progress: total score, list of indexes,
 * and the page and index that the handler works out. A claim sends the score, and the window is
 * drawn again on Event_PataRefreshAck.
 */
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/told.h"
#include "gamecore/player/tower/Events.h"
#include "gamecore/player/tower/qyPataHandler.h"
#include "gamelogic/common/ScoreAwardWnd.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/tower/Openers.h"
#include "protocol/tower/Messages.h"
#include "tables/tower/qyPataScoreAwardTable.h"

namespace {

class qyPataScoreAwardWnd : public ScoreAwardWnd {
public:
    qyPataScoreAwardWnd() : ScoreAwardWnd(g_PataScoreAwardTable) {}

private:
    void build() override {
        // This override takes the place of the base's build, so without the call the base's own
        // set-up would not run.
        ScoreAwardWnd::build();
        on(qyGameEvent::Event_PataRefreshAck, [this] { refresh(); });
    }

    Progress progress() const override {
        return {told(&PataInfo::BaseInfo).TotalScore, told(&PataInfo::ScoreAwardInfo).IndexList,
                g_Self->kPataHandler->getJiFenPageAndIndex()};
    }

    void claim(int score) override { ask::WS_Pata_GetScoreAward_Req(score); }
};

const RegisterWnd<qyPataScoreAwardWnd> registered(showPataScoreAwardWnd);

}  // namespace
