/*
 * Lists the steps of a score award with their claim buttons, along with the sum of the awards
 * taken so far. `refresh` asks the derived class for its progress once and keeps it in
 * `progress_`, from which the rows and the sum are drawn. A new day or a reconnection runs it
 * again, and a tap on a waiting step goes to the derived `claim`.
 */
#include "gamelogic/common/ScoreAwardWnd.h"

#include "base/event/qyGameEvent.h"
#include "gamebase/widget/edgeArrows.h"
#include "gamecore/GameData.h"
#include "gamelogic/common/PlayerCard.h"
#include "gamelogic/common/qyItem.h"
#include "tables/common/addAward.h"

namespace {

/// Stands before the next one, so that both can be seen.
int stepBefore(const StepPlace& next) {
    // Index 0 stands for the last step of its page. Page 1, index 4 gives 0 + 4 - 2 = 2, the row
    // before the fourth when rows count from 0; index 1 would give -1 and is held at 0.
    const int onPage = next.index == 0 ? StepPlace::kStepsAPage : next.index;
    return std::max((next.page - 1) * StepPlace::kStepsAPage + onPage - 2, 0);
}

}  // namespace

ScoreAwardWnd::ScoreAwardWnd(const qyScoreAwardTable& steps)
    : qyBaseWnd("common/score_award"), steps_(steps) {}

void ScoreAwardWnd::build() {
    showEdgeArrows(list(), part("moreLeft"), part("moreRight"));
    on({qyGameEvent::Event_NewDay, qyGameEvent::Event_Reconnected}, [this] { refresh(); });
}

void ScoreAwardWnd::refresh() {
    progress_ = progress();
    const BaseInfo& player = g_GameData.BaseInfo;
    part<PlayerHead>("head").show(player.HeadId, player.HeadBorderId);
    setDigits("dgLevel", player.Level);
    setDigits("dgTotalScore", progress_.totalScore);
    const std::vector<Award> total = totalAward();
    setShown("total", !total.empty());
    showAwards(part("totalAwards"), total);

    list().fill(steps_.records(), [this](Row& row, const qyScoreAwardRecord& step) { showStep(row, step); });
    list().startAt(stepBefore(progress_.next));
}

void ScoreAwardWnd::showStep(Row& row, const qyScoreAwardRecord& step) {
    row.setDigits("dgScore", step.score);
    showAwards(row.part("awards"), step.awardList);
    const bool isTaken = entryWith(progress_.taken, &ScoreStep::Score, step.score) != nullptr;
    const ClaimState state = claimState(step.score <= progress_.totalScore, isTaken);
    row.setClaim("btnClaim", state);
    // The state is captured when the row is drawn, so a tap goes by what the button shows until
    // the next refresh.
    row.onTap("btnClaim", [this, state, score = step.score] {
        if (state == ClaimState::Waiting) claim(score);
    });
}

std::vector<Award> ScoreAwardWnd::totalAward() const {
    std::vector<Award> total;
    for (const ScoreStep& taken : progress_.taken) {
        for (const Award& award : steps_.getAwardByScore(taken.Score)) addAward(total, award);
    }
    return total;
}
