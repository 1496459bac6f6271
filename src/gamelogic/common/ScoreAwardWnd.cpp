#include "gamelogic/common/ScoreAwardWnd.h"

#include "base/event/qyGameEvent.h"
#include "gamebase/widget/edgeArrows.h"
#include "gamecore/GameData.h"
#include "gamelogic/common/PlayerCard.h"
#include "gamelogic/common/qyItem.h"
#include "tables/common/addAward.h"

namespace {

constexpr int kPageCount = StepPlace::kStepsAPage;
/// The last places of a page all show it to its end, the first ones stay as they are.
constexpr int kFirstToScrollTo = 5, kLastToScrollTo = 7;

}  // namespace

ScoreAwardWnd::ScoreAwardWnd(const qyScoreAwardTable& steps)
    : qyBaseWnd("common/score_award"), steps_(steps) {}

void ScoreAwardWnd::build() {
    onTap("btnLeft", [this] {
        if (page_ > 1) turnTo(page_ - 1);
    });
    onTap("btnRight", [this] {
        if (page_ < steps_.getTotalPage(kPageCount)) turnTo(page_ + 1);
    });
    showEdgeArrows(list(), part("moreLeft"), part("moreRight"));
    on(qyGameEvent::Event_Daily_Ack, [this] { refresh(); });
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

    const auto [page, index] = progress_.next;
    turnTo(page);
    const int place = index == 0 ? kLastToScrollTo : std::min(index, kLastToScrollTo);
    if (place >= kFirstToScrollTo) list().scrollTo(place - 1);
}

void ScoreAwardWnd::turnTo(int page) {
    const bool isOther = std::exchange(page_, page) != page;
    setText("lbPage", fmt::format("{}-{}", (page - 1) * kPageCount + 1, page * kPageCount));
    list().fill(steps_.getRecordsByPage(page, kPageCount),
                [this](Row& row, const qyScoreAwardRecord* step) { showStep(row, *step); });
    if (isOther) list().scrollTo(0);
}

void ScoreAwardWnd::showStep(Row& row, const qyScoreAwardRecord& step) {
    const StepState state = stateOf(step);
    row.setDigits("dgScore", step.score);
    showAwards(row.part("awards"), step.awardList);
    row.setShown("lbCanClaim", state == StepState::CanClaim);
    row.setShown("lbTaken", state == StepState::Taken);
    row.setShown("lbOutOfReach", state == StepState::OutOfReach);
    row.root().setGrey(state == StepState::Taken);
    row.onTap([this, &step] {
        if (stateOf(step) == StepState::CanClaim) claim(step.score);
    });
}

ScoreAwardWnd::StepState ScoreAwardWnd::stateOf(const qyScoreAwardRecord& step) const {
    if (!progress_.taken.entryWith("Score", step.score).isNothing()) return StepState::Taken;
    return step.score <= progress_.totalScore ? StepState::CanClaim : StepState::OutOfReach;
}

std::vector<Award> ScoreAwardWnd::totalAward() const {
    std::vector<Award> total;
    for (const Value& taken : progress_.taken.items()) {
        for (const Award& award : steps_.getAwardByScore(taken["Score"].integer())) addAward(total, award);
    }
    return total;
}
