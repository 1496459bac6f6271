/*
 * Runs the tavern's tabs and plays a draw from its answer to its result. The answer's event starts
 * playDraw, or finishDraw directly when the animation is off or the window is hidden; finishDraw
 * refreshes the page and opens the window with the result. During the animation the window is
 * locked, and isDrawing_ records that a result is still owed. Choosing a tab goes through bopen
 * and doSelectTab, while red dots, grey tabs and the money panel are set together in
 * refreshNotify.
 */
#include "gamelogic/tavern/qyBarWnd.h"

#include "base/event/qyGameEvent.h"
#include "gamebase/audio/qyAudioSystem.h"
#include "gamebase/widget/RedDot.h"
#include "gamebase/widget/qyBubble.h"
#include "gamecore/player/activity/Events.h"
#include "gamecore/player/activity/gmActivities.h"
#include "gamecore/player/activity/qyGmActivityHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/role/qySetHandler.h"
#include "gamecore/player/shop/Events.h"
#include "gamecore/player/tavern/Events.h"
#include "gamecore/player/tavern/qyPubHandler.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/tavern/BarPage.h"
#include "gamelogic/tavern/Openers.h"
#include "protocol/activity/Messages.h"
#include "tables/hero/qyHeroTable.h"

namespace {

enum Text { NoCountryPool = 11486, NoTimeHero = 11487 };

// An empty text means that the tab is open. The time tab needs a running activity, the country tab
// a pool from the server; the others have no obstacle.
std::string whyClosed(EBarTab tab) {
    if (tab == EBarTab::Time && gmActivities("LimitTimeHero").empty()) return getStringTable(NoTimeHero);
    const bool isMissing = tab == EBarTab::Country && !qyPubHandler::pool(EBarType::Country);
    return isMissing ? getStringTable(NoCountryPool) : "";
}

// The money that is shown above a tab, and whether its red dot is wanted.
struct Tab {
    EBarTab tab;
    std::vector<std::string> money;
    bool (*hasGift)();
};
// The functions capture nothing and reach for g_Self when called, so the table can be built before
// there is a player.
const Tab kTabs[] = {
    {EBarTab::Normal, {"Diamond", "BarMoney"}, [] { return g_Self->kPubHandler->hasNormalGift(); }},
    {EBarTab::Friend,
     {"Diamond", "BarCard", "FriendPoint"},
     [] { return g_Self->kPubHandler->hasFriendGift(); }},
    {EBarTab::Country, {"Diamond", "BarMoney"}, [] { return g_Self->kPubHandler->hasCountryGift(); }},
    {EBarTab::Time, {"Diamond", "TigerTally"}, [] { return g_Self->kGmActivityHandler->hasTimeHeroGift(); }},
};

// Times are in seconds from the start: riseAt is when the rising sound comes, length when the
// result follows.
struct DrawShow {
    std::string_view animation;
    double length;
    double riseAt;
};
// 80.0 / 30 is about 2.67 seconds, with the sound at about 1.37.
constexpr DrawShow kWithoutHero{"animation1", 80.0 / 30, 41.0 / 30};
constexpr DrawShow kWithHero{"animation2", 4, 2.7};
constexpr DrawShow kWithGreatHero{"animation3", 160.0 / 30, 121.0 / 30};

// The best hero decides: one of rarity S or above ends the search at once, a lesser one counts
// unless a better follows, and things alone leave the show without a hero.
const DrawShow& showOf(const std::vector<Award>& awards) {
    const DrawShow* show = &kWithoutHero;
    for (const Award& award : awards) {
        if (award.awardType != ECommonAwardType::Hero) continue;
        if (g_HeroTable.getHeroRarity(award.awardId) >= static_cast<int>(ERarityType::S))
            return kWithGreatHero;
        show = &kWithHero;
    }
    return *show;
}

/// Whoever waits for the reveal of a hero goes on at once when none comes. False when nothing is shown.
bool openResult() {
    const std::vector<Award> awards = g_Self->kPubHandler->AwardList;
    // The callback is emptied before it is used, so it runs once, and one that is set while it
    // runs is not lost.
    const auto goOn = std::exchange(g_Self->kPubHandler->callBack, {});
    // A single hero's window takes the callback over and calls it in its own time; in the other
    // cases it runs here, before a result opens.
    if (awards.size() == 1 && awards.front().awardType == ECommonAwardType::Hero)
        return showPubGetHeroWnd(awards.front(), goOn, false, true) != nullptr;
    if (goOn) goOn();
    if (awards.empty()) return false;
    return (awards.size() > 1 ? showPubGetTenWnd(awards) : showPubGetItemWnd(awards.front())) != nullptr;
}

}  // namespace

