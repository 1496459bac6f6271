/*
 * Lets members send red packets and take shares of those sent by others, one page for each.
 * Sending goes on to a box that asks for the wishes, and its limits and price are tied to the
 * message; taking sends its request straight from the row. The answers update the legion handler,
 * and the window then draws the shown page and the day's limit from it.
 */
#include "gamebase/window/qyTabWnd.h"
#include "gamecore/player/legion/Events.h"
#include "gamecore/player/legion/qyLegionHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/common/CostSlot.h"
#include "gamelogic/common/firstAward.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/hero/OwnedHero.h"
#include "gamelogic/legion/Openers.h"
#include "gamelogic/net/AskFirst.h"
#include "gamelogic/net/onTapSend.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/legion/Messages.h"
#include "tables/common/ClaimState.h"
#include "tables/common/qyIconHelper.h"
#include "tables/legion/qyLegionHongbaoTable.h"

namespace {

using RedPacket = LegionDetail::RedPacket;

enum class Tab { Send = 1, Gain };

enum Text {
    VipTooLow = 10238,
    NoneLeftToSend = 10239,
    UsualWishes = 10732,
    NeedsVip = 10734,
    AskPrice = 10735,
    ToSendToday = 10736,
    ToGainToday = 10737,
    Wishes = 11523,
    Sender = 11524,
    Left = 11525
};

/// What the player has sent and gained today, and may.
LegionInfo::RedPackets today() { return g_Self->kLegionHandler->info().Hongbao; }

// --- to send -----------------------------------------------------------------------------------------------

bool needsMoreVip(const qyLegionHongbaoRecord& kind) { return g_Self->getVipLevel() < kind.needVip; }

// The VIP level is told before the day's limit, as waiting for tomorrow wouldn't help a player
// whose level is too low.
std::string whyNotSend(const Value& request) {
    const auto& kind = g_LegionHongbaoTable.getOrEmpty(request["Type"].integer());
    if (needsMoreVip(kind)) return formatText(VipTooLow, kind.needVip);
    return tellIf(today().leftToSend() == 0, NoneLeftToSend);
}
// Obstacle and price both look up the record by the request's Type, so a request needs no more
// than its type to be judged.
const AskFirst terms = {{MSG_ID::WS_LegionGame_SendHongbao_Req,
                         {.obstacle = whyNotSend, .price = [](const Value& request) {
                              return inDiamonds(
                                  g_LegionHongbaoTable.getOrEmpty(request["Type"].integer()).diamond);
                          }}}};

void showSenderAwards(Row& row, const std::vector<Award>& awards) {
    row.fillPlaces("award.", awards, [](Parts& slot, const Award& award) {
        auto& icon = slot.part<qyItem>("icon");
        icon.refreshAward(award, {.name = false, .count = false, .tip = false});
        icon.setTouchable(false);
        slot.setNumber("lbCount", award.awardCount);
    });
}

// Holds a pointer to the table's record, also in the button's lambdas, so the record has to stay
// in place as long as the row can be tapped.
void showKind(Row& row, const qyLegionHongbaoRecord* kind) {
    const Award content = firstAward(kind->hongbao);
    row.setText("lbName", kind->name.text);
    row.setPicture("spContent", qyIconHelper::getMoneyPanelIconPath(content.awardType).icon);
    row.setDigits("dgContent", content.awardCount);
    row.setNumber("lbShares", kind->num);
    showSenderAwards(row, kind->awardList);
    // The price and the needed VIP level exclude each other: a player sees what a packet costs
    // only once allowed to send it.
    row.setShown("price", !needsMoreVip(*kind));
    row.setDigits("dgPrice", kind->diamond);
    row.setShown("lbVip", needsMoreVip(*kind));
    row.setText("lbVip", formatText(NeedsVip, kind->needVip));
    // The request built here serves only to ask what stands in its way. A tap opens the box, and
    // that one sends.
    onTapUnless(row.part<Button>("btnSend"),
                inTheWayOf([kind] { return request::WS_LegionGame_SendHongbao(kind->type); }), [kind] {
                    showLegionRedSendBox(kind->type, formatText(AskPrice, kind->diamond, kind->name.text));
                });
}

class SendPage : public Page {
public:
    explicit SendPage(qyBaseWnd& wnd) : Page(wnd, "send") {}

