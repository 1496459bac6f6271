#include "base/event/qyGameEvent.h"
#include "base/text/TimeText.h"
#include "gamecore/net/qyWsMsgHandler.h"
#include "gamecore/player/legion/qyLegionHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/serverNow.h"
#include "gamelogic/hero/OwnedHero.h"
#include "gamelogic/legion/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "tables/legion/LegionSettings.h"
#include "tables/legion/qyLegionTechTable.h"

namespace {

enum Text { NotBegun = 11445, Over = 11446 };
enum Share { Normal = 0, Luxury = 2 };
constexpr int kNotOpened = 0, kOpen = 1;
constexpr double kLeftover = 0.8;

void take(Share share) { g_WsMsgHandler->WS_LegionGame_DinnerGain_Req(static_cast<int>(share)); }

/// Officers could open parties themselves until a certain day.
bool mayOpen() {
    const std::string lastDay = m_kLegionBaseCfg["dinner"]["lastOpenDay"].text();
    return qyUtil::SprintfYYYYMMDD(serverNow()) <= lastDay &&
           g_Self->kLegionHandler->getOfficeById(g_Self->getPlayerId()) != ELegionOffice::Member;
}

/// The legion's party: every member takes one share, or finds something left when it is over.
class qyLegionPartyWnd : public qyBaseWnd {
public:
    qyLegionPartyWnd() : qyBaseWnd("legion/party") {}

    void refresh() {
        const Value& party = g_Self->kLegionHandler->legionDetail["LegionDinner"];
        if (!party.isRecord()) return hide();
        const int state = party["OpenState"].integer();
        const bool isOpen = state == kOpen, isTaken = party["SelfState"].integer() != 0;
        const bool isOver = !isOpen && state != kNotOpened;

        part("bg0").setGrey(!isOpen);
        setShown("open", isOpen);
        setShown("lbState", !isOpen);
        setText("lbState", getStringTable(isOver ? Over : NotBegun));
        setShown("lbHint", state == kNotOpened);
        setShown("btnOpen", state == kNotOpened && mayOpen());
        setShown("inProgress", isOpen && !isTaken);
        setShown("shares", isOpen && !isTaken);
        setShown("leftover", isOver && !isTaken);
        setShown("taken", state != kNotOpened && isTaken);
        showShares(party);
    }

private:
    void build() override {
        onTap("btnNormal", [] { take(Normal); });
        onTap("btnLuxury", [] { take(Luxury); });
        onTap("btnLeftover", [] { take(Normal); });
        onTap("btnOpen", [] { g_WsMsgHandler->WS_LegionGame_DinnerOpen_Req(); });
        onTap("btnLog", [] { g_WsMsgHandler->WS_LegionGame_GetDinnerLog_Req(); });
        on(qyGameEvent::Event_LegionGetDinner_Ack, [this] { refresh(); });
        on(qyGameEvent::Event_LegionDetailAck, [this] { refresh(); });
        on(qyGameEvent::Event_LegionTickOutAck, [this] { hide(); });
    }

    void showShares(const Value& party) {
        const qyLegionHandler& legion = *g_Self->kLegionHandler;
        setText("lbLeft",
                outOf(party["LeftTili"].number(), legion.getTechLimit(ELegionTechType::DinnerOpen)));
        setDigits("dgCost", party["DiamondCost"].text());
        if (!g_LegionTechTable.getRecord(ELegionTechType::DinnerGain)) return;
        const double share = legion.getTechLimit(ELegionTechType::DinnerGain);
        setNumber("lbNormal", share);
        setNumber("lbLuxury", 2 * share);
        setNumber("lbLeftover", kLeftover * share);
    }
};

const RegisterWnd<qyLegionPartyWnd> registered(showLegionParty);

}  // namespace
