/*
 * Builds the table of timed events for one of the home screen's two shortcut bars. Each row joins
 * a button to what a tap does, to a count of waiting things for its red dot and to an EntryLook
 * that says whether and how it shows. Most rows of the operators' activities share lookOf, which
 * turns an activity's times into a countdown, a result notice or nothing; bosses, legion war and
 * season work out their own. Nothing is stored here: the rows read the player's handlers anew
 * whenever they are asked, so the bar follows the server's data without being rebuilt.
 */
#include "base/text/TimeText.h"
#include "base/text/texts.h"
#include "base/util/Durations.h"
#include "gamebase/widget/qyBubble.h"
#include "gamecore/player/activity/gmActivities.h"
#include "gamecore/player/activity/qyGmActivityHandler.h"
#include "gamecore/player/friends/qyFriendHandler.h"
#include "gamecore/player/gift/qyGiftHandler.h"
#include "gamecore/player/legion/qyLegionHandler.h"
#include "gamecore/player/legionwar/qyLegionWarHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/season/qySeasonHandler.h"
#include "gamecore/player/serverNow.h"
#include "gamecore/player/told.h"
#include "gamecore/player/welfare/qyActivityHandler.h"
#include "gamecore/player/welfare/standingActivity.h"
#include "gamelogic/activity/Openers.h"
#include "gamelogic/activity/gmTime.h"
#include "gamelogic/city/lockTips.h"
#include "gamelogic/home/Shortcuts.h"
#include "gamelogic/home/WorldBossHours.h"
#include "gamelogic/legionwar/warEntrance.h"
#include "gamelogic/season/Openers.h"
#include "gamelogic/tavern/Openers.h"
#include "gamelogic/welfare/Openers.h"
#include "gamelogic/world/Openers.h"
#include "protocol/friends/Messages.h"
#include "protocol/records/SeasonInfo.h"
#include "tables/tavern/TavernEnums.h"
#include "tables/welfare/WelfareEnums.h"

namespace {

using qyUtil::TimeMainBtn;

// Goes through g_Self at every call, so the lambdas in the rows keep no handler of their own.
const qyGmActivityHandler& activities() { return *g_Self->kGmActivityHandler; }

// --- the operators' activities ---------------------------------------------------------------------------

/// A day that has begun counts as a whole one.
EntryLook endingIn(double left) {
    // The urgency is set from the true time left and stays so; only the text is rounded up below.
    EntryLook look = EntryLook::ending(left);
    // With 36 hours left the text is made from 60 hours, whose whole days are 2, so the player
    // reads two days rather than one. At exactly one day or less the plain countdown stands.
    if (left > kDay) look.time = getStringTable(texts::Left) + TimeMainBtn(left + kDay);
    return look;
}

// What a button does once its activity has ended: it disappears at once, or it stays until
// ShowEndTm with a notice that the event is over.
enum class AtEnd { Goes, ShowsResults };

/// The one of a kind that counts now. Without an end it has no countdown.
EntryLook lookOf(std::string_view kind, AtEnd atEnd = AtEnd::Goes,
                 EntryLook (*running)(double left) = endingIn) {
    // An activity that isn't there isn't a table, and its button stays hidden.
    const Value& activity = currentGmActivity(kind);
    if (!activity.isTable()) return false;
    GmBaseInfo times = gmBaseInfo(activity);
    // Both ends are put through gmMoment before the stage is judged, since gmStageOf and the
    // countdowns below all read them from times.
    times.ActEndTm = gmMoment(times.ActEndTm, times.ActEnd);
    times.ShowEndTm = gmMoment(times.ShowEndTm, times.ShowEnd);
    const GmStage stage = gmStageOf(times);
    if (stage == GmStage::Endless) return true;
    const double left = secondsUntil(times.ActEndTm);
    // A stage that still says Running with no seconds left falls through, and is treated like an
    // activity that has ended.
    if (stage == GmStage::Running && left > 0) return running(left);
    // With AtEnd::Goes this also hides an activity that is still ahead; only those that show
    // results announce their start.
    if (atEnd == AtEnd::Goes || secondsUntil(times.ShowEndTm) <= 0) return false;
    if (stage == GmStage::Ahead) return EntryLook::ahead(secondsUntil(times.ActStartTm));
    EntryLook over = EntryLook::timed(getStringTable(texts::IsOver));
    over.isOver = true;
    // While results are shown, the urgency counts towards the moment they vanish, as the
    // activity's own end has passed.
    over.urgency = Urgency::endingIn(secondsUntil(times.ShowEndTm));
    return over;
}

// --- bosses ----------------------------------------------------------------------------------------------

void onFriendBoss() {
    // A locked feature gets no request; the check itself tells the player about the lock.
    if (!qyFunHelper::isLockAndTip(EFuncType::FriendsBoss)) ask::WS_FriendsBoss_GetInfo_Req(true);
}

// The world is opened first and the boss after it, so that the boss comes up over the world.
void onWorldBoss() {
    showWorld();
    showWorldBoss();
}

// Shows a countdown in the last hour before the fight and a caption without a time during it. A
// start in 1800 seconds gives a countdown, one in 7200 hides the button.
EntryLook worldBossLook() {
    const auto hours = WorldBossHours::today();
    if (hours.toStart > 0 && hours.toStart < kHour) return EntryLook::timed(TimeMainBtn(hours.toStart));
    // On a day without the boss both hours are 0, which passes neither test, so the button is
    // hidden.
    return hours.isFightOn() ? EntryLook::timed("", getStringTable(11365)) : EntryLook(false);
}

// --- the legion war --------------------------------------------------------------------------------------

void onLegionWar() {
    // Returning the bubble's call ends the tap here for a player without a legion.
    if (!g_Self->kLegionHandler->isInLegion()) return g_Bubble.bubbleInfo(11531);
    // Until the war's state is known a tap does nothing; legionWarLook hides the button by the
    // same test.
    if (qyLegionWarHandler::isKnown()) enterLegionWar();
}

EntryLook legionWarLook() {
    if (!g_Self->kLegionHandler->isInLegion() || !qyLegionWarHandler::isKnown()) return false;
    const WarSign sign = warSign();
    EntryLook look = EntryLook::timed(sign.timeLeft, sign.title);
    // The sign brings its time as finished text, so the urgency has to be set from its seconds
    // separately.
    look.urgency = Urgency::endingIn(sign.left);
    return look;
}

// --- the season ------------------------------------------------------------------------------------------

void onSeason() {
    // A MonthAwardState of 0 leads to the subject window first, any other value straight to the
    // season.
    if (told(&SeasonInfo::MonthAwardState) == 0)
        showSeasonSubjectWnd();
    else
        showSeasonWnd();
}

EntryLook seasonLook() {
    const auto season = told<SeasonInfo>();
    const double left = secondsUntil(season.EndTime);
    // Hidden without a season number, before the start and after the end; in the very second of
    // the end it still shows.
    if (season.Season <= 0 || secondsUntil(season.StartTime) > 0 || left < 0) return false;
    return EntryLook::ending(left, formatText(texts::SeasonNumber, season.Season));
}

}  // namespace

