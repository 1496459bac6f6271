#include "base/text/TimeText.h"
#include "base/util/Durations.h"
#include "gamebase/widget/RedDot.h"
#include "gamebase/widget/qyBubble.h"
#include "gamecore/GameData.h"
#include "gamecore/net/qyWsMsgHandler.h"
#include "gamecore/player/activity/ActivityRecords.h"
#include "gamecore/player/gift/qyGiftHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/gift/GiftPage.h"
#include "tables/common/ClaimState.h"

namespace {

enum Text { Taken = 10100, TooEarly = 10108, ActivityLeft = 10420, Left = 10421, Over = 10455 };

constexpr int kHalf = 15, kFull = 30;

double secondsLeft(const Value& end) { return end.isNothing() ? 0 : secondsUntil(end); }
std::string lastingText(double seconds) { return qyUtil::getExpireTime(seconds + kDay); }

/// Awards for who still plays half a month and a month after the role was made.
class CreateDayPage : public GiftPage {
public:
    explicit CreateDayPage(qyBaseWnd& window) : GiftPage(window, "create_day") {}

    void build() override {
        for (const int day : {kHalf, kFull}) {
            onTap(tabOf(day), [this, day] {
                day_ = day;
                refresh();
            });
            redDot(tabOf(day), [day] { return g_Self->kGiftHandler->hasCreateDayGiftByDay(day); });
        }
        redDot("btnClaim", [this] { return g_Self->kGiftHandler->hasCreateDayGiftByDay(day_); });
        onTap("btnClaim", [this] { claim(); });
    }

    void refresh() override {
        for (const int day : {kHalf, kFull}) part<Button>(tabOf(day)).setSelected(day == day_);
        setShown("title15", day_ == kHalf);
        setShown("title30", day_ == kFull);
        showAll(readAwards(award()["AwardList"]));
        part<Button>("btnClaim").setGrey(isTaken());
        const double left = secondsLeft(g_GameData["ActivityAct"]["CreateDayAward"]["ActLeftTm"]);
        setText("lbActivity",
                left < 0 ? getStringTable(Over) : getStringTable(ActivityLeft) + lastingText(left));
        const double wait = secondsLeft(award()["LeftTm"]);
        setText("lbWait", wait > 0 ? getStringTable(Left) + lastingText(wait) : "");
    }

private:
    static std::string tabOf(int day) { return fmt::format("day{}", day); }
    const Value& award() const { return g_Self->kGiftHandler->getCreateDayAward(day_); }
    bool isTaken() const { return readAs<ClaimState>(award()["State"]) == ClaimState::Taken; }

    /// The first one shines, whatever it is.
    void showAll(const std::vector<Award>& awards) {
        showAwards(part("awards"), awards, {.name = false, .glow = true});
        if (!awards.empty()) part<qyItem>("awards.award.1").setGlow(true);
    }

    void claim() const {
        if (secondsLeft(award()["LeftTm"]) > 0) return g_Bubble.bubbleInfo(TooEarly);
        if (isTaken()) return g_Bubble.bubbleInfo(Taken);
        g_WsMsgHandler->WS_ActivityAct_CreateDayAward_Req(day_);
    }

    int day_ = kHalf;
};

const GiftPages registered = {{EGiftType::CreateDay, giftPage<CreateDayPage>}};

}  // namespace
