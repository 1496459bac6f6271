#include "base/text/TimeText.h"
#include "base/text/texts.h"
#include "base/util/Durations.h"
#include "gamebase/widget/qyBubble.h"
#include "gamecore/player/activity/ActivityRecords.h"
#include "gamecore/player/activity/gmActivities.h"
#include "gamecore/player/activity/qyGmActivityHandler.h"
#include "gamecore/player/friends/qyFriendHandler.h"
#include "gamecore/player/gift/qyGiftHandler.h"
#include "gamecore/player/legion/qyLegionHandler.h"
#include "gamecore/player/legionwar/qyLegionWarHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/season/qySeasonHandler.h"
#include "gamecore/player/told.h"
#include "gamecore/player/welfare/qyActivityHandler.h"
#include "gamecore/player/welfare/standingActivity.h"
#include "gamelogic/activity/Openers.h"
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

const qyGmActivityHandler& activities() { return *g_Self->kGmActivityHandler; }

// --- the operators' activities ---------------------------------------------------------------------------

/// A day that has begun counts as a whole one.
EntryLook endingIn(double left) {
    return EntryLook::timed(left > kDay ? getStringTable(texts::Left) + TimeMainBtn(left + kDay)
                                        : TimeMainBtn(left));
}

double secondsLeft(const Value& activity) { return secondsUntil(gmBaseInfo(activity).ActEndTm); }

EntryLook untilItEnds(const Value& activity) {
    const double left = secondsLeft(activity);
    return left > 0 ? endingIn(left) : EntryLook(false);
}

/// After its end it stays for a while, to show its results.
EntryLook whileOnDisplay(const Value& activity) {
    const GmBaseInfo info = gmBaseInfo(activity);
    const auto secondsTo = [](const std::string& date) { return secondsUntil(qyUtil::GetTimeByDate(date)); };
    if (!activity.isTable() || secondsTo(info.ShowEnd) <= 0) return false;
    if (secondsTo(info.ActEnd) > 0) return endingIn(secondsTo(info.ActEnd));
    EntryLook over = EntryLook::timed(getStringTable(texts::IsOver));
    over.isOver = true;
    return over;
}

// --- bosses ----------------------------------------------------------------------------------------------

void onFriendBoss() {
    if (!qyFunHelper::isLockAndTip(EFuncType::FriendsBoss)) ask::WS_FriendsBoss_GetInfo_Req(true);
}

void onWorldBoss() {
    showWorld();
    showWorldBoss();
}

EntryLook worldBossLook() {
    const auto hours = WorldBossHours::today();
    if (hours.toStart > 0 && hours.toStart < kHour) return EntryLook::timed(TimeMainBtn(hours.toStart));
    return hours.isFightOn() ? EntryLook::timed("", getStringTable(11365)) : EntryLook(false);
}

// --- the legion war --------------------------------------------------------------------------------------

void onLegionWar() {
    if (!g_Self->kLegionHandler->isInLegion()) return g_Bubble.bubbleInfo(11531);
    if (qyLegionWarHandler::isKnown()) enterLegionWar();
}

EntryLook legionWarLook() {
    if (!g_Self->kLegionHandler->isInLegion() || !qyLegionWarHandler::isKnown()) return false;
    const WarSign sign = warSign();
    return EntryLook::timed(sign.timeLeft, sign.title);
}

// --- the season ------------------------------------------------------------------------------------------

void onSeason() {
    if (told(&SeasonInfo::MonthAwardState) == 0)
        showSeasonSubjectWnd();
    else
        showSeasonWnd();
}

EntryLook seasonLook() {
    const auto season = told<SeasonInfo>();
    const double left = secondsUntil(season.EndTime);
    if (season.Season <= 0 || secondsUntil(season.StartTime) > 0 || left < 0) return false;
    return EntryLook::timed(TimeMainBtn(left), formatText(texts::SeasonNumber, season.Season));
}

}  // namespace

std::vector<HomeEntry> eventShortcuts() {
    return {
        {"btnFriendBoss", "friendboss", 13121, onFriendBoss,
         [] { return g_Self->kFriendHandler->haveNewFriendBoss; },
         [] { return !g_Self->kFriendHandler->presentBosses().empty(); }},
        {"btnOnlineBox", "onlinebox", 21305, [] { showOnlineWnd(); },
         [] { return g_Self->kActivityHandler->hasOnlineNotify(); },
         [] { return isStandingTold("OnlineBox") && !qyFunHelper::isLockNoTip(EFuncType::Activity); }},
        {"btnLimitHero", "limithero", 13122, [] { showBarWnd(EBarTab::Time); },
         [] { return activities().hasTimeHeroGift(); },
         [] { return firstGmActivity("LimitTimeHero").isTable(); }},
        {"btnRobber", "robber", 13123, [] { showRobberWnd(); }, nullptr,
         [] { return untilItEnds(activities().getRunning("RobTreasure")); }},
        {"btnPrivilegeDraw", "privilege", 13124, [] { showPrivilegeDrawWnd(); },
         [] { return activities().hasPrivilegeDrawGift(); },
         [] { return untilItEnds(activities().getRunning("PrivilegeDraw")); }},
        {"btnLimitForce", "limitforce", 13125,
         [] { showGmTimeForceFightWnd(firstGmActivity("LimitTimeForce")); }, nullptr,
         [] { return untilItEnds(firstGmActivity("LimitTimeForce")); }},
        {"btnWorldBoss", "worldboss", 11364, onWorldBoss, nullptr, worldBossLook},
        {"btnLegionWar", "legionwar", 11534, onLegionWar,
         [] { return g_Self->kLegionHandler->hasNotifyLegionWar(); }, legionWarLook},
        {"btnTurntable", "turntable", 13126, [] { showTurntableWnd(); },
         [] { return activities().hasTurntableGift(); },
         [] { return whileOnDisplay(firstGmActivity("LocalTurntable")); }},
        {"btnLoginDiamond", "logindiamond", 13127, [] { showActivityWnd(EActivityType::LoginDiamond); },
         [] { return g_Self->kGiftHandler->hasLoginDiamondNotify(); },
         [] { return g_Self->kGiftHandler->isLoginDiamondOpen(); }},
        {"btnSeason", "season", 13128, onSeason, [] { return g_Self->kSeasonHandler->hasRedPoint(); },
         seasonLook},
        {"btnWawaji", "dolls", 13129, [] { showGmTimeCatcherWnd(); },
         [] { return activities().hasWawajiRedPoint(); },
         [] { return whileOnDisplay(firstGmActivity("LimitTimeCatcher")); }},
        {"btnInfiniteGift", "infinitegift", 13130, [] { showGmInfiniteGiftWnd(); },
         [] { return activities().hasInfiniteGift(); },
         [] { return EntryLook::lasting(secondsLeft(activities().getRunning("InfiniteGift"))); }},
    };
}
