/*
 * Shows seven daily gifts that depend on the day's chores, and the progress to the next VIP level.
 * build writes the amounts, which come from a table, and refresh sets what changes: the state of
 * each day and the level bar. A tap checks the standing record again before it asks for the gift,
 * so it doesn't rely on what was last drawn.
 */
#include "base/text/AmountText.h"
#include "base/text/qyLanguage.h"
#include "base/text/texts.h"
#include "gamebase/widget/qyBubble.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/task/activeness.h"
#include "gamecore/player/told.h"
#include "gamelogic/common/showIconClaim.h"
#include "gamelogic/vip/Openers.h"
#include "gamelogic/welfare/WelfarePage.h"
#include "protocol/records/StandingActivities.h"
#include "protocol/records/VipInfo.h"
#include "protocol/welfare/Messages.h"
#include "tables/vip/qyVipTable.h"
#include "tables/welfare/qyActLoginVipTable.h"

namespace {

// The layout must have parts named day.1 to day.7, as build and refresh reach for each.
constexpr int kDays = 7;
enum Text { Title = 10001, TooLittleDone = 10087, ActiveToday = 11351 };

/// A gift on each of seven days on which the chores are done, and how far the next VIP level is.
class qyActivityWnd_Vip : public WelfarePage {
public:
    explicit qyActivityWnd_Vip(qyBaseWnd& window) : WelfarePage(window, "chores") {}

    void build() override {
        for (int day = 1; day <= kDays; ++day) {
            cellOf(day).setDigits("dgAmount", g_ActLoginVipTable.getDiamondByDay(day));
            onTap(nameOf(day), [day] { onGet(day); });
        }
        onTap("btnVip", [this] { onGotoVip(); });
    }

    void refresh() override {
        const auto gift = standing<ChoreDays>("LoginVip");
        if (!gift) return;
        setText("lbActive", getStringTable(ActiveToday) + numberText(activeness()));
        const int today = gift->Day;
        const bool isTaken = gift->isTaken();
        for (int day = 1; day <= kDays; ++day) {
            // Earlier days count as past whether or not their gift was taken. On day 3 with its
            // gift untaken, days 1 and 2 are greyed, and day 3 waits once the chores are done.
            const bool isPast = day < today || (day == today && isTaken);
            const ClaimState state = claimState(day == today && isFullyActive(), isPast);
            showClaimWord(cellOf(day), state);
            cellOf(day).part("spHeap").setGrey(isPast);
            cellOf(day).setShown("glow", state == ClaimState::Waiting);
        }
        showVipLevel();
    }

private:
    static std::string nameOf(int day) { return fmt::format("day.{}", day); }
    Parts cellOf(int day) { return Parts(part(nameOf(day))); }

    void showVipLevel() {
        constexpr double kBarSeconds = 0.1;
        const int highest = g_VipTable.highest(&qyVipRecord::vipLevel), level = g_Self->getVipLevel();
        setDigits("dgLevel", level);
        // At the highest level there is no next one, so both numbers are the same.
        setDigits("dgNext", std::min(level + 1, highest));
        // The level is known without this record; the text and the bar need it and keep their
        // former state until it comes.
        if (!isTold<VipInfo>()) return;

        const auto growth = told(&VipInfo::VipBaseInfo);
        const bool isHighest = level >= highest;
        setText("lbExp", isHighest ? getStringTable(texts::HighestLevel)
                                   : amountText(growth.Exp) + "/" + amountText(growth.NextTotalExp));
        // With 300 of 1200 the bar goes to 25. The highest level, or a total of 0 or less, counts
        // as full, which also avoids dividing by zero.
        const double percent =
            isHighest || growth.NextTotalExp <= 0 ? 100 : 100 * growth.Exp / growth.NextTotalExp;
        auto& bar = part<Progress>("bar");
        // An earlier run is stopped first, so that two don't pull at the bar; the new one sets out
        // from wherever it was left.
        bar.stopActions();
        bar.run(bar.change(kBarSeconds, bar.percent(), percent));
    }

    static void onGet(int day) {
        const auto gift = standing<ChoreDays>("LoginVip");
        // Taps on other days are ignored without a word. Only today's gift gets as far as the hint
        // about the chores, and one already taken sends nothing.
        if (!gift || day != gift->Day) return;
        if (!isFullyActive()) return g_Bubble.bubbleInfo(TooLittleDone);
        if (!gift->isTaken()) ask::WS_ActivityAct_LoginVip_Req();
    }

    void onGotoVip() {
        wnd.hide();
        showVipBuyWnd();
    }
};

const WelfareTabs registered = {{EActivityType::Vip, Title, &qyGiftHandler::hasVIPGift,
                                 welfarePage<qyActivityWnd_Vip>, &qyGiftHandler::isLoginVipOpen}};

}  // namespace
