/*
 * Lists the fund's levels with the diamonds that each pays, and offers the fund for sale while it
 * isn't bought. show() repaints everything from the record, with the player's level deciding along
 * with it what can be claimed. Taps only send requests: buying has to pass obstacle() first, and a
 * row sends the level it stands for.
 */
#include "base/text/AmountText.h"
#include "base/text/texts.h"
#include "gamebase/widget/Obstacle.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/activity/GmPage.h"
#include "protocol/activity/Messages.h"
#include "protocol/records/Fund.h"

namespace {

enum Text { Title = 14011, AtLevel = 10389, OnceBought = 27503, VipNeeded = 27504, About = 27505 };

/// The growth fund: bought once, it pays diamonds at each of its levels.
class GmFundPage : public GmPageOf<Fund> {
public:
    GmFundPage(qyBaseWnd& window, const GmTab& tab) : GmPageOf(window, tab, "fund", "activity/gm_fund") {}

    void build() override {
        onTapUnless(part<Button>("btnBuy"), [this] { return obstacle(); }, [this] { buy(); });
    }

private:
    void show() override {
        const std::vector<Fund::Income>& income = activity().IncomeList;
        list().fill(income, [this](Row& row, const Fund::Income& step) { showStep(row, step); });
        // The list opens at the first unclaimed step whose level the player has reached, or at the
        // top if there is none. At level 25, with step 10 in State 1 and steps 20 and 30 in State
        // 0, that is index 1.
        const auto next = std::ranges::find_if(income, [](const Fund::Income& step) {
            return step.State == 0 && step.Level <= g_Self->getLevel();
        });
        list().startAt(next == income.end() ? 0 : static_cast<int>(next - income.begin()));
        int all = 0;
        for (const Fund::Income& step : income) all += step.Diamond;
        setText("lbAbout", formatText(About, amountText(all)));
        setText("lbNeedVip", formatText(VipNeeded, activity().NeedVip));
        setNumber("lbPrice", activity().DiamondCost);
        setShown("offer", activity().BuyState == 0);
        showPeriod();
    }

    void showStep(Row& row, const Fund::Income& step) {
        row.setDigits("dgDiamond", step.Diamond);
        row.setText("lbLevel", formatText(AtLevel, step.Level));
        row.setClaim("btnGet", activity().stateOf(step, g_Self->getLevel()));
        // Comes after setClaim() so that this title stands, whatever the claim state made of the
        // button.
        if (activity().BuyState == 0) row.part<Button>("btnGet").setTitle(getStringTable(OnceBought));
        // The level is copied, since the step belongs to a record that the next refresh replaces.
        row.onTap("btnGet", [level = step.Level] { ask::WS_ActivityGm_FundAward_Req(level); });
    }

    // An empty text lets the purchase go ahead. The period is checked before the VIP level.
    std::string obstacle() const {
        if (const std::string reason = notNow(); !reason.empty()) return reason;
        const int needed = activity().NeedVip;
        return g_Self->getVipLevel() < needed ? formatText(texts::SoldFromVip, needed) : "";
    }

    void buy() const { ask::WS_ActivityGm_FundBuy_Req(); }
};

const GmPages registered = {gmPage<GmFundPage>(Title)};

}  // namespace
