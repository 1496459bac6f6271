/*
 * Shows one member of the legion and offers to befriend, manage or challenge them. `refresh` draws
 * what the passed record holds and asks the server for the line-up, which follows later with an
 * event. Until then the line-up stays empty and a challenge isn't possible. Every use of the
 * line-up goes through `lineUp()`, which checks whose it is.
 */
#include "base/text/AmountText.h"
#include "base/text/qyLanguage.h"
#include "base/text/texts.h"
#include "gamecore/player/legion/Events.h"
#include "gamecore/player/legion/qyLegionHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/told.h"
#include "gamelogic/common/PlayerCard.h"
#include "gamelogic/common/showLineUp.h"
#include "gamelogic/formation/Openers.h"
#include "gamelogic/friends/Friendships.h"
#include "gamelogic/legion/Openers.h"
#include "gamelogic/net/onTapSend.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/common/Messages.h"
#include "protocol/friends/Messages.h"
#include "protocol/records/PlayerLineUp.h"

namespace {

enum Text { Donated = 11582, LastSeen = 11584 };

qyLegionHandler& legion() { return *g_Self->kLegionHandler; }

/// Another member of the legion: whom they field, and what can be done with them.
class qyLegionMemInfoWnd : public qyBaseWnd {
public:
    qyLegionMemInfoWnd() : qyBaseWnd("legion/member") {}

    void refresh(const PlayerInfo& member) {
        // A record without a player is ignored, and the window keeps the member it had.
        if (member.PlayerId == 0) return;
        member_ = member;
        ask::WS_Player_Formation_Req(member_.PlayerId);
        showMember();
        // Clears the heroes of the member shown before, since the answer to the request is still
        // to come.
        showLineUp(*this, {});
    }

private:
    void build() override {
        onTap("btnManage", [this] { onManage(); });
        onTap("btnChallenge", [this] { onChanlenge(); });
        onTapSend(part<Button>("btnFriend"), [this] { return request::WS_Friends_Apply(member_.PlayerId); });
        // If the answer belongs to a member looked at earlier, `lineUp()` is empty and no foreign
        // heroes appear.
        on(qyGameEvent::Event_LegionMemBaseFormationAck, [this] { showLineUp(*this, lineUp().HeroList); });
    }

    /// Nothing until it has arrived: the one told last may be somebody else's.
    PlayerLineUp lineUp() const {
        const auto last = told<PlayerLineUp>();
        return last.PlayerTipsInfo.PlayerId == member_.PlayerId ? last : PlayerLineUp();
    }

    void showMember() {
        const ToldId id = member_.PlayerId;
        showPlayer(part("player"), member_.told);
        setText("lbDonated", getStringTable(Donated) + amountText(legion().getDonateValue(id)));
        setText("lbFightValue", getStringTable(texts::FightValue) + amountText(member_.FV));
        setText("lbSeen", getStringTable(LastSeen) + lastSeen(member_));
        // The own office must be strictly higher, so equals can't manage each other. This relies
        // on `ELegionOffice` rising with rank.
        part<Button>("btnManage")
            .setEnabled(legion().getOfficeById(g_Self->getPlayerId()) > legion().getOfficeById(id));
    }

    void onManage() {
        hide();
        showLegionMemMgr(member_);
    }

    void onChanlenge() {
        // Before the line-up has arrived the tap does nothing, as the fight would have no
        // opponents to set up against.
        if (!lineUp().isTold()) return;
        // The formation gets its opponent first; after that this window and the two legion windows
        // behind it make way.
        showEmbattleLegionMem(lineUp());
        hide();
        showLegionMemberWnd.hide();
        showLegionSceneWnd.hide();
    }

    PlayerInfo member_;
};

const RegisterWnd<qyLegionMemInfoWnd> registered(showLegionMemInfo);

}  // namespace
