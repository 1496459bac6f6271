#include "base/text/texts.h"
#include "gamebase/widget/qyBubble.h"
#include "gamecore/player/task/activeness.h"
#include "gamelogic/activity/GmPage.h"
#include "gamelogic/common/qyItem.h"
#include "protocol/activity/Messages.h"
#include "protocol/records/GmGifts.h"

namespace {

enum Text { Words = 14038 };

/// An award for a full day's chores.
class GmDailyActivePage : public GmPageOf<DailyActive> {
public:
    GmDailyActivePage(qyBaseWnd& window, const GmTab& tab) : GmPageOf(window, tab, "active") {}

    void build() override {
        onTap("btnGet", [this] { claim(); });
    }

private:
    void show() override {
        showHead(Words);
        part<Progress>("bar").setPercent(activeness());
        setText("lbActive", fmt::format("{}/{}", numberText(activeness()), kFullActiveness));
        setClaim("btnGet", claimState(isFullyActive(), activity().State == 1));
        showAwards(part("awards"), activity().AwardList, {.name = false, .glow = true});
    }

    void claim() {
        if (!isOpenOrTell()) return;
        if (!isFullyActive()) return g_Bubble.bubbleInfo(texts::TooLittleActivity);
        ask::WS_ActivityGm_DailyActive_Req(actId());
    }
};

const GmPages registered = {{"DailyActive", gmPage<GmDailyActivePage>}};

}  // namespace
