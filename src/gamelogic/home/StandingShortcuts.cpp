/*
 * Builds the table of lasting shortcuts: welfare, gifts, the newcomers' events and sales. Tapping
 * runs a row's opener or sends a request, while its count and look are polled for the red dot and
 * for visibility. The looks turn levels, end times and records from the server into an EntryLook,
 * and EntryLook::lasting hides a button by itself once no seconds are left. A row without a look
 * always shows. The state lives in the player's handlers and in the records told by the server,
 * not here.
 */
#include "gamecore/player/activity/qyGmActivityHandler.h"
#include "gamecore/player/battlepass/qyZhanlingHandler.h"
#include "gamecore/player/city/qyFunHelper.h"
#include "gamecore/player/gift/qyGiftHandler.h"
#include "gamecore/player/kingroad/qyKingRoadHandler.h"
#include "gamecore/player/newcomer/qyActivityNewerHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/serverNow.h"
#include "gamecore/player/told.h"
#include "gamecore/player/welfare/qyActivityHandler.h"
#include "gamecore/player/welfare/standingActivity.h"
#include "gamelogic/activity/Openers.h"
#include "gamelogic/battlepass/Openers.h"
#include "gamelogic/gift/Openers.h"
#include "gamelogic/home/Shortcuts.h"
#include "gamelogic/kingroad/Openers.h"
#include "gamelogic/newcomer/Openers.h"
#include "gamelogic/tavern/Openers.h"
#include "gamelogic/welfare/Openers.h"
#include "protocol/rank/Messages.h"
#include "protocol/records/Ranks.h"
#include "protocol/records/StandingActivities.h"
#include "protocol/welfare/Messages.h"
#include "tables/battlepass/BattlePassSettings.h"
#include "tables/welfare/WelfareEnums.h"

namespace {

// The rank list shows from level 20 on, that level included; the award for a new role shows below
// 50, so 49 is the last level that sees it.
constexpr int kOpenServerRankLevel = 20, kCreateRoleAwardBelowLevel = 50;

// These three follow g_Self at each call, so the rows below hold no pointers to handlers.
const qyGiftHandler& gifts() { return *g_Self->kGiftHandler; }
const qyGmActivityHandler& activities() { return *g_Self->kGmActivityHandler; }
const qyKingRoadHandler& kingRoad() { return *g_Self->kKingRoadHandler; }

/// A meal waits for two hours, all else there until tonight or longer.
EntryLook welfareLook() {
    // The lock decides only whether the button shows; the meals below change nothing but its
    // urgency.
    EntryLook look = !qyFunHelper::isLockNoTip(EFuncType::Activity);
    // Before the record of meals has come, an empty list stands in for it and the urgency keeps
    // its default.
    for (const Meal& meal : standing<std::vector<Meal>>("Tili").value_or(std::vector<Meal>())) {
        if (meal.stageAt(serverTimeOfDay()) == Meal::Stage::Served)
            look.urgency = Urgency::endingIn(static_cast<double>(meal.EndHour * kHour) - serverTimeOfDay());
    }
    // A served meal presses until its closing hour: with EndHour 14 at half past one, 50400 -
    // 48600 leaves 1800 seconds. Should several be served at once, the last in the list counts.
    return look;
}

// The award of the day is requested before the window opens, and the window opens without waiting
// for the answer.
void onGift() {
    if (gifts().getCreateDayVisible()) ask::WS_ActivityAct_GetCreateDayAward_Req();
    showGiftWnd();
}

EntryLook giftLook() {
    EntryLook look;
    // Marks the button as new for as long as there is a direct gift; it shows either way.
    look.isNew = activities().getDirectGiftInfo().has_value();
    return look;
}

// The casts to void give both branches the same type, which the conditional operator needs
// whatever the two openers return.
void onKingRoad() { kingRoad().isKingRoadOpen() ? void(showKingRoadWnd()) : void(showKingRoadSubjectWnd()); }

// Hidden below the level limit. From there on an open road counts down to its end, and one that
// isn't open counts down to its start and is marked as ahead.
EntryLook kingRoadLook() {
    if (g_Self->getLevel() < kingRoad().getLevelLimit()) return false;
    const auto [start, end] = kingRoad().getKingRoadStartTmAndEndTm();
    if (kingRoad().isKingRoadOpen()) return EntryLook::ending(secondsUntil(end));
    return EntryLook::ahead(secondsUntil(start));
}

// A closed event passes 0 seconds to lasting, which hides the button, so leftTime counts only
// while the event is open.
EntryLook newerNextTaskLook() {
    const NewerEvent& event = g_Self->kActivityNewerHandler->next;
    return EntryLook::lasting(event.isOpen() ? event.leftTime() : 0);
}

// From the level on, the button stays until EndTm and then goes by itself, as lasting shows
// nothing at 0 seconds or less.
EntryLook openServerRankLook() {
    if (g_Self->getLevel() < kOpenServerRankLevel) return false;
    return EntryLook::lasting(secondsUntil(told(&OpenServerRankings::EndTm)));
}

// While the record hasn't come the award counts as not taken, so the button may already show
// before the server has told.
bool isRoleAwardTaken() {
    const auto awards = standing<AccountAward>("AccountAward");
    return awards && awards->CreateRole.IsAward != 0;
}

EntryLook sevenDaysLook() {
    const auto event = activities().getSevenDaysInfo();
    if (!event) return false;
    const std::int64_t end = event->GmBaseInfo.ActEndTm;
    // An end of 0 means that none is set: the button then shows without a countdown instead of one
    // reckoned from a time long past.
    return end > 0 ? EntryLook::ending(secondsUntil(end)) : EntryLook();
}

}  // namespace

