/*
 * Shows the player's legion on three pages: its members, those who have applied, and the log. Each
 * page sends its own request in ask() and draws in showTold() from what the legion handler holds
 * by then, so the events only say when to draw again. The window ties the answers to the pages;
 * the legion's detail concerns two of them, as both the head count and the terms for joining come
 * from it. The test for a full legion serves the accepting of applicants as well as the
 * recruiting.
 */
#include "base/event/qyGameEvent.h"
#include "base/text/qyLanguage.h"
#include "base/text/texts.h"
#include "gamebase/widget/Obstacle.h"
#include "gamebase/widget/qyBubble.h"
#include "gamecore/player/chat/qyChatHandler.h"
#include "gamecore/player/legion/Events.h"
#include "gamecore/player/legion/qyLegionHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/serverNow.h"
#include "gamelogic/chat/speak.h"
#include "gamelogic/common/AskingPage.h"
#include "gamelogic/common/PlayerCard.h"
#include "gamelogic/common/momentText.h"
#include "gamelogic/friends/Friendships.h"
#include "gamelogic/legion/LegionOffice.h"
#include "gamelogic/legion/Openers.h"
#include "gamelogic/legion/legionCooling.h"
#include "gamelogic/legion/qyLegionHelp.h"
#include "gamelogic/net/AskFirst.h"
#include "gamelogic/net/onTapSend.h"
#include "gamelogic/role/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/ErrorCode.h"
#include "protocol/legion/Messages.h"
#include "tables/chat/ChatLimits.h"
#include "tables/common/qyIconHelper.h"
#include "tables/legion/LegionSettings.h"
#include "tables/role/RoleEnums.h"

namespace {

enum class ELegionTab { LegionInfo = 1, LegionShenHe, LegionLog };
enum Text { ForLeadersOnly = 10241, Recruiting = 10247, Invitation = 10740 };

// Goes through g_Self at each call, so the lambdas kept by buttons read the handler as it is at
// the tap and not as it was in build().
const qyLegionHandler& legion() { return *g_Self->kLegionHandler; }
const LegionDetail::Base& legionInfo() { return legion().detail().LegionBaseInfo; }
// Every office but Member passes this test, so the places that use it treat all other offices
// alike.
bool isPlainMember() { return legion().getOfficeById(g_Self->getPlayerId()) == ELegionOffice::Member; }

// An empty text means that nothing is in the way, and callers test for just that. As long as the
// handler has no detail the legion doesn't count as full. With a maximum of 30, 29 members give an
// empty text, 30 or more the error text.
std::string whyNoMore() {
    const LegionDetail::Base& told = legionInfo();
    const bool isFull = legion().legionDetail && told.MemberCount >= told.MaxMemberCount;
    return isFull ? getErrorCodeMap(static_cast<int>(EErrorCode::LegionFull)) : "";
}
// The obstacle hangs on the message and not on a button. It ignores the request's content, since
// only the head count matters and not who is let in.
const AskFirst terms = {
    {MSG_ID::WS_LegionManage_ApplyPass_Req, {.obstacle = [](const Value&) { return whyNoMore(); }}}};

// --- the members -----------------------------------------------------------------------------------------

class qyLegionMemberList : public AskingPage {
public:
    using AskingPage::AskingPage;

    void build() override {
        onTap("btnQuit", [] { onQuit(); });
        onTap("btnRename", [] { onChange(); });
    }

    // The legion's own data is drawn only once its detail is there; the buttons and the list are
    // drawn in any case. Greying is for the eye: onQuit() and onChange() test the same conditions
    // again and tell the reason.
    void showTold() override {
        if (legion().legionDetail) showLegion();
        part<Button>("btnRename").setGrey(isPlainMember());
        part<Button>("btnQuit").setGrey(mustStay());
        list().fill(legion().members(), showMember);
    }

private:
    void ask() override { ask::WS_Legion_GetMembers_Req(); }