qyBarWnd::qyBarWnd() : qyTabWnd("tavern/bar") {}

void qyBarWnd::build() {
    // The pool is captured by value, since the loop's variable is gone when a page is made later.
    for (const EBarTab pool : {EBarTab::Normal, EBarTab::Friend, EBarTab::Country})
        addPage(pool, [this, pool] { return createBarPool(*this, pool); });
    addPage(EBarTab::Time, [this] { return createBarTime(*this); });

    onTap("btnRate", [this] { currPage()->onRate(); });
    onTap("btnPreview", [this] { currPage()->onPreview(); });
    part<TickBox>("btnSet").onChange([this] { onSet(); });
    part("btnTouch").setTouchBarrier(true);

    using namespace qyGameEvent;
    on(Event_BarDraw_Ack, [this] { onBarDrawAck(); });
    on({Event_BarTarget_Ack, Event_SetCountry_Ack, Event_GoldTouch_Ack, Event_Activity_Bar50_Ack,
        Event_NewDay, Event_Reconnected},
       [this] { onUpdateAck(); });
    // These events go to the time page even while another tab is shown.
    on(Event_GmTimeHero_Ack, [this] { refreshBarTime(&BarPage::onTimeHeroAck); });
    on(Event_GmActivity_Ack, [this] { refreshBarTime(&BarPage::refresh); });

    refreshSet();
    initTab(EBarTab::E_MAX);
}

void qyBarWnd::refresh(EBarTab tab) {
    refreshSet();
    // Set before the tab is selected, as doSelectTab uses it up.
    needReq_ = true;
    // A tab of 0 counts as the first. A closed one has its reason told by bopen, and the normal
    // pool opens instead.
    const int wanted = std::max(static_cast<int>(tab), 1);
    selectTab(bopen(wanted) ? wanted : static_cast<int>(EBarTab::Normal));
}

void qyBarWnd::onShown() {
    // Clears what an earlier draw may have left behind: the effect, the hidden tabs and the lock.
    setShown("effect", false);
    setDrawNodeVisible(true);
    setButtonEnabled(true);
    g_Audio.playSound("audio/sound/pub_show.mp3");
}

/// Closed from outside in the middle of a draw, it shows the result at once.
void qyBarWnd::onHidden() {
    // The pending sequence is stopped by finishDraw, so the result does not open a second time.
    if (isDrawing_) finishDraw();
    if (BarPage* time = barPage(EBarTab::Time)) time->endDraw();
}

void qyBarWnd::requestClose(CloseReason reason) {
    // While locked, the window gives way only to a close that comes from an event.
    if (!isLocked_ || reason == CloseReason::Event) qyTabWnd::requestClose(reason);
}

void qyBarWnd::setButtonEnabled(bool enabled) {
    isLocked_ = !enabled;
    setShown("btnTouch", isLocked_);
    part<Button>("btnClose").setEnabled(enabled);
}

void qyBarWnd::setDrawNodeVisible(bool visible) {
    for (const auto* name : {"tabs", "nodePreView"}) setShown(name, visible);
    if (moneyPanel()) moneyPanel()->setVisible(visible);
}

// --- Tabs -------------------------------------------------------------------------------------------------

BarPage* qyBarWnd::barPage(EBarTab tab) const { return page<BarPage>(tab); }
BarPage* qyBarWnd::currPage() const { return shownPage<BarPage>(); }

bool qyBarWnd::bopen(int tab) {
    const std::string obstacle = whyClosed(EBarTab{tab});
    // The reason is told here, so asking bopen is never silent; refreshNotify therefore uses
    // whyClosed.
    if (!obstacle.empty()) g_Bubble.bubbleInfo(obstacle);
    return obstacle.empty();
}

