#include "gamecore/net/qyWsMsgHandler.h"
#include "gamelogic/activity/GmPage.h"
#include "gamelogic/common/qyItem.h"
#include "tables/common/ClaimState.h"

namespace {

enum Text { Words = 14012, SoManyBuyers = 10390 };

/// Awards for all, the more players have bought the fund.
class GmFundWelfarePage : public GmPage {
public:
    GmFundWelfarePage(qyBaseWnd& window, const GmTab& tab)
        : GmPage(window, tab, "welfare", "activity/gm_fund") {}

private:
    void show() override {
        showHead(Words);
        const Value::List& steps = activity()["WelfareList"].items();
        list().fill(steps, [this](Row& row, const Value& step) { showStep(row, step); });
        const auto ready = std::ranges::find_if(steps, [](const Value& step) {
            return readAs<ClaimState>(step["State"]) == ClaimState::Waiting;
        });
        list().setTableViewOffset(ready == steps.end() ? 0 : static_cast<int>(ready - steps.begin()));
    }

    void showStep(Row& row, const Value& step) {
        row.setDigits("dgCount", fmt::format("{}/{}", activity()["FundCount"].text(), step["Count"].text()));
        row.setText("lbPeople", formatText(SoManyBuyers, step["Count"]));
        showAwards(row.part("awards"), readAwards(step["AwardList"]), {.name = false, .glow = true});
        row.setClaim("btnGet", readAs<ClaimState>(step["State"]));
        row.onTap("btnGet",
                  [count = step["Count"]] { g_WsMsgHandler->WS_ActivityGm_FundWelfare_Req(count); });
    }
};

const GmPages registered = {{"FundWelfare", gmPage<GmFundWelfarePage>}};

}  // namespace
