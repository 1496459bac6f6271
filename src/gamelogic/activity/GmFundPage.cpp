#include "base/text/AmountText.h"
#include "gamebase/widget/Obstacle.h"
#include "gamecore/net/qyWsMsgHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/activity/GmPage.h"
#include "gamelogic/common/diamonds.h"

namespace {

enum Text {
    NeedsVip = 10102,
    AtLevel = 10389,
    OnceBought = 27503,
    VipNeeded = 27504,
    About = 27505,
};

/// The growth fund: bought once, it pays diamonds at each of its levels.
class GmFundPage : public GmPage {
public:
    GmFundPage(qyBaseWnd& window, const GmTab& tab) : GmPage(window, tab, "fund", "activity/gm_fund") {}

    void build() override {
        onTapUnless(part<Button>("btnBuy"), [this] { return obstacle(); }, [this] { buy(); });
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
        double all = 0;
        for (const Value& step : income) all += step["Diamond"].number();
        setText("lbAbout", formatText(About, amountText(all)));
        setText("lbNeedVip", formatText(VipNeeded, activity()["NeedVip"]));
        setNumber("lbPrice", activity()["DiamondCost"].number());
        setShown("offer", !isBought());
    }

    void showStep(Row& row, const Value& step) {
        row.setDigits("dgDiamond", step["Diamond"].number());
        row.setText("lbLevel", formatText(AtLevel, step["Level"]));
        row.setClaim("btnGet", stateOf(step));
        if (!isBought()) row.part<Button>("btnGet").setTitle(getStringTable(OnceBought));
        row.onTap("btnGet", [level = step["Level"]] { g_WsMsgHandler->WS_ActivityGm_FundAward_Req(level); });
    }

    std::string obstacle() const {
        const Value& needed = activity()["NeedVip"];
        return g_Self->getVipLevel() < needed.number() ? formatText(NeedsVip, needed) : "";
    }

    void buy() const {
        if (!hasDiamondsOrTell(activity()["DiamondCost"].number())) return;
        g_WsMsgHandler->WS_ActivityGm_FundBuy_Req();
    }
};

const GmPages registered = {{"Fund", gmPage<GmFundPage>}};

}  // namespace