    void showLegion() {
        const LegionDetail::Base& told = legionInfo();
        setPicture("spIcon", qyIconHelper::getLegionIconPath(told.IconId));
        setText("lbLegionName", told.LegionName);
        qyLegionHelp::setLegionLvTexture(part<Label>("lbLevel"), told.Level);
        setNumber("lbFightValue", told.FV);
        setText("lbCount", fmt::format("{}/{}", told.MemberCount, told.MaxMemberCount));
    }

    /// A leader with members has to hand over first.
    static bool mustStay() {
        // The list includes the leader, hence the 1: a leader who is alone may leave, with one
        // other member the size is 2 and the leader must stay. For all other offices the size
        // doesn't matter.
        return legion().getOfficeById(g_Self->getPlayerId()) == ELegionOffice::Leader &&
               legion().members().size() > 1;
    }

    /// Who can't leave isn't asked whether they want to.
    static void onQuit() {
        constexpr int kLeaderMustStay = 26316;
        if (mustStay()) return g_Bubble.bubbleInfo(getErrorCodeMap(kLeaderMustStay));
        showLegionJoinCdClearWnd(0, Leaving);
    }

    static void showMember(Row& row, const LegionPeople::Member& member) {
        const PlayerInfo& player = member.PlayerBaseInfo;
        showPlayer(row.part("player"), player.told);
        showLegionOffice(row.part<Label>("lbPost"), legion().getOfficeById(player.PlayerId));
        showLastSeen(row, player);
        row.setNumber("lbDonate", member.MemberBaseInfo.Donate);
        // The player is copied into the lambda, because the member this row was drawn from belongs
        // to the handler's list, which a later answer may replace before the tap.
        row.onTap([player] {
            if (player.PlayerId == g_Self->getPlayerId()) return g_Self->tipTouchSelf();
            showLegionMemInfo(player);
        });
    }

    // Checks the office first, then the wait since the last change of name. The window for a new
    // name opens only when no time is left; otherwise the player sees the wait.
    static void onChange() {
        if (isPlainMember()) return g_Bubble.bubbleInfo(ForLeadersOnly);
        const double left =
            secondsUntil(m_kLegionBaseCfg.nameChange.freeAgain(legionInfo().ChangeName.LastTm));
        if (left > 0)
            showLegionJoinCdClearWnd(static_cast<int>(left) - 1, CoolingToRename);
        else
            showChangeName(EChangeBaseInfoType::E_LEGION);
    }
};

// --- who would like to join ------------------------------------------------------------------------------

class qyLegionShenHeList : public AskingPage {
public:
    using AskingPage::AskingPage;

    void build() override {
        part<Button>("btnTerms").on(ControlEvent::Down, [] { showLegionLimitSetWnd(); });
        part<Button>("btnRecruit").on(ControlEvent::Down, [] { onRecruit(); });
        // Uses the same function as onRecruit(), so the button's look and the refusal at the tap
        // can't drift apart.
        greyWhile(part<Button>("btnRecruit"), whyNotRecruit);
        part<Button>("btnRefuseAll").on(ControlEvent::Down, [this] {
            // The id 0 stands for all applicants, where a row's own button sends the id of one.
            // With an empty list nothing is sent.
            if (list().count() > 0) ask::WS_LegionManage_ApplyRefuse_Req(0);
        });
    }

    void showTold() override {
        setShown("forLeaders", !isPlainMember());
        list().fill(legion().LegionGetApplyAckData, showApplicant);
        // Confirm decides which terms hold: at 1 a leader has to approve, with any other value the
        // text names the lowest level for joining.
        setText("lbTerms", legionInfo().Confirm == 1
                               ? getStringTable(texts::NeedsApproval)
                               : formatText(texts::JoinsFromLevel, legionInfo().LimitLvl));
    }

private:
    void ask() override { ask::WS_Legion_GetApply_Req(); }

