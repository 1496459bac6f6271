/*
 * Shows both sides of an invitation on two tabs: the codes of others that the player binds, with
 * awards at set counts, and the player's own code with its award. The invitation is read anew from
 * the stored answer whenever it is needed, so the pages hold no copy of it that could go stale,
 * apart from the last count of bound codes. Taps on the buttons send requests, and the events of
 * the answers refresh the open page.
 */
#include "base/event/qyGameEvent.h"
#include "base/text/qyLanguage.h"
#include "gamebase/channel/qyGlobalUtil.h"
#include "gamebase/widget/Obstacle.h"
#include "gamebase/widget/qyBubble.h"
#include "gamebase/window/qyTabWnd.h"
#include "gamecore/player/friends/Events.h"
#include "gamecore/player/gift/qyGiftHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/welfare/Events.h"
#include "gamecore/player/welfare/standingActivity.h"
#include "gamelogic/common/barPercent.h"
#include "gamelogic/common/firstAward.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/friends/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/records/Invitations.h"
#include "protocol/welfare/Messages.h"
#include "tables/common/CommonSettings.h"
#include "tables/common/qyDataConfig.h"

namespace {

enum class EInviteTab { Others = 1, Mine };
enum Text {
    EnterCode = 10260,
    NotBound = 11559,
    BoundSoFar = 11560,
    FromLevel = 11561,
    BoundAlready = 11562,
    BindSoMany = 11564
};

const Value& told() { return standingTold("NewInvite"); }
Invitations invitation() { return readAs<Invitations>(told()); }
// Both pages lock on this one test: binding a code and copying one's own.
bool isLevelReached() { return g_Self->getLevel() >= kInviteLevel; }

/// The codes of others that the player binds, and what they bring.
class qyInviteWnd_Others : public Page {
public:
    using Page::Page;

    void build() override {
        const auto code = [this] { return part<EditBox>("inputNum").text(); };
        onTapUnless(
            part<Button>("btnBind"),
            [code] {
                // The level is checked first, so a player below it is told FromLevel even when the
                // field is empty.
                return isLevelReached() ? tellIf(code().empty(), EnterCode) : getStringTable(FromLevel);
            },
            [code] { ask::WS_ActivityAct_NewInviteBindCode_Req(code()); });
    }

    void refresh() override {
        const auto steps = qyDataConfig::m_kCommonCfg.invitee.condition;
        // The last step gives the most that counts, which relies on the steps standing in rising
        // order. Without steps it is 0, which also keeps the bar below from dividing by it.
        const int most = steps.empty() ? 0 : steps.back().bindCount;
        const int bound = invitation().BindCount;
        // The exchange stores the new count and returns the old one. Going from 2 to 3 clears the
        // field, while a refresh with the count unchanged keeps a code that is half typed.
        if (std::exchange(bound_, bound) != bound) part<EditBox>("inputNum").setText("");  // it is used now
        setNumber("lbMax", most);
        // 3 of 10 stands at 30 percent; from 10 of 10 on, the cap kNeverQuiteFull holds the bar.
        part<Progress>("progress")
            .setPercent(most > 0 ? std::min(percentOf(bound, most), kNeverQuiteFull) : 0);
        setText("lbBindCount", getStringTable(BoundSoFar) + std::to_string(bound));
        list().fill(steps, showStep);
    }

private:
    static void showStep(Row& row, const InviteSettings::Step& step) {
        const int count = step.bindCount;
        const ClaimState state = g_Self->kGiftHandler->getInviteBindInfo(count).AwardState;
        row.setText("lbBindCount", formatText(BindSoMany, count));
        row.part<qyItem>("icon").refreshAward(firstAward(step.awardList));
        row.setClaim("btnGet", state);
        row.onTap("btnGet", [count, state] {
            // The state is the one this row was drawn with. Only Waiting sends, so a tap on a step
            // not reached or already claimed does nothing.
            if (state == ClaimState::Waiting) ask::WS_ActivityAct_NewInviteBindAward_Req(count);
        });
    }

    int bound_ = 0;
};

/// The player's own code, which others bind.
class qyInviteWnd_Mine : public Page {
public:
    using Page::Page;

    void build() override {
        onTapUnless(part<Button>("btnCopy"), whyNotCopy, copyCode);
        onTap("btnGet", [] {
            // Unlike the rows of the other page, this reads the state at the tap, as the button is
            // wired only once.
            if (codeState() == ClaimState::Waiting) ask::WS_ActivityAct_NewInviteInviteAward_Req();
        });
    }

    void refresh() override {
        const Award award = firstAward(qyDataConfig::m_kCommonCfg.inviter.awardList);
        part<qyItem>("icon").refreshAward(award, {.name = false});
        setText("lbInviteAward", fmt::format("{}x{}", award.name(), award.awardCount));

        const ClaimState state = codeState();
        setClaim("btnGet", state);
        // Set after setClaim, so that this title is the one that stays.
        if (state == ClaimState::NotReached) part<Button>("btnGet").setTitle(getStringTable(NotBound));
        // The award comes from the settings and can be shown at once; the code and the nodes
        // around it have to wait for the server's answer.
        if (!told().isTable()) return;
        const std::string code = invitation().InviteCode;
        setText("lbMyCode", code);
        setText("lbMyCode1", code);
        setShown("lbLock", !isLevelReached());
        // Exactly one of three shows: the lock below the level, the bare code while nobody has
        // bound it, or the node for a bound code. Both labels get the code above, whichever is
        // seen.
        setShown("lbMyCode", isLevelReached() && state == ClaimState::NotReached);
        setShown("nodeCodeBinded", isLevelReached() && state != ClaimState::NotReached);
        setShown("lbInviteTip", state == ClaimState::NotReached);
    }

private:
    static ClaimState codeState() { return invitation().InviteInfo.AwardState; }

    static std::string whyNotCopy() {
        return isLevelReached() ? tellIf(codeState() != ClaimState::NotReached, BoundAlready)
                                : getStringTable(FromLevel);
    }
    static void copyCode() {
        const std::string code = invitation().InviteCode;
        // Without a code nothing is copied, and the tip that says so must not appear either.
        if (code.empty()) return;
        g_GlobalUtil->GameCallSDKFunction("gameoption", "clipboard", code);
        // Called without a text, the tip says that the code was copied.
        showInviteTipWnd();
    }
};

/// Players who bring each other into the game.
class qyInviteWnd : public qyTabWnd {
public:
    qyInviteWnd() : qyTabWnd("friends/invite") {}
    void refresh() { refreshPage(); }

private:
    void build() override {
        addPage<qyInviteWnd_Others>(EInviteTab::Others, "others");
        addPage<qyInviteWnd_Mine>(EInviteTab::Mine, "mine");
        redDot("tab1", [] { return g_Self->kGiftHandler->hasInviteBindGift(); });
        redDot("tab2", [] { return g_Self->kGiftHandler->hasInviteGift(); });
        using namespace qyGameEvent;
        // refresh only redraws the open page, so an answer that arrives doesn't throw the player
        // back to the first tab.
        on({Event_ActivityInvite_Ack, Event_Activity_Ack, Event_Reconnected}, [this] { refresh(); });
        initTab(2);
    }
};

const RegisterWnd<qyInviteWnd> registered(showInviteWnd);

}  // namespace
