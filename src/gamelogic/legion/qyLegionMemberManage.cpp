/*
 * Lets the leader give a member another office and asks before a member is expelled. The tapped
 * office is held in `chosen_` and goes to the server only with the confirm button, which
 * `obstacle` guards. Handing over the leadership takes a further yes in a message box. The
 * questions carry the member's id with them, so their answers don't depend on what the window
 * shows by then.
 */
#include "base/text/formatText.h"
#include "base/text/qyLanguage.h"
#include "base/text/texts.h"
#include "gamebase/widget/Obstacle.h"
#include "gamebase/widget/qyBubble.h"
#include "gamebase/widget/qyMessageBox.h"
#include "gamebase/widget/qyTimeLabel.h"
#include "gamecore/player/legion/qyLegionHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/serverNow.h"
#include "gamelogic/legion/LegionOffice.h"
#include "gamelogic/legion/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/legion/Messages.h"

namespace {

enum Text {
    IsAdviser = 10242,
    IsMember = 10243,
    AsksToHandOver = 10244,
    AsksToExpel = 10738,
    ForLeaderOnly = 11581
};

qyLegionHandler& legion() { return *g_Self->kLegionHandler; }

void appoint(const Value& playerId, ELegionOffice office) {
    ask::WS_LegionManage_OfficeSet_Req(playerId, office);
}

/// Gives a member another office, or shows them out.
class qyLegionMemberManage : public qyBaseWnd {
public:
    qyLegionMemberManage() : qyBaseWnd("legion/manage") {}

    void refresh(const PlayerInfo& member) {
        member_ = member;
        // Starting from the present office means that confirming without a choice is answered with
        // a message instead of a request.
        chosen_ = presentOffice();
        isLeader_ = legion().getOfficeById(g_Self->getPlayerId()) == ELegionOffice::Leader;
        showCoolDown();
        showOffices();
    }

private:
    void build() override {
        onTapUnless(part<Button>("btnConfirm"), [this] { return obstacle(); }, [this] { onConfirm(); });
        onTap("btnExpel", [this] { onKickOut(); });
    }

    // Asked anew each time, so a change of office while the window is open counts when the player
    // confirms.
    ELegionOffice presentOffice() const { return legion().getOfficeById(member_.PlayerId); }

    void showOffices() {
        list().fill(kLegionOffices, [this](Row& row, ELegionOffice office) {
            showLegionOffice(row.part<Label>("lbOffice"), office);
            row.setShown("spChosen", office == chosen_);
            row.onTap([this, office] { onSel(office); });
        });
    }

    /// Until the legion may have another leader.
    void showCoolDown() {
        const double left = secondsUntil(legion().detail().ManagerInfo.LeaderChangeCD);
        setShown("cooling", left > 0);
        auto& time = qyTimeLabel::create(part("lbCooling"), getStringTable(texts::TimeLeft));
        // Leaves the label empty when the countdown runs out.
        time.setEndText("");
        // The label may still be counting from an earlier opening, so without a wait it is cleared
        // explicitly.
        left > 0 ? time.start(left) : time.clear();
    }

    // Others than the leader see the offices but can't move the mark.
    void onSel(ELegionOffice office) {
        if (!isLeader_) return g_Bubble.bubbleInfo(ForLeaderOnly);
        chosen_ = office;
        showOffices();
    }

    // An empty text lets the confirmation through. The missing right is reported before the
    // unchanged office. Choosing `Leader` skips the second check, whose two texts only cover
    // adviser and member.
    std::string obstacle() const {
        if (!isLeader_) return getStringTable(ForLeaderOnly);
        return tellIf(chosen_ != ELegionOffice::Leader && chosen_ == presentOffice(),
                      chosen_ == ELegionOffice::Adviser ? IsAdviser : IsMember);
    }

    void onConfirm() {
        if (chosen_ == ELegionOffice::Leader)
            askToHandOver();
        else
            appoint(member_.PlayerId, chosen_);
        // Closes at once, even while the question about handing over is still open; a no there
        // leaves everything as it was.
        hide();
    }

    void askToHandOver() const {
        g_MessageBox.showYesNo(formatText(AsksToHandOver, member_.RoleName),
                               [id = member_.PlayerId] { appoint(id, ELegionOffice::Leader); });
    }

    void onKickOut() {
        // Here the window stays open behind the question and closes only with a yes, just before
        // the request goes out.
        g_MessageBox.showYesNo(formatText(AsksToExpel, member_.RoleName), [id = member_.PlayerId] {
            showLegionMemMgr.hide();
            ask::WS_LegionManage_Kick_Req(id);
        });
    }

    PlayerInfo member_;
    ELegionOffice chosen_ = ELegionOffice::Member;
    bool isLeader_ = false;
};

const RegisterWnd<qyLegionMemberManage> registered(showLegionMemMgr);

}  // namespace