    void refresh() override {
        std::vector<const qyLegionHongbaoRecord*> kinds;
        // Gathers pointers and no copies, so this has to loop by reference.
        for (const qyLegionHongbaoRecord& kind : g_LegionHongbaoTable.records()) kinds.push_back(&kind);
        list("kinds").fill(kinds, showKind);
    }
};

// --- to take -----------------------------------------------------------------------------------------------

/// The same request takes a share and, when there is none to take, only asks who has had one.
void takeOrLook(const RedPacket& packet) { ask::WS_LegionGame_GainHongbao_Req(packet.UUID); }

/// Until the answer is there, nothing is left of the packet looked at before.
void showTakers(const RedPacket& packet, qyBaseWnd& wnd) {
    // The order matters: the packet is noted and the old log emptied before the request goes out
    // and the ranking opens, so that the ranking starts empty and fills with the answer.
    g_Self->kLegionHandler->openedHongbao = packet.UUID;
    g_Self->kLegionHandler->legionHongbaoLogList.clear();
    takeOrLook(packet);
    wnd.giveWayTo(showLegionRedRank(packet.Type));
}

void showPacket(Row& row, const RedPacket& packet, qyBaseWnd& wnd) {
    const bool isTaken = packet.State == 1;
    row.setText("lbName", g_LegionHongbaoTable.getHongbaoName(packet.Type));
    row.part("lbName").setGrey(isTaken);
    row.setText("lbSender", getStringTable(Sender) + packet.RoleName);
    // A packet sent without wishes shows the usual ones.
    row.setText("lbWishes",
                getStringTable(Wishes) + (packet.Desc.empty() ? getStringTable(UsualWishes) : packet.Desc));
    row.setText("lbLeft", getStringTable(Left) + outOf(packet.LeftCount, packet.SendCount));

    // Takes an offered packet and something left of the day's limit. If it may be taken, only the
    // button for it shows; if already taken, that button shows as claimed beside the details; if
    // neither, only the details are left.
    const bool mayTake = packet.isOffered() && today().leftToGain() > 0;
    row.setShown("btnGain", mayTake || isTaken);
    row.setClaim("btnGain", claimState(mayTake, isTaken));
    row.setShown("btnDetails", !mayTake);
    // The packet is copied, because the list it comes from is local to GainPage::refresh() and
    // gone by the time of a tap. The window is only referred to and has to outlive its rows.
    row.onTap("btnGain", [packet] { takeOrLook(packet); });
    row.onTap("btnDetails", [packet, &wnd] { showTakers(packet, wnd); });
}

class GainPage : public Page {
public:
    explicit GainPage(qyBaseWnd& wnd) : Page(wnd, "gain") {}

    void refresh() override {
        // A copy, so sorting leaves the handler's order alone. The highest UUID comes first.
        std::vector<RedPacket> packets = g_Self->kLegionHandler->detail().LegionHongbao;
        std::ranges::sort(packets, std::greater(), &RedPacket::UUID);
        list("packets").fill(packets,
                             [this](Row& row, const RedPacket& packet) { showPacket(row, packet, wnd); });
    }
};

// --- the window --------------------------------------------------------------------------------------------

/// Red packets: money that a member leaves for the others of the legion.
class qyLegionRedWnd : public qyTabWnd {
public:
    qyLegionRedWnd() : qyTabWnd("legion/red") {}

    void refresh() {}

private:
    void build() override {
        // The second tab is the one for gaining, as Tab::Gain is 2.
        redDot("tab2", [] { return g_Self->kLegionHandler->hasNotifyHongbao(); });
        on(qyGameEvent::Event_LegionHongbao_Ack, [this] { showNews(); });
        on(qyGameEvent::Event_LegionDetailAck, [this] { showNews(); });
        addPage<SendPage>(Tab::Send);
        addPage<GainPage>(Tab::Gain);
        initTab(Tab::Gain);
    }

    // Starts with sending, which needs no request, as its kinds come from the table.
    void onShown() override { selectTab(Tab::Send); }

    // Only the packets to gain have to be fetched. The limit is drawn at once from what is known
    // and once more in showNews() when the answer comes.
    void doSelectTab() override {
        if (currTab<Tab>() == Tab::Gain) ask::WS_LegionGame_GetHongbao_Req();
        showLimit();
    }

    void showNews() {
        refreshPage();
        showLimit();
    }

    // One caption and one number serve both tabs, so this has to run at each change of tab as well
    // as after news. With 2 of 5 left to send, the tab for sending shows those two numbers, the
    // other one those for gaining.
    void showLimit() {
        const bool sends = currTab<Tab>() == Tab::Send;
        const auto own = today();
        setText("lbCaption", getStringTable(sends ? ToSendToday : ToGainToday));
        setDigits("dgLeft",
                  sends ? outOf(own.leftToSend(), own.SendMax) : outOf(own.leftToGain(), own.GainMax));
    }
};

const RegisterWnd<qyLegionRedWnd> registered(showLegionRed);

}  // namespace
