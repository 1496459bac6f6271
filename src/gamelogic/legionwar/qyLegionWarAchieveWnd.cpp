/*
 * Lists the war achievements that the handler holds, each with its progress, its first award and a
 * claim button. A claim only sends a request and changes nothing here; the rows are filled anew
 * when Event_NodeDetail_Ack arrives. The list opens at the first award that waits to be claimed,
 * or else at the first goal not yet reached.
 */
#include "base/text/qyLanguage.h"
#include "gamecore/player/legionwar/Events.h"
#include "gamecore/player/legionwar/qyLegionWarHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/waitingAwards.h"
#include "gamelogic/common/barPercent.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/legionwar/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/legionwar/Messages.h"
#include "tables/common/ClaimState.h"
#include "tables/legionwar/qyWarAchieveAwardTable.h"

namespace {

/// A full bar is left to the button.
double shareOf(int reached, int target) {
    // 3 of 4 gives 75, and 4 of 4 is cut to kNeverQuiteFull. A target of 0 never gets into the
    // division and leaves the bar empty.
    return target > 0 ? std::clamp(100.0 * reached / target, 0.0, kNeverQuiteFull) : 0;
}

void showAchievement(Row& row, const WarAchievement& achievement) {
    const auto [id, reached, target, state] = achievement;
    const qyWarAchieveAwardRecord& record = g_WarAchieveAwardTable.getOrEmpty(id);
    row.setText("lbAchievement", record.name.text);
    row.setText("lbDesc", record.desc.text);
    row.setShown("award", !record.awardList.empty());
    if (!record.awardList.empty())
        row.part<qyItem>("award").refreshAward(record.awardList.front(), {.name = false});
    row.setText("lbProgress", numberText(reached) + "/" + numberText(target));
    row.part<Progress>("barProgress").setPercent(shareOf(reached, target));
    row.part("ground").setGrey(state == ClaimState::Taken);
    row.setClaim("btnClaim", state);
    // id and state are captured by value, since the tap comes after this call has returned.
    row.onTap("btnClaim", [id, state] {
        if (state == ClaimState::Waiting) ask::WS_LegionWar_AchieveAward_Req(id);
    });
}

/// What the player can achieve in a war, and the awards for it.
class qyLegionWarAchieveWnd : public qyBaseWnd {
public:
    qyLegionWarAchieveWnd() : qyBaseWnd("legionwar/achievements") {}
    void refresh() {
        const auto& all = g_Self->kLegionWarHandler->AchieveList;
        list().fill(all, showAchievement);
        // Used only when nothing waits: with the states Taken, Taken, NotReached the list starts
        // at index 2.
        const auto next = std::ranges::find(all, ClaimState::NotReached, &WarAchievement::State);
        list().startAt(firstWaiting(all).value_or(static_cast<int>(next - all.begin())));
    }

private:
    void build() override {
        on(qyGameEvent::Event_NodeDetail_Ack, [this] { refresh(); });
    }
};

const RegisterWnd<qyLegionWarAchieveWnd> registered(showLegionWarAchieveWnd);

}  // namespace
