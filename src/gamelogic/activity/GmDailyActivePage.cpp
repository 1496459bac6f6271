/*
 * Shows the player's activeness today as a bar and a figure, the awards for a full day, and one
 * button to claim them. build() ties the button to its request, and show() repaints from the
 * activity's record and the player's own activeness. The tap works out its obstacle afresh, so it
 * doesn't depend on what was last painted.
 */
#include "base/text/texts.h"
#include "gamebase/widget/Obstacle.h"
#include "gamecore/player/task/activeness.h"
#include "gamelogic/activity/GmPage.h"
#include "gamelogic/common/qyItem.h"
#include "protocol/activity/Messages.h"
#include "protocol/records/GmGifts.h"

namespace {

enum Text { Title = 14007, Words = 14038 };

/// An award for a full day's chores.
class GmDailyActivePage : public GmPageOf<DailyActive> {
public:
    GmDailyActivePage(qyBaseWnd& window, const GmTab& tab) : GmPageOf(window, tab, "active") {}

    void build() override {
        onTapUnless(
            part<Button>("btnGet"), [this] { return obstacle(); },
            [this] { ask::WS_ActivityGm_DailyActive_Req(actId()); });
    }

private:
    void show() override {
        showHead();
        part<Progress>("bar").setPercent(activeness());
        setText("lbActive", fmt::format("{}/{}", numberText(activeness()), kFullActiveness));
        setClaim("btnGet", claimState(isFullyActive(), activity().State == 1));
        showAwards(part("awards"), activity().AwardList, {.name = false, .glow = true});
    }

    // The period is asked about first: a player who is both too late and short of activeness hears
    // only about the period.
    std::string obstacle() const {
        const std::string reason = notNow();
        return reason.empty() ? tellIf(!isFullyActive(), texts::TooLittleActivity) : reason;
    }
};

const GmPages registered = {gmPage<GmDailyActivePage>(Title, Words)};

}  // namespace