std::vector<HomeEntry> eventShortcuts() {
    // The values of a row stand in the order of HomeEntry: name, picture, caption, open,
    // countCalls, look. A nullptr for countCalls means no dot. Looks that return a bool become an
    // EntryLook that is merely shown or hidden, and counts that return a bool become 0 or 1.
    return {
        {"btnFriendBoss", "friendboss", 13121, onFriendBoss,
         [] { return g_Self->kFriendHandler->haveNewFriendBoss; },
         [] { return !g_Self->kFriendHandler->presentBosses().empty(); }},
        {"btnOnlineBox", "onlinebox", 21305, [] { showOnlineWnd(); },
         [] { return g_Self->kActivityHandler->hasOnlineNotify(); },
         [] { return isStandingTold("OnlineBox") && !qyFunHelper::isLockNoTip(EFuncType::Activity); }},
        {"btnLimitHero", "limithero", 13122, [] { showBarWnd(EBarTab::Time); },
         [] { return activities().hasTimeHeroGift(); },
         [] { return currentGmActivity("LimitTimeHero").isTable(); }},
        {"btnRobber", "robber", 13123, [] { showRobberWnd(); }, nullptr,
         [] { return lookOf("RobTreasure"); }},
        {"btnPrivilegeDraw", "privilege", 13124, [] { showPrivilegeDrawWnd(); },
         [] { return activities().hasPrivilegeDrawGift(); }, [] { return lookOf("PrivilegeDraw"); }},
        {"btnLimitForce", "limitforce", 13125,
         [] { showGmTimeForceFightWnd(currentGmActivity("LimitTimeForce")); }, nullptr,
         [] { return lookOf("LimitTimeForce"); }},
        {"btnWorldBoss", "worldboss", 11364, onWorldBoss, nullptr, worldBossLook},
        {"btnLegionWar", "legionwar", 11534, onLegionWar,
         [] { return g_Self->kLegionWarHandler->hasNotifyLegionWar(); }, legionWarLook},
        {"btnTurntable", "turntable", 13126, [] { showTurntableWnd(); },
         [] { return activities().hasTurntableGift(); },
         [] { return lookOf("LocalTurntable", AtEnd::ShowsResults); }},
        {"btnLoginDiamond", "logindiamond", 13127, [] { showActivityWnd(EActivityType::LoginDiamond); },
         [] { return g_Self->kGiftHandler->hasLoginDiamondNotify(); },
         [] { return g_Self->kGiftHandler->isLoginDiamondOpen(); }},
        {"btnSeason", "season", 13128, onSeason, [] { return g_Self->kSeasonHandler->hasRedPoint(); },
         seasonLook},
        {"btnWawaji", "dolls", 13129, [] { showGmTimeCatcherWnd(); },
         [] { return activities().hasWawajiRedPoint(); },
         [] { return lookOf("LimitTimeCatcher", AtEnd::ShowsResults); }},
        {"btnInfiniteGift", "infinitegift", 13130, [] { showGmInfiniteGiftWnd(); },
         [] { return activities().hasInfiniteGift(); },
         [] { return lookOf("InfiniteGift", AtEnd::Goes, EntryLook::lasting); }},
    };
}