    static void showApplicant(Row& row, const PlayerInfo& player) {
        showPlayer(row.part("player"), player.told);
        showLastSeen(row, player);
        // Only the id is kept, by value, so the buttons don't depend on the applicant's record
        // staying where it is.
        onTapSend(row.part<Button>("btnAccept"),
                  [id = player.PlayerId] { return request::WS_LegionManage_ApplyPass(id); });
        row.onTap("btnRefuse", [id = player.PlayerId] { ask::WS_LegionManage_ApplyRefuse_Req(id); });
    }

    // The first reason found is the one told: a full legion, then a lock on speaking, then the
    // pause between messages in the world channel. An empty result means that recruiting is
    // possible.
    static std::string whyNotRecruit() {
        if (const std::string full = whyNoMore(); !full.empty()) return full;
        if (const std::string lock = speakingLock(kChatVipLevel); !lock.empty()) return lock;
        return tellIf(!g_Self->kChatHandler->isCdEnd(EChatType::EWorld), texts::SpeaksTooOften);
    }

    static void onRecruit() {
        // Asked again at the tap, since the pause may have begun or the legion filled up after the
        // button was last drawn.
        if (const std::string reason = whyNotRecruit(); !reason.empty()) return g_Bubble.bubbleInfo(reason);
        say({.ChatMsg = formatText(Invitation, legionInfo().LegionName)});
        g_Bubble.bubbleInfo(Recruiting);
    }
};

// --- what has happened -----------------------------------------------------------------------------------

class qyLegionLogList : public AskingPage {
public:
    using AskingPage::AskingPage;

    void showTold() override {
        list().fill(legion().LegionGetLogAckData, [](Row& row, const LegionLogEntry& entry) {
            row.setText("lbTime", momentText(entry.Tm));
            row.setText("lbLog", qyLegionHelp::getLogDesc(entry));
        });
    }

private:
    void ask() override { ask::WS_Legion_GetLog_Req(); }
};

// --- the window ------------------------------------------------------------------------------------------

/// The people of the player's legion, those who would like to join them, and what they have done.
class qyLegionMemberWnd : public AskingTabWnd {
public:
    qyLegionMemberWnd() : AskingTabWnd("legion/members") {}
    // Goes back to the members, whichever page was shown before.
    void refresh() { selectTab(ELegionTab::LegionInfo); }

private:
    void build() override {
        using namespace qyGameEvent;
        addPage<qyLegionMemberList>(ELegionTab::LegionInfo, "membersPage");
        addPage<qyLegionShenHeList>(ELegionTab::LegionShenHe, "applicantsPage");
        addPage<qyLegionLogList>(ELegionTab::LegionLog, "logPage");
        follow(Event_LegionMemberDetailAck, ELegionTab::LegionInfo);
        // shownPage() gives null for a page that isn't the one shown, so of these two at most one
        // is drawn. The log needs nothing from the detail.
        on(Event_LegionDetailAck, [this] {
            if (auto* members = shownPage<qyLegionMemberList>()) members->showTold();
            if (auto* applicants = shownPage<qyLegionShenHeList>()) applicants->showTold();
        });
        follow(Event_LegionApplyListAck, ELegionTab::LegionShenHe);
        follow(Event_LegionLogAck, ELegionTab::LegionLog);
        // The window for the terms stays open until the answer is there; then the applicants'
        // page, if shown, tells the new terms.
        on(Event_LegionLimitSetAck, [this] {
            showLegionLimitSetWnd.hide();
            if (auto* applicants = shownPage<qyLegionShenHeList>()) applicants->showTold();
        });
        onWhileShown({Event_NewDay, Event_Reconnected}, [this] {
            // Without a legion there is nothing to ask the server for.
            if (legion().isInLegion()) refreshPage();
        });
        initTab(3);
    }
};

const RegisterWnd<qyLegionMemberWnd> registered(showLegionMemberWnd);

}  // namespace
