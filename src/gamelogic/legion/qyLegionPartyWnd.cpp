/*
 * Shows the legion's party in one of three states (coming, open, over) and lets the player take a
 * share. refresh() derives all that is visible from the handler's detail and runs again after each
 * answer, so the buttons only send requests and change nothing themselves. What a share costs is
 * told apart from the window, by terms tied to the message.
 */
#include "base/text/TimeText.h"
#include "gamecore/player/legion/Events.h"
#include "gamecore/player/legion/qyLegionHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/serverNow.h"
#include "gamelogic/common/CostSlot.h"
#include "gamelogic/hero/OwnedHero.h"
#include "gamelogic/legion/Openers.h"
#include "gamelogic/net/AskFirst.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/legion/Messages.h"
#include "tables/common/ClaimState.h"
#include "tables/legion/LegionSettings.h"
#include "tables/legion/qyLegionTechTable.h"

namespace {

enum Text { NotBegun = 11445, Over = 11446, Feast = 26363 };
// These values go into the request as they are, and priceOf() compares them with its Type, so they
// have to match what the server expects.
enum Share { Normal = 0, Luxury = 2 };
/// Of the hall, while a party goes on and otherwise.
constexpr engine::Color kLit{255, 255, 255}, kDark{130, 125, 140};

using Party = LegionDetail::Party;

void take(Share share) { ask::WS_LegionGame_DinnerGain_Req(static_cast<int>(share)); }

/// Officers could open parties themselves until a certain day.
bool mayOpen() {
    // The last day itself still counts. Both conditions must hold: any office but Member, and the
    // day not yet past.
    return qyUtil::SprintfYYYYMMDD(serverNow()) <= m_kLegionBaseCfg.dinner.lastOpenDay &&
           g_Self->kLegionHandler->getOfficeById(g_Self->getPlayerId()) != ELegionOffice::Member;
}

/// The legion's party: every member takes one share, or finds something left when it is over.
class qyLegionPartyWnd : public qyBaseWnd {
public:
    qyLegionPartyWnd() : qyBaseWnd("legion/party") {}

    void refresh() {
        const auto& party = g_Self->kLegionHandler->detail().LegionDinner;
        // Without a party there is nothing to show, and the lines below read through it.
        if (!party) return hide();
        const bool isComing = party->OpenState == Party::State::Coming,
                   isOpen = party->OpenState == Party::State::Open, isOver = !isComing && !isOpen;
        const bool isTaken = party->isTaken();

        part("bg0").setColor(isOpen ? kLit : kDark);
        setShown("open", isOpen);
        setShown("lbState", !isOpen);
        setText("lbState", getStringTable(isOver ? Over : NotBegun));
        setShown("lbHint", isComing);
        setShown("btnOpen", isComing && mayOpen());
        // The parts follow from state and share together. Open and not taken shows the shares,
        // open and taken only the note that it is taken; once over, either the leftover or that
        // note is seen. While the party is coming, none of these are.
        setShown("inProgress", isOpen && !isTaken);
        setShown("shares", isOpen && !isTaken);
        setShown("leftover", isOver && !isTaken);
        setShown("taken", !isComing && isTaken);
        showShares(*party);
    }

private:
    void build() override {
        onTap("btnNormal", [] { take(Normal); });
        onTap("btnLuxury", [] { take(Luxury); });
        setClaim("btnLeftover", ClaimState::Waiting);
        // What is left over is asked for like a normal share, so it costs nothing either.
        onTap("btnLeftover", [] { take(Normal); });
        onTap("btnOpen", [] { ask::WS_LegionGame_DinnerOpen_Req(); });
        onTap("btnLog", [] { ask::WS_LegionGame_GetDinnerLog_Req(); });
        on(qyGameEvent::Event_LegionGetDinner_Ack, [this] { refresh(); });
        on(qyGameEvent::Event_LegionDetailAck, [this] { refresh(); });
    }

    void showShares(const Party& party) {
        const qyLegionHandler& legion = *g_Self->kLegionHandler;
        setText("lbLeft", outOf(party.LeftTili, legion.getTechLimit(ELegionTechType::DinnerOpen)));
        setDigits("dgCost", party.DiamondCost);
        // Without a record for this tech the amounts aren't worked out; what is left and the price
        // are already set by then.
        if (!g_LegionTechTable.getRecord(ELegionTechType::DinnerGain)) return;
        // All three amounts come from this one limit, so they change together when the tech rises.
        const int share = legion.getTechLimit(ELegionTechType::DinnerGain);
        setNumber("lbNormal", share);
        setNumber("lbLuxury", Party::luxuryShare(share));
        setNumber("lbLeftover", Party::leftoverShare(share));
    }
};

const RegisterWnd<qyLegionPartyWnd> registered(showLegionParty);

// Only the luxury share has a price. With a DiamondCost of 50, Type 2 gives 50 and Type 0 gives 0.
// The test for a party comes before its cost is read, so a request without one gives 0 too.
std::vector<Award> priceOf(const Value& request) {
    const auto& party = g_Self->kLegionHandler->detail().LegionDinner;
    const bool isPaid = request["Type"].integer() == Luxury && party;
    return inDiamonds(isPaid ? party->DiamondCost : 0);
}
const AskFirst terms = {{MSG_ID::WS_LegionGame_DinnerGain_Req,
                         {.price = priceOf, .gain = [](const Value&) { return getStringTable(Feast); }}}};

}  // namespace
