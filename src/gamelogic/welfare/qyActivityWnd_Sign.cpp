/*
 * Shows a round of daily awards, one row for each day, with the hero of the round beside them.
 * refresh takes the count of signed days from the standing record and derives from it which rows
 * are done, which one can be signed now and where the list starts. The hero is looked up apart
 * from that, so that it can be redrawn alone when the player's heroes change.
 */
#include "base/text/qyLanguage.h"
#include "base/text/texts.h"
#include "gamecore/player/hero/Events.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/welfare/qyActivityHandler.h"
#include "gamelogic/common/awardsText.h"
#include "gamelogic/common/showIconClaim.h"
#include "gamelogic/hero/Openers.h"
#include "gamelogic/hero/featuredHero.h"
#include "gamelogic/net/gainedHeroes.h"
#include "gamelogic/welfare/WelfarePage.h"
#include "protocol/records/StandingActivities.h"
#include "protocol/welfare/Messages.h"
#include "tables/hero/qyHeroTable.h"

namespace {

enum Text { Title = 10002, AboutLastDay = 10375, DaysLeft = 10376 };

/// An award for every day of a round, and the hero that is its last.
class qyActivityWnd_Sign : public WelfarePage {
public:
    explicit qyActivityWnd_Sign(qyBaseWnd& window) : WelfarePage(window, "sign") {}

    void build() override {
        onTap("btnPreview", [this] { onPreview(); });
        wnd.onWhileShown(qyGameEvent::Event_Update_Hero, [this] { showHero(); });
    }

    void refresh() override {
        const auto round = standing<SignIn>("DailySign");
        if (!round) return;
        setDigits("dgSigned", round->SignCount);
        setText("lbLeft", formatText(DaysLeft, round->LeftDays));
        showHero();
        const std::vector<Award>& awards = round->SignAward;
        // back() on an empty list is undefined, so the label is left alone then.
        if (!awards.empty())
            setText("lbAbout", formatText(AboutLastDay, awards.size(), awardsText({awards.back()})));

        const int signedDays = round->SignCount;
        // Rows count from 0, so the number of signed days is also the position of the next one.
        // With 3 signed, rows 0 to 2 are done and row 3, day 4, is due, unless today is signed
        // already; then none is.
        const auto showAward = [=, isTodayOpen = round->SignToday == 0](Row& day, const Award& award) {
            showDay(day, award, day.index() < signedDays, isTodayOpen && day.index() == signedDays);
        };
        list().fill(awards, showAward);
        // Once the whole round is signed the count lies one past the last row: 30 of 30 becomes
        // 29.
        list().startAt(std::min(signedDays, list().count() - 1));
    }

private:
    // Read afresh at each call, since the hero event and the preview button don't go through
    // refresh.
    static int hero() { return standing<SignIn>("DailySign").value_or(SignIn()).HeroTid; }
    void showHero() { showFeaturedHero(Parts(part("featured")), hero()); }

    static void showDay(Row& day, const Award& award, bool isSigned, bool isDue) {
        day.setText("lbDay", formatText(texts::DayNumber, day.index() + 1));
        auto& icon = day.part<qyItem>("icon");
        icon.refreshAward(award, {.name = false});
        showClaim(icon, claimState(isDue, isSigned));
        day.setShown("finger", isDue);
        const std::function<void()> sign = [] { ask::WS_ActivityAct_DailySign_Req(); };
        day.onTap(isDue ? sign : nullptr);
        icon.onTap(isDue ? sign : nullptr);
    }

    void onPreview() {
        // An id that the table doesn't know gives null, and the tap then does nothing.
        if (const qyHeroRecord* shown = g_HeroTable.getRecord(hero()))
            wnd.giveWayTo(showHeroPreview(shown->country, shown->id));
    }
};

const WelfareTabs registered = {
    {EActivityType::Sign, Title, &qyGiftHandler::hasSignGift, welfarePage<qyActivityWnd_Sign>}};

}  // namespace
