/*
 * Fills a welfare tab with one row for each award record, out of the player's standing record and
 * the award table. Each refresh derives two days from them, the one to claim now and the one still
 * ahead, and these decide a row's marks, its taps and where the list starts. A claim only sends a
 * request; the rows change when refresh runs again.
 */
#include "base/text/qyLanguage.h"
#include "base/text/texts.h"
#include "gamelogic/common/showIconClaim.h"
#include "gamelogic/welfare/WelfarePage.h"
#include "protocol/records/StandingActivities.h"
#include "protocol/welfare/Messages.h"
#include "tables/welfare/qyActLoginDiamondTable.h"

namespace {

enum Text { Title = 11715, LoginsLeft = 11716 };

/// Awards for having come on so many days. The finger is at the latest one; a claim takes all that wait.
class qyActivityWnd_LoginDiamond : public WelfarePage {
public:
    explicit qyActivityWnd_LoginDiamond(qyBaseWnd& window) : WelfarePage(window, "loginDays") {}

    void build() override { setPicture("spBack", getLanguageImagePath("login_diamond.jpg")); }

    void refresh() override {
        const auto days = standing<LoginDays>("LoginDiamond");
        if (!days) return;
        const qyActLoginDiamondTable& table = g_ActLoginDiamondTable;
        // AwardCount is held against day numbers below: with 3, the records of days 1 to 3 count
        // as taken.
        const int taken = days->AwardCount, reached = days->LoginCount;
        setDigits("dgTaken", table.getGettedDiamond(taken));
        setDigits("dgToCome", table.getCanGetDiamond(taken));

        // A due of 0 means that nothing waits, and the list then starts at the next day instead.
        const int due = table.showFingerDay(reached, taken), next = table.showWaitDay(reached);
        const auto& records = table.records();
        // Each row looks its record up in the global table, since naming records in here would
        // make [=] copy the whole container.
        const auto showRecord = [=](Row& cell, int index) {
            const auto& record = g_ActLoginDiamondTable.records()[static_cast<std::size_t>(index)];
            showDay(cell, record, record.day <= taken, record.day == due);
            cell.setShown("wait", record.day == next);
            // With 5 days reached and the next award on day 7, the text tells of 2.
            cell.setText("lbWait", formatText(LoginsLeft, next - reached));
        };
        list().set(static_cast<int>(records.size()), showRecord);
        const auto marked = std::ranges::find(records, due != 0 ? due : next, &qyActLoginDiamondRecord::day);
        // If no record has the marked day, find gives the end, one past the last row: with 8 rows
        // the minimum turns 8 into 7.
        list().startAt(std::min(static_cast<int>(marked - records.begin()), list().count() - 1));
    }

private:
    static void showDay(Row& cell, const qyActLoginDiamondRecord& record, bool isTaken, bool isDue) {
        cell.setText("lbDay", formatText(texts::DayNumber, record.day));
        auto& icon = cell.part<qyItem>("icon");
        icon.refreshAward(record.award, {.name = false});
        showClaim(icon, claimState(isDue, isTaken));
        cell.setShown("finger", isDue);
        const std::function<void()> claim = [] { ask::WS_ActivityAct_LoginDiamondAward_Req(); };
        // A row that isn't due gets an empty handler, so that a tap set by an earlier refresh
        // can't claim again.
        cell.onTap(isDue ? claim : nullptr);
        icon.onTap(isDue ? claim : nullptr);
    }
};

const WelfareTabs registered = {{EActivityType::LoginDiamond, Title, &qyGiftHandler::hasLoginDiamondNotify,
                                 welfarePage<qyActivityWnd_LoginDiamond>,
                                 &qyGiftHandler::isLoginDiamondOpen}};

}  // namespace
