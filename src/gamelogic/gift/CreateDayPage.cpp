/*
 * Shows the awards for one of two days, 15 or 30, and lets the player claim them. day_ holds the
 * chosen tab: a tap sets it and redraws, and award and claim read it. Two times count down side by
 * side, ActLeftTm for the whole event and LeftTm for the award of the chosen day.
 */
#include "base/text/TimeText.h"
#include "base/text/texts.h"
#include "base/util/Durations.h"
#include "gamebase/widget/RedDot.h"
#include "gamebase/widget/qyBubble.h"
#include "gamecore/player/gift/qyGiftHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/serverNow.h"
#include "gamecore/player/welfare/standingActivity.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/gift/GiftPage.h"
#include "protocol/welfare/Messages.h"

namespace {

enum Text { TooEarly = 10108 };

constexpr int kHalf = 15, kFull = 30;

CreateDayAward told() { return standing<CreateDayAward>("CreateDayAward").value_or(CreateDayAward()); }
// Adds a whole day before the text is made, so callers pass the bare seconds left.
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
            // Asks by the tab's own day and not by day_, so the tab that isn't selected can carry
            // a dot too.
            redDot(tabOf(day), [day] { return g_Self->kGiftHandler->hasCreateDayGiftByDay(day); });
        }
        onTap("btnClaim", [this] { claim(); });
    }

    void refresh() override {
        for (const int day : {kHalf, kFull}) part<Button>(tabOf(day)).setSelected(day == day_);
        setShown("title15", day_ == kHalf);
        setShown("title30", day_ == kFull);
        const CreateDayAward::Day shown = award();
        showAll(shown.AwardList);
        const double left = secondsUntil(told().ActLeftTm);
        setText("lbActivity", left < 0 ? getStringTable(texts::EventIsOver)
                                       : getStringTable(texts::EventEndsIn) + lastingText(left));
        const double wait = secondsUntil(shown.LeftTm);
        // The award is ripe from the moment LeftTm is reached: a wait of 0 can be claimed and
        // leaves lbWait empty, while a wait of 1 shows the text.
        setClaim("btnClaim", claimState(wait <= 0, shown.isTaken()));
        setText("lbWait", wait > 0 ? getStringTable(texts::LeftCaption) + lastingText(wait) : "");
    }

private:
    static std::string tabOf(int day) { return fmt::format("day{}", day); }
    // Without a record for the day, the page works with an empty Day instead of stopping.
    CreateDayAward::Day award() const {
        return g_Self->kGiftHandler->getCreateDayAward(day_).value_or(CreateDayAward::Day());
    }

    /// The first one shines, whatever it is.
    void showAll(const std::vector<Award>& awards) {
        showAwards(part("awards"), awards, {.name = false, .glow = true});
        // Comes after showAwards, which fills the items. Places count from 1, and an empty list
        // has no first item to light up.
        if (!awards.empty()) part<qyItem>("awards.award.1").setGlow(true);
    }

    void claim() const {
        // Measured again at the tap, since the wait may have ended after the last refresh.
        if (secondsUntil(award().LeftTm) > 0) return g_Bubble.bubbleInfo(TooEarly);
        if (award().isTaken()) return g_Bubble.bubbleInfo(texts::AwardIsTaken);
        ask::WS_ActivityAct_CreateDayAward_Req(day_);
    }

    int day_ = kHalf;
};

const GiftPages registered = {{EGiftType::CreateDay, giftPage<CreateDayPage>}};

}  // namespace
