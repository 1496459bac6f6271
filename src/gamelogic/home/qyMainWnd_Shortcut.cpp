/*
 * Runs two bars of activity buttons, a banner for newcomers and the button of a growth gift, all
 * filled from the player's handlers. refresh() redraws the whole panel and onSecond() calls it
 * again each second, so times and visibility follow the data without events. After redrawing,
 * onSecond() tells two reminders whether the open server ranking or the current state of the
 * legion war has run out. What is drawn also serves as state: the visibility of the gift's button
 * decides whether an offer counts as new and whether it may be opened.
 */
#include "gamelogic/home/qyMainWnd_Shortcut.h"

#include "base/text/TimeText.h"
#include "base/text/qyLanguage.h"
#include "base/text/texts.h"
#include "base/util/Durations.h"
#include "gamebase/widget/RedDot.h"
#include "gamecore/player/legion/qyLegionHandler.h"
#include "gamecore/player/legionwar/qyLegionWarHandler.h"
#include "gamecore/player/newcomer/qyActivityNewerHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/qyTimeHandler.h"
#include "gamecore/player/serverNow.h"
#include "gamecore/player/told.h"
#include "gamecore/player/vip/qyVipHandler.h"
#include "gamelogic/gift/Openers.h"
#include "gamelogic/home/Shortcuts.h"
#include "gamelogic/newcomer/Openers.h"
#include "protocol/legionwar/Messages.h"
#include "protocol/rank/Messages.h"
#include "protocol/records/Ranks.h"

namespace {

enum Text { CanBeTaken = 10450, Events = 21302 };

/// Of the buttons beside the one for more.
constexpr int kMostInFirst = 6;
/// By this number the server knows who asks for the state of the war.
constexpr int kAskedByShortcut = 12;
/// An offer lasts a day, and is fresh in its first seconds.
constexpr double kOfferSeconds = kDay, kFreshSeconds = 10;

struct Banner {
    int day;
    int text;
};
/// The days with a great award for newcomers. The banner offers the one that waits, else advertises the next,
/// and stays with the last.
constexpr Banner kBanners[] = {{2, 11509}, {3, 11510}, {7, 11511}};

// Tomorrow is told by the time left of today, later days by their number: 1 gives the clock, 3
// gives three days. A day that is here or past gives no text, which leaves the time line of the
// banner blank.
std::string timeUntilDay(int daysAhead) {
    if (daysAhead <= 0) return "";
    return getStringTable(texts::LeftCaption) +
           (daysAhead == 1 ? g_Self->kTimeHandler->getDayLeftTime() : formatText(texts::Days, daysAhead));
}

// An end of 0 is ruled out first, as it would otherwise count as a moment long past.
bool hasOpenServerRankEnded() {
    const std::int64_t end = told(&OpenServerRankings::EndTm);
    return end != 0 && secondsUntil(end) < 0;
}

// Holds only for a member of a legion whose war data is known; without these checks the time left
// would be read from a state nobody has.
bool hasLegionWarStateEnded() {
    const qyLegionWarHandler& war = *g_Self->kLegionWarHandler;
    return g_Self->kLegionHandler->isInLegion() && war.isKnown() &&
           war.getTimeLeftByState(war.getState()) == 0;
}

/// Of the first growth gift that is on offer; 0 without one.
double offerSecondsLeft() {
    const auto offer = g_Self->kVipHandler->getGrowthGift().offer;
    return offer ? secondsUntil(offer->EndTm) : 0;
}

}  // namespace

qyMainWnd_Shortcut::qyMainWnd_Shortcut()
    : HomePanel("home/home_shortcuts"),
      first_(part("first"), layout(), standingShortcuts(), EntryBar::Kind::Events),
      second_(part("second"), layout(), eventShortcuts(), EntryBar::Kind::Events),
      openServerRank_(MSG_ID::WS_ActivityOpenSer_GetData_Req),
      legionWar_(MSG_ID::WS_LegionWar_GetBaseInfo_Req, Value::record({{"caller", kAskedByShortcut}})) {
    onTap("btnMore", [this] {
        showsEvents_ = !showsEvents_;
        refresh();
    });
    onTap("btnBanner", [this] { showBannerWnd(bannerDay_); });
    onTap("btnBannerClose", [this] {
        isBannerClosed_ = true;
        refreshBanner();
    });
    onTap("btnGrowth", [] { showGrowthGift(); });
    // Must come before the first refresh(): refreshGrowthGift() takes a visible button for an
    // offer seen earlier, and one that has just begun would then not count as fresh.
    setShown("btnGrowth", false);
    RedDot::on(part("btnMore")).takeTurns("events");
    // The urgency is worked out anew at each call, since what waits in the second bar changes.
    // firstCall() may be empty, hence the fallback.
    RedDot::on(part("btnMore")).setUrgency([this] { return firstCall().value_or(Urgency()); });
    refresh();
}

