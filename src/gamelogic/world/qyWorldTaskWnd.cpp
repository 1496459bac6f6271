/*
 * Shows a task node with its needs and award preview, and the teams that are away on it. Refresh
 * paints what the tables say; showTeams paints the day's count and the team rows from the
 * handler's state, and runs again on task and world updates. Each row either counts down to its
 * team's return or offers the award. Sending a new team is left to the team window, which opens
 * only if nothing forbids another one.
 */
#include "base/text/AmountText.h"
#include "base/text/TimeText.h"
#include "gamecore/player/hero/qyHeroHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/serverNow.h"
#include "gamecore/player/world/Events.h"
#include "gamecore/player/world/qyWorldHandler.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/net/onTapSend.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/world/Openers.h"
#include "protocol/world/Messages.h"
#include "protocol/world/WorldRules.h"
#include "tables/common/ClaimState.h"
#include "tables/world/qyWorldTaskTable.h"

namespace {

enum Text { TimeAndStrength = 24404, SentToday = 24405 };

// Fills every place of the row, not just those with a hero, because a row may be filled again with
// a smaller team and would otherwise keep old icons.
void showHeroes(Row& row, const std::vector<int>& heroes) {
    for (std::size_t place = 0; place < kMostTaskHeroes; ++place) {
        auto& icon = row.part<qyItem>(fmt::format("hero.{}", place + 1));
        const HeroEntry* hero =
            place < heroes.size() ? g_Self->kHeroHandler->getHeroByTemplateId(heroes[place]) : nullptr;
        icon.setVisible(hero);
        if (hero) icon.refreshHero(hero->HeroBaseInfo);
        // This has to follow refreshHero, which may set a name of its own.
        icon.setText("lbName", "");
    }
}

/// A task of the world map, and the teams that are away on it.
class qyWorldTaskWnd : public qyBaseWnd {
public:
    qyWorldTaskWnd() : qyBaseWnd("world/task") {}

    void refresh(int nodeId) {
        nodeId_ = nodeId;
        const qyWorldTaskRecord& task = taskRow();
        setText("lbTitle", task.name.text);
        setText("lbDesc", task.desc.text);
        const double strength =
            strengthNeededAt(g_WorldNodeTable.getOrEmpty(nodeId), g_Self->kWorldHandler->openPlaces());
        setText("lbNeeds",
                formatText(TimeAndStrength, qyUtil::getPassTime2(task.needTm * 60), amountText(strength)));
        list("awards").fill(task.awardPreview, [](Row& row, const Award& award) {
            row.part<qyItem>("icon").refreshAward(award, {.name = false});
        });
        showTeams();
    }

private:
    void build() override {
        // A request without heroes that serves only as a question: its terms tell whether another
        // team may go at all. The tap itself sends nothing and opens the team window.
        const auto sendNobody = [this] { return request::WS_WorldTask_Start(nodeId_); };
        onTapUnless(part<Button>("btnSend"), inTheWayOf(sendNobody),
                    [this] { showWorldTaskSetWnd(nodeId_); });
        // Collecting an award doesn't change the rows directly; they follow when one of these
        // events reports the new state.
        on(qyGameEvent::Event_UpdateWorldTaskNode, [this] { showTeams(); });
        on(qyGameEvent::Event_UpdateWorldInfo, [this] { showTeams(); });
    }

    const qyWorldTaskRecord& taskRow() const {
        return g_WorldTaskTable.getOrEmpty(g_WorldNodeTable.getOrEmpty(nodeId_).taskId);
    }
    const WorldInfo::TaskNode* state() const { return g_Self->kWorldHandler->getWorldTaskInfoById(nodeId_); }

    void showTeams() {
        // A task without state yet is shown like one with no teams, with the count at its default.
        // The copy avoids a null check at each use.
        const WorldInfo::TaskNode task = state() ? *state() : WorldInfo::TaskNode{};
        setText("lbCount", formatText(SentToday, task.DailyCount, taskRow().maxTeamCnt));
        list().fill(task.TeamList, [this](Row& row, const WorldInfo::Team& team) { showTeam(row, team); });
    }

    void showTeam(Row& row, const WorldInfo::Team& team) {
        // Time left and the award button exclude each other: at exactly 0 seconds the button is
        // shown already.
        const double left = secondsUntil(team.EndTm);
        showHeroes(row, team.HeroList);
        row.setShown("lbTime", left > 0);
        row.setShown("btnGain", left <= 0);
        row.setClaim("btnGain", claimState(left <= 0, false));
        // When the countdown ends, the rows are filled again, and showTeam then finds no time left
        // and swaps the countdown for the button. No event from the server is needed for that.
        if (left > 0) row.countDown("lbTime", left, [this] { list().refill(); });
        // Teams are numbered from 1 in the request, so the row with index 0 sends 1. The number is
        // the place in the present list, which is why it is taken anew whenever the row is filled.
        row.onTap("btnGain",
                  [this, number = row.index() + 1] { ask::WS_WorldTask_Gain_Req(nodeId_, number); });
    }

    int nodeId_ = 0;
};

const RegisterWnd<qyWorldTaskWnd> registered(showWorldTaskWnd);

}  // namespace
