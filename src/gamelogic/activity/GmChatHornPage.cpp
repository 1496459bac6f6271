/*
 * Shows the gift for speaking through a horn, with one of two buttons. While gifts are waiting,
 * the player can collect them; otherwise a button leads to the chat, unless something forbids it.
 * build connects the buttons and show fills in numbers and picks the button, both reading the
 * current activity.
 */
#include "gamebase/widget/Obstacle.h"
#include "gamelogic/activity/GmPage.h"
#include "gamelogic/chat/speak.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/scene/qyLinkHelper.h"
#include "protocol/activity/Messages.h"
#include "protocol/records/GmGifts.h"
#include "tables/chat/ChatLimits.h"

namespace {

// Text ids for the page's title and its explanation.
enum Text { Title = 14029, Words = 14058 };

/// A gift for every word spoken through a horn.
class GmChatHornPage : public GmPageOf<ChatHornGift> {
public:
    GmChatHornPage(qyBaseWnd& window, const GmTab& tab) : GmPageOf(window, tab, "horn") {}

    void build() override {
        // AwardCount is read at the tap, not when the page is built, so the request carries the
        // count as it stands then.
        onTap("btnGet", [this] { ask::WS_ActivityGm_GetChatHornGift_Req(actId(), activity().AwardCount); });
        // Two obstacles in order: the activity's own reason comes first, and the horn's VIP lock
        // is asked about only if that is empty. An empty result means the way is free.
        const auto whyNot = [this] {
            const std::string reason = notNow();
            return reason.empty() ? speakingLock(kHornVipLevel) : reason;
        };
        onTapUnless(part<Button>("btnGo"), whyNot, [] { qyLinkHelper::execLink("chatgift"); });
    }

private:
    void show() override {
        const ChatHornGift& horn = activity();
        showHead();
        showAwards(part("awards"), horn.AwardList, {.name = false, .glow = true});
        // AwardCount over TotalCount, so 3 of 10 reads "3/10".
        setDigits("dgCount", fmt::format("{}/{}", horn.AwardCount, horn.TotalCount));
        setDigits("dgLimit", horn.Limit);
        // The two conditions are opposites, so exactly one of the buttons is visible.
        setShown("btnGet", horn.waiting() > 0);
        setShown("btnGo", horn.waiting() <= 0);
    }
};

const GmPages registered = {gmPage<GmChatHornPage>(Title, Words)};

}  // namespace
