/*
 * Lists awards by how many players have bought the fund, each row setting the buyers so far
 * against the number it needs. show() fills the rows from the record and then moves the list to
 * the first award that waits, or to the top. Whether a step can be claimed is taken from its
 * State, not worked out from the two numbers.
 */
#include "gamecore/player/waitingAwards.h"
#include "gamelogic/activity/GmPage.h"
#include "gamelogic/common/qyItem.h"
#include "protocol/activity/Messages.h"
#include "protocol/records/Fund.h"

namespace {

enum Text { Title = 14012, SoManyBuyers = 10390 };

/// Awards for all, the more players have bought the fund.
class GmFundWelfarePage : public GmPageOf<FundWelfare> {
public:
    GmFundWelfarePage(qyBaseWnd& window, const GmTab& tab)
        : GmPageOf(window, tab, "welfare", "activity/gm_fund") {}

private:
    void show() override {
        showHead();
        const std::vector<FundWelfare::Step>& steps = activity().WelfareList;
        list().fill(steps, [this](Row& row, const FundWelfare::Step& step) { showStep(row, step); });
        list().startAt(firstWaiting(steps).value_or(0));
    }

    void showStep(Row& row, const FundWelfare::Step& step) {
        row.setDigits("dgCount", fmt::format("{}/{}", activity().FundCount, step.Count));
        row.setText("lbPeople", formatText(SoManyBuyers, step.Count));
        showAwards(row.part("awards"), step.AwardList, {.name = false, .glow = true});
        row.setClaim("btnGet", step.State);
        // The step's Count is what names it to the server. It is copied because the record may be
        // replaced before the tap.
        row.onTap("btnGet", [count = step.Count] { ask::WS_ActivityGm_FundWelfare_Req(count); });
    }
};

const GmPages registered = {gmPage<GmFundWelfarePage>(Title, Title)};

}  // namespace