void qyBarWnd::doSelectTab() {
    const auto tab = currTab<EBarTab>();
    setShown("btnPreview", tab != EBarTab::Time);
    // The flag is tested after the tab, so it is used up only when the time tab is really chosen.
    if (tab == EBarTab::Time && std::exchange(needReq_, false)) ask::WS_ActivityGm_GetData_Req();
    // Has to come before refreshNotify, which then sets the dots anew.
    if (tab == EBarTab::Country) g_Self->kSetHandler->setBarCountryFirstRed();
    refreshNotify();
}

void qyBarWnd::refreshNotify() {
    for (const Tab& row : kTabs) {
        const int tab = static_cast<int>(row.tab);
        auto& button = part<Button>(fmt::format("tab{}", tab));
        button.setGrey(!whyClosed(row.tab).empty());
        RedDot::on(button).setWanted(row.hasGift());
        if (tab == currTab()) setMoney(row.money);
    }
}

void qyBarWnd::onUpdateAck() {
    if (currPage()) currPage()->refresh();
    refreshNotify();
}

// Calling through the pointer still reaches the page's own override. Nothing happens to a page
// that does not exist yet, but the tabs are brought up to date.
void qyBarWnd::refreshBarTime(void (BarPage::*refresh)()) {
    if (BarPage* time = barPage(EBarTab::Time)) (time->*refresh)();
    refreshNotify();
}

void qyBarWnd::onSecond() {
    // Counts from 3 to 2, 1 and 0, a step each second; with the animation off the wait ends at the
    // next second.
    pubTmCool = effect_state ? std::max(pubTmCool - 1, 0) : 0;
    qyTabWnd::onSecond();
}

void qyBarWnd::refreshSet() {
    // The stored setting is the source; the field and the tick are just copies of it.
    effect_state = g_Self->kSetHandler->getChoukaEffectState();
    part<TickBox>("btnSet").setTicked(effect_state);
}

void qyBarWnd::onSet() {
    g_Self->kSetHandler->setChoukaEffectState(!effect_state);
    refreshSet();
}

// --- Draws ------------------------------------------------------------------------------------------------

bool qyBarWnd::drawAgain(int count) {
    // Looks for the page of the last draw's pool, not the shown one; without that page the draw is
    // refused.
    BarPage* pool = barPage(g_Self->kPubHandler->lastbarTab);
    return pool && pool->onBar(count);
}

void qyBarWnd::onBarDrawAck() {
    // A hidden window has nobody to play for, so the result comes directly.
    if (effect_state && isShow())
        playDraw();
    else
        finishDraw();
}

void qyBarWnd::playDraw() {
    constexpr double kShortestRest = 0.1;
    const DrawShow& show = showOf(g_Self->kPubHandler->AwardList);
    Node& effect = part("effect");
    effect.setVisible(true);
    part<Skeleton>("effectChouka").play(show.animation, false);
    g_Audio.playSound("audio/sound/pub.mp3");

    // Ends a sequence still running from an earlier draw, which would otherwise finish this one
    // too soon.
    effect.stopActions();
    isDrawing_ = true;
    setButtonEnabled(false);
    // With a hero the sound comes at 2.7 seconds and the result 1.3 later, at 4. The shortest rest
    // keeps the second wait above zero should riseAt ever reach length.
    effect.run(engine::sequence(engine::wait(show.riseAt),
                                engine::call([] { g_Audio.playSound("audio/sound/rise_normal.mp3"); }),
                                engine::wait(std::max(show.length - show.riseAt, kShortestRest)),
                                engine::call([this] { finishDraw(); })));
}

/// The window stays locked until its result is closed.
void qyBarWnd::finishDraw() {
    isDrawing_ = false;
    part("effect").stopActions();
    setShown("effect", false);
    // The page and the dots are refreshed first, so that they are up to date beneath the result.
    onUpdateAck();
    // With no result window there is none whose closing could end the lock, so it ends here.
    if (!openResult()) setButtonEnabled(true);
}

// Ties the opener and the two calls declared in Openers.h to this window; drawInBar is how
// DrawOffer reaches drawAgain.
static const RegisterWnd<qyBarWnd> registered(showBarWnd, setBarButtonEnabled, drawInBar);
