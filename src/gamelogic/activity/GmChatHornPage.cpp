#include "gamecore/net/qyWsMsgHandler.h"
#include "gamelogic/activity/GmPage.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/scene/qyLinkHelper.h"

namespace {

/// A gift for every word spoken through a horn.
class GmChatHornPage : public GmPage {
public:
    GmChatHornPage(qyBaseWnd& window, const GmTab& tab) : GmPage(window, tab, "horn") {}

    void build() override {
        onTap("btnGet", [this] {
            g_WsMsgHandler->WS_ActivityGm_GetChatHornGift_Req(actId(), activity()["AwardCount"]);
        });
        onTap("btnGo", [] { qyLinkHelper::execLink("chatgift"); });
    }

private:
    void show() override {
        constexpr int kWords = 14058;
        const double taken = activity()["AwardCount"].number(), earned = activity()["TotalCount"].number();
        showHead(kWords);
        showAwards(part("awards"), readAwards(activity()["AwardList"]), {.name = false, .glow = true});
        setDigits("dgCount", numberText(taken) + "/" + numberText(earned));
        setDigits("dgLimit", activity()["Limit"].number());
        setShown("btnGet", taken < earned);
        setShown("btnGo", taken >= earned);
    }
};

const GmPages registered = {{"ChatHornGift", gmPage<GmChatHornPage>}};

}  // namespace
