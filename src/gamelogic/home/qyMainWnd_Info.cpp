/*
 * Fills the player's head, the column of small buttons under it and the tips beside them.
 * refresh() redraws everything from the player's data, while onSecond() renews only the dots, the
 * column and the idle tip. The idle tip gives way to the tip about the next feature: it gets its
 * turn only while funTip is hidden. Dots of the VIP and office buttons go through a HomeCall each,
 * which the tap handlers mark as looked at before they open anything.
 */
#include "gamelogic/home/qyMainWnd_Info.h"

#include "base/text/TimeText.h"
#include "base/text/formatText.h"
#include "base/text/qyLanguage.h"
#include "base/text/texts.h"
#include "gamebase/channel/qyGlobalUtil.h"
#include "gamebase/widget/RedDot.h"
#include "gamecore/GameData.h"
#include "gamecore/login/qyLogin.h"
#include "gamecore/player/activity/ActivityRecords.h"
#include "gamecore/player/activity/qyGmActivityHandler.h"
#include "gamecore/player/city/qyFunHelper.h"
#include "gamecore/player/gift/qyGiftHandler.h"
#include "gamecore/player/mail/qyMailHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/told.h"
#include "gamecore/player/vip/qyVipHandler.h"
#include "gamecore/player/welfare/standingActivity.h"
#include "gamelogic/activity/Openers.h"
#include "gamelogic/common/Openers.h"
#include "gamelogic/common/PlayerCard.h"
#include "gamelogic/common/barPercent.h"
#include "gamelogic/home/MainTips.h"
#include "gamelogic/login/loginServerMessages.h"
#include "gamelogic/mail/Openers.h"
#include "gamelogic/role/Openers.h"
#include "gamelogic/scene/qyLinkHelper.h"
#include "gamelogic/scene/qyMainScene.h"
#include "gamelogic/vip/Openers.h"
#include "gamelogic/welfare/Openers.h"
#include "protocol/records/GmGifts.h"
#include "protocol/records/OfficeInfo.h"
#include "protocol/welfare/Messages.h"
#include "tables/city/qyFunctionUnlockTable.h"
#include "tables/rank/qyOfficeTable.h"
#include "tables/role/qyPlayerUpgradeTable.h"

namespace {

// A tip needs level 25 or more and comes at every 40th idle second.
constexpr int kTipsFromLevel = 25, kSecondsBetweenTips = 40;
// Together 11.8 seconds, well below the 40 between two tips, so one has left before the next
// enters.
constexpr double kTipEnters = 0.5, kTipStays = 10, kTipLeaves = 1.3;
/// Room for the notch of the screen.
constexpr float kNotch = 30;

// --- the column ------------------------------------------------------------------------------------------

std::optional<OnlineAward> onlineAward() { return standing<OnlineAward>("OnlineAward"); }
// Without a record a default one is used; onlineLook hides the button in that case, and onOnline
// returns before it asks.
double secondsToOnlineAward() { return secondsUntil(onlineAward().value_or(OnlineAward()).NextTm); }

void onOnline() {
    const auto award = onlineAward();
    if (!award) return;
    // Before its time the award can only be looked at; once the time has come, the tap claims it
    // without a window.
    if (secondsToOnlineAward() > 0)
        showOnlineAwardWnd(award->AwardList);
    else
        ask::WS_ActivityAct_OnlineAward_Req();
}

EntryLook onlineLook() {
    if (!onlineAward()) return false;
    // Rounded up, so that 0.4 seconds left still read as 1 and the text for claiming appears only
    // when onOnline would claim.
    const double left = std::ceil(secondsToOnlineAward());
    return EntryLook::timed(left > 0 ? qyUtil::timeLeftText(left) : getStringTable(13135));
}

std::vector<HomeEntry> column() {
    // Static, so the lambdas below can use it without capturing it and after this function has
    // returned.
    static constexpr std::string_view kHorn = ChatHornGift::kToldAs;
    return {
        {"btnMail", "mail", 21304, [] { showMailWnd(); }, nullptr,
         [] { return g_Self->kMailHandler->hasAward(); }},
        {"btnOnline", "online", 13132, onOnline, [] { return secondsToOnlineAward() <= 0; }, onlineLook},
        {"btnChatHornGift", "horn", 13133,
         [] { showGmActivityWnd(g_Self->kGmActivityHandler->getFirstTab(kHorn)); },
         [] { return g_Self->kGmActivityHandler->hasTabGift(kHorn); },
         [] { return g_Self->kGmActivityHandler->hasTab(kHorn); }},
        {"btnNotice", "notice", 13134, showNotices},
    };
}

// --- the head --------------------------------------------------------------------------------------------

void onVIP() {
    // A level gift opens its own page only when no daily gift waits; with both, or with neither,
    // the gift page opens.
    if (g_Self->kVipHandler->hasVipLevelGift() && !g_Self->kGiftHandler->hasVipDailyGift())
        showVipTequan();
    else
        showVipGift();
}

/// Nothing before offices are there to be held.
std::optional<OfficeInfo> heldOffice() {
    const auto office = ifTold<OfficeInfo>();
    const auto* unlock = g_FunctionUnlockTable.getRecord(EFuncType::CrossServer);
    // An office counts as held when the server has told of it, its id isn't 0 and the player has
    // the level at which CrossServer unlocks. A missing unlock row also means none.
    const bool isHeld =
        office && office->OfficeId != 0 && unlock && g_Self->getLevel() >= unlock->requireLevel;
    return isHeld ? office : std::nullopt;
}
/// Not where a server doesn't tell.
bool hasSalary() {
    // Compares the raw member instead of the decoded record, where an AwardState that wasn't sent
    // could pass for a 0 and light the dot.
    return heldOffice() && equals(memberOf(toldOf<OfficeInfo>(), &OfficeInfo::AwardState), 0);
}

void onFunTip() {
    if (const auto* next = qyFunHelper::getNextFunction()) showLockTipWnd(next->id);
}

double experiencePercent() {
    // At the highest level there is no next one to reckon towards, so the bar gets a fixed value
    // and the table isn't asked.
    if (g_Self->getLevel() >= MAX_ROLE_LEVEL) return kNeverQuiteFull;
    const int need = g_PlayerUpgradeTable.getExpNeed(g_Self->getLevel());
    return percentOf(g_GameData.BaseInfo.Exp, need);
}

}  // namespace

