/*
 * Offers a donation in gold or in diamonds for one of the legion's buildings. refresh stores the
 * building and ties both buttons to requests for it, while build sets up what doesn't depend on
 * the building. The terms registered for the donation message supply the obstacle, the price and
 * the question asked beforehand. A new legion detail redraws the cards.
 */
#include "base/text/qyLanguage.h"
#include "gamebase/widget/Obstacle.h"
#include "gamecore/player/legion/Events.h"
#include "gamecore/player/legion/qyLegionHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/common/CostSlot.h"
#include "gamelogic/legion/Openers.h"
#include "gamelogic/net/AskFirst.h"
#include "gamelogic/net/onTapSend.h"
#include "gamelogic/net/onTheseTerms.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/legion/Messages.h"
#include "tables/legion/LegionSettings.h"

namespace {

struct Kind {
    // Also the name of the card's node in the layout, under which its button, labels and price are
    // found.
    const char* name;
    ECommonAwardType currency;
};
constexpr Kind kKinds[] = {{"gold", ECommonAwardType::Gold}, {"diamond", ECommonAwardType::Diamond}};
enum Text { NoneLeft = 10232, LegionIsFull = 11175, BuildingIsHighest = 26365 };

Award costIn(ECommonAwardType currency) { return {currency, 0, m_kLegionBaseCfg.donate.in(currency).cost}; }

std::string whyNot(const Value&) {
    return tellIf(g_Self->kLegionHandler->info().donationsLeft() <= 0, NoneLeft);
}
/// More donations only bring the player something.
std::string askIfFull(const Value& request) {
    const qyLegionHandler& legion = *g_Self->kLegionHandler;
    // Tested before the legion's total, so when both hold the player is asked about the building
    // alone. Neither forbids the donation; that is left to whyNot.
    if (legion.isTechHighest(readAs<ELegionTechType>(request["LegionTechId"])))
        return getStringTable(BuildingIsHighest);
    return tellIf(legion.detail().DonateBaseInfo.areEnough(), LegionIsFull);
}
// Each term reads the request or the handler and nothing of the window, so it holds for this
// message wherever it is sent from.
const AskFirst terms = {
    {MSG_ID::WS_Legion_Donate_Req,
     {.obstacle = whyNot,
      .price =
          [](const Value& request) { return std::vector{costIn(readAs<ECommonAwardType>(request["Type"]))}; },
      .question = askIfFull}}};

/// Offers to donate gold or diamonds for one of the legion's buildings.
class qyLegionDonateOpeWnd : public qyBaseWnd {
public:
    qyLegionDonateOpeWnd() : qyBaseWnd("legion/donate_choice") {}

    void refresh(ELegionTechType tech) {
        tech_ = tech;
        // Tied anew at each refresh and not once in build, because donate puts the present tech_
        // into the request. For the same reason tech_ has to be set first.
        for (const Kind& kind : kKinds) buttonOf(kind).on(ControlEvent::Down, onTheseTerms(donate(kind)));
        showKinds();
    }

private:
    void build() override {
        // Here a function is passed instead of a finished request: in build tech_ still has its
        // default, and the function reads it when called. It may keep a reference to kind, since
        // kKinds lasts as long as the program.
        for (const Kind& kind : kKinds)
            greyWhile(buttonOf(kind), inTheWayOf([this, &kind] { return donate(kind); }));
        on(qyGameEvent::Event_LegionDetailAck, [this] { showKinds(); });
    }

    Button& buttonOf(const Kind& kind) { return part<Button>(fmt::format("{}.btnDonate", kind.name)); }
    UnsentRequest donate(const Kind& kind) const { return request::WS_Legion_Donate(tech_, kind.currency); }

    void showKinds() {
        const bool isHighest = g_Self->kLegionHandler->isTechHighest(tech_);
        for (const Kind& kind : kKinds) {
            const LegionSettings::Donation& offer = m_kLegionBaseCfg.donate.in(kind.currency);
            Parts card(part(kind.name));
            // A building at its highest level gains nothing more, so its card says +0, whatever
            // the settings name. The legion money below is still shown in full.
            card.setText("lbExp", fmt::format("+{}", isHighest ? 0 : offer.exp));
            card.setNumber("lbMoney", offer.legionMoney);
            card.part<CostSlot>("price").show(costIn(kind.currency));
        }
    }

    ELegionTechType tech_ = ELegionTechType::Legion;
};

const RegisterWnd<qyLegionDonateOpeWnd> registered(showLegionDonateOpe);

}  // namespace
