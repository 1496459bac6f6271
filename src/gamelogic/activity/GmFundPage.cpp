#include "gamebase/widget/qyBubble.h"
#include "gamecore/net/qyWsMsgHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/activity/GmPage.h"
#include "gamelogic/common/diamonds.h"

namespace {

enum Text {
    NeedsVip = 10102,
    AtLevel = 10389,
};

/// The growth fund: bought once, it pays diamonds at each of its levels.
class GmFundPage : public GmPage {
public:
    GmFundPage(qyBaseWnd& window, const GmTab& tab) : GmPage(window, tab, "fund", "activity/gm_fund") {}

    void build() override {
        onTap("btnBuy", [this] { buy(); });
    }

private:
    bool isBought() const { return activity()["BuyState"].integer() == 1; }
    static bool isUntaken(const Value& row) { return row["State"].integer() == 0; }
    static bool isReached(const Value& row) { return row["Level"].number() <= g_Self->getLevel(); }
    ClaimState stateOf(const Value& row) const {
        if (!isUntaken(row)) return ClaimState::Taken;
        return isReached(row) && isBought() ? ClaimState::Waiting : ClaimState::NotReached;
    }

    void show() override {
        const Value::List& income = activity()["IncomeList"].items();
        list().fill(income, [this](Row& row, const Value& step) { showStep(row, step); });
        const auto next =
            std::ranges::find_if(income, [](const Value& row) { return isUntaken(row) && isReached(row); });
        list().setTableViewOffset(next == income.end() ? 0 : static_cast<int>(next - income.begin()));
        setDigits("dgVip", g_Self->getVipLevel());
        setNumber("lbPrice", activity()["DiamondCost"].number());
        setShown("offer", !isBought());
    }

    void showStep(Row& row, const Value& step) {
        row.setDigits("dgDiamond", step["Diamond"].number());
        row.setText("lbLevel", formatText(AtLevel, step["Level"]));
        row.setClaim("btnGet", stateOf(step));
        row.onTap("btnGet", [level = step["Level"]] { g_WsMsgHandler->WS_ActivityGm_FundAward_Req(level); });
    }

    void buy() const {
        const Value& needed = activity()["NeedVip"];
        if (g_Self->getVipLevel() < needed.number()) return g_Bubble.bubbleInfo(NeedsVip, needed);
        if (!hasDiamondsOrTell(activity()["DiamondCost"].number())) return;
        g_WsMsgHandler->WS_ActivityGm_FundBuy_Req();
    }
};

const GmPages registered = {{"Fund", gmPage<GmFundPage>}};

}  // namespace