std::vector<HomeEntry> standingShortcuts() {
    // The values follow HomeEntry's order up to look. Rows that end after the count, such as
    // btnGmActivity and btnRechargeTotal, always show. btnMainOsRank has no count and so no dot,
    // and its tap only sends a request rather than opening a window here.
    return {
        {"btnWelfare", "welfare", 13109, [] { showActivityWnd(); }, [] { return gifts().hasWelfareGift(); },
         welfareLook},
        {"btnGmActivity", "activity", 13110, [] { showGmActivityWnd(); },
         [] { return activities().hasGmActivityGift(); }},
        {"btnGift", "gift", 11071, onGift, [] { return gifts().hasGift(); }, giftLook},
        {"btnKingRoad", "kingroad", 13111, onKingRoad, [] { return kingRoad().hasKingRoadGift(); },
         kingRoadLook},
        {"btnNewerNextTask", "newernext", 13112, [] { showNewerNextTaskWnd(); },
         [] { return g_Self->kActivityNewerHandler->next.hasGift(); }, newerNextTaskLook},
        {"btnNewerTask", "newertask", 13113, [] { showNewerTaskWnd(); },
         [] { return g_Self->kActivityNewerHandler->first.hasGift(); },
         [] { return EntryLook::lasting(g_Self->kActivityNewerHandler->first.leftTime()); }},
        {"btnMainOsRank", "osrank", 13114, [] { ask::WS_ActivityOpenSer_GetData_Req(); }, nullptr,
         openServerRankLook},
        {"btnRechargeTotal", "recharge", 13115, [] { showActivityWnd(EActivityType::RechargeTotal); },
         [] { return gifts().hasRechargeTotal(); }},
        {"btnCreateRoleAward", "createrole", 13116, [] { showCreateRoleAwardWnd(); },
         [] { return g_Self->kActivityHandler->hasCreateRoleAwardNotify(); },
         [] { return g_Self->getLevel() < kCreateRoleAwardBelowLevel && !isRoleAwardTaken(); }},
        {"btnBar50", "bar50", 13117, [] { showBar50Wnd(); },
         [] { return g_Self->kActivityHandler->hasBar50Gift(); },
         [] { return !g_Self->kActivityHandler->isBar50Over(); }},
        {"btnSevenDays", "sevendays", 13118, [] { showGmSevenDaysWnd(); },
         [] { return activities().hasSevenDaysGift(); }, sevenDaysLook},
        {"btnZhanling", "battlepass", 13119, [] { showZhanlingWnd(); },
         [] { return g_Self->kZhanlingHandler->hasNotify(); },
         [] { return g_Self->getLevel() >= kBattlePassLevel; }},
        {"btnFirstBuy", "firstbuy", 13120, [] { showGiftWnd(); }, [] { return gifts().hasNovicePackGift(); },
         [] { return gifts().isNovicePackOpen(); }},
    };
}