// The base loads the layout first, which column_ needs for its part and its rows.
qyMainWnd_Info::qyMainWnd_Info() : HomePanel("home/home_head"), column_(part("column"), layout(), column()) {
    onTap("btnHead", [] { showSettingWnd(); });
    onTap("btnVip", [this] {
        // Marked as looked at before the window opens; the dot then stays away until a new gift or
        // a new day.
        vip_.look();
        onVIP();
    });
    onTap("btnOffice", [this] {
        office_.look();
        qyLinkHelper::execLink("office");
    });
    onTap("funTip", onFunTip);
    onTap("mainTip", [this] { onMainTip(); });
    // On iOS the column moves 30 units along x, away from the notch.
    if (g_GlobalUtil->getTargetPlatform() == "ios")
        part("column").setPosition(part("column").position() + Vec2{kNotch, 0});
    for (const char* button : {"btnOffice", "btnVip"}) RedDot::on(part(button)).takeTurns("head");
    refresh();
}

void qyMainWnd_Info::refresh() {
    setNextFunc();
    refreshHead();
    refreshOffice();
    refreshMarks();
}

void qyMainWnd_Info::onSecond() {
    refreshMarks();
    // The two tips don't compete: as long as a next feature is announced, idle seconds aren't even
    // counted.
    if (!part("funTip").isVisible()) setMainTip();
}

void qyMainWnd_Info::refreshHead() {
    const BaseInfo& player = g_GameData.BaseInfo;
    part<PlayerHead>("head").show(player.HeadId, player.HeadBorderId);
    setText("lbName", player.RoleName);
    setNumber("lbLv", player.Level);
    setText("lbVip", formatText(texts::VipNumber, player.VipLevel));
    setDigits("lbFight", g_Self->getFightValue());
    part<Progress>("spriteProgress").setPercent(experiencePercent());
}

void qyMainWnd_Info::refreshOffice() {
    const auto office = heldOffice();
    part("btnOffice").setGrey(!office);
    // Without an office the button is only greyed; its number and picture stay as they were.
    if (!office) return;
    setText("lbOffice", g_OfficeTable.getDisplayNumber(office->OfficeId));
    setPicture("spriteOffice",
               fmt::format("image/office/office_{}.png", static_cast<int>(office->OfficeQuality)));
}

void qyMainWnd_Info::setNextFunc() {
    const qyFunctionUnlockRecord* next = qyFunHelper::getNextFunction();
    setShown("funTip", next != nullptr);
    // With no feature left to unlock the tip is hidden, and there is no record to read from.
    if (!next) return;
    setPicture("spriteFun", next->linkIcon);
    setText("lbFunName", next->name.text);
    setText("lbFunLevel", formatText(11448, next->requireLevel));
}

// Runs every second and must, as HomeCall learns only here how many things call; look() marks just
// the number last given to isNew.
void qyMainWnd_Info::refreshMarks() {
    RedDot::on(part("btnVip")).setWanted(vip_.isNew(g_Self->kGiftHandler->hasVipDailyGift()));
    RedDot::on(part("btnOffice")).setWanted(office_.isNew(hasSalary()));
    setShown("vipgiftpop", g_Self->kVipHandler->hasVipLevelGift());
    column_.refresh();
}

void qyMainWnd_Info::setMainTip() {
    // Seconds under another window or below the level aren't counted, but the count isn't reset
    // either: 30 idle seconds before a window and 10 after it make a tip.
    if (!g_MainScene->isOnlyMainVisible() || g_Self->getLevel() < kTipsFromLevel) return;
    if (++idleSeconds_ % kSecondsBetweenTips != 0) return;
    // When nothing is due the last tip is kept and shown again; before a first one was found
    // nothing is shown.
    if (const MainTip* due = findMainTip()) mainTip_ = due;
    if (mainTip_) runMainTip();
}

void qyMainWnd_Info::runMainTip() {
    using namespace engine;
    setText("lbMainTip", getStringTable(mainTip_->text));
    Node& tip = part("mainTip");
    // An earlier run is stopped first, or its last step could hide the tip while the new one is
    // showing.
    tip.stopActions();
    tip.setScale(0);
    // The node is shown at scale 0, grows, waits, shrinks and is hidden only at the end, so the
    // hidden tip takes no room for touches between runs.
    tip.run(sequence(showNode(), easeBackOut(scaleTo(kTipEnters, 1)), wait(kTipStays),
                     easeIn(scaleTo(kTipLeaves, 0), 4), hideNode()));
}

void qyMainWnd_Info::onMainTip() {
    // Stopped before it is hidden, so that the rest of the sequence doesn't go on changing a tip
    // that has been used.
    part("mainTip").stopActions();
    setShown("mainTip", false);
    if (mainTip_) qyLinkHelper::execLink(mainTip_->link);
}