void qyMainWnd_Shortcut::refresh() {
    first_.refresh();
    second_.refresh();
    // Both bars are up to date before they share out the buttons, and refreshMore() comes after,
    // because it judges by what is visible in "second".
    first_.shareWith(part("second"), kMostInFirst);
    refreshMore();
    refreshBanner();
    refreshGrowthGift();

    // On a narrow screen a full line would reach the features on the left.
    Node& bars = part("bars");
    Node& more = part("second");
    more.setScale(std::min(1.0F, bars.parent()->contentSize().width / more.contentSize().width));
    arrange(bars);
}

void qyMainWnd_Shortcut::onSecond() {
    refresh();
    openServerRank_.update(hasOpenServerRankEnded());
    legionWar_.update(hasLegionWarStateEnded());
}

/// All but a few lie behind a button of their own, for two bars would cover the city.
void qyMainWnd_Shortcut::refreshMore() {
    const Node& more = part("second");
    // Without a visible child there is nothing to unfold, so both the button and the bar go.
    // showsEvents_ is kept, and the bar returns as the player left it.
    const bool hasMore = std::ranges::any_of(more.children(), &Node::isVisible);
    setShown("btnMore", hasMore);
    setShown("second", hasMore && showsEvents_);
    setText("lbMore", getStringTable(showsEvents_ ? texts::Fold : Events));
    part("arrow").setRotation(showsEvents_ ? 0 : 180);
    // The dot speaks for hidden buttons only; once the bar is unfolded they can be seen
    // themselves.
    RedDot::on(part("btnMore")).setWanted(!showsEvents_ && firstCall());
}

std::optional<Urgency> qyMainWnd_Shortcut::firstCall() {
    const Node& more = part("second");
    const auto one = first_.firstCallIn(more), other = second_.firstCallIn(more);
    // An empty optional is less than any value. With two calls min picks the smaller, with one
    // call max picks the one that exists, and with none the result stays empty.
    return one && other ? std::min(one, other) : std::max(one, other);
}

void qyMainWnd_Shortcut::refreshBanner() {
    const NewerEvent& event = g_Self->kActivityNewerHandler->first;
    setShown("btnBanner", !isBannerClosed_ && event.leftTime() > 0);
    // Keeps the count of days from starting below 1, so day 2 is at most one day ahead.
    const int today = std::max(event.today(), 1);
    const auto waits = [&](const Banner& banner) { return event.hasLoginGift(banner.day); };
    const auto isAhead = [&](const Banner& banner) { return banner.day > today; };
    const Banner* shown = std::ranges::find_if(kBanners, waits);
    const bool canBeTaken = shown != std::end(kBanners);
    // The search stops before the last banner and returns it when nothing matches, so the pointer
    // can be followed in each case. With no gift waiting, day 2 advertises day 3, day 5 advertises
    // day 7, and day 9 stays with day 7 and shows no time.
    if (!canBeTaken) shown = std::find_if(std::begin(kBanners), std::end(kBanners) - 1, isAhead);
    bannerDay_ = shown->day;
    setText("lbBanner", getStringTable(shown->text));
    setText("lbBannerTime", canBeTaken ? getStringTable(CanBeTaken) : timeUntilDay(shown->day - today));
}

void qyMainWnd_Shortcut::refreshGrowthGift() {
    const double left = offerSecondsLeft();
    Node& offer = part("btnGrowth");
    // Fresh means that the button was hidden and almost the whole day is left. An offer first seen
    // 4 seconds after its start is fresh, one first seen an hour later is not. The mark then
    // outlasts those seconds, until the offer is opened by a check or ends. Visibility is read
    // here before it is set below.
    const bool begins = !offer.isVisible() && std::abs(left - kOfferSeconds) <= kFreshSeconds;
    isOfferFresh_ = left > 0 && (isOfferFresh_ || begins);
    offer.setVisible(left > 0);
    setText("lbGrowthTime", formatText(10245, qyUtil::timeLeftText(left)));
}

void qyMainWnd_Shortcut::mainFunCheckGiftWnd() {
    if (isOfferFresh_) loginCheckGiftWnd();
}

void qyMainWnd_Shortcut::loginCheckGiftWnd() {
    if (!part("btnGrowth").isVisible()) return;
    // Cleared before opening, so mainFunCheckGiftWnd() doesn't open the same offer again on the
    // next return to the city.
    isOfferFresh_ = false;
    showGrowthGift();
}
