/*
 * Shows which country's heroes the tavern has now, which come next and when, and lets the player
 * change the country for diamonds. A tap sends the request, for which the terms at the end supply
 * price and question. The answer, a new day or a reconnection reads the pool again, while the
 * countdown runs each second on the copy kept in bardetail_.
 */
#include "base/event/qyGameEvent.h"
#include "base/text/TimeText.h"
#include "gamecore/player/serverNow.h"
#include "gamecore/player/tavern/Events.h"
#include "gamecore/player/tavern/qyPubHandler.h"
#include "gamelogic/common/CostSlot.h"
#include "gamelogic/net/AskFirst.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/tavern/Openers.h"
#include "protocol/tavern/Messages.h"
#include "tables/common/qyIconHelper.h"

namespace {

enum Text { ChangesIn = 11481, ChangeNow = 11482 };

constexpr ECountryType kCountries[] = {ECountryType::Wei, ECountryType::Shu, ECountryType::Wu,
                                       ECountryType::Qun};

std::string nameOf(ECountryType country) { return qyIconHelper::getHeroCountryBgAndText(country).name; }

/// Calls another country's heroes to the tavern, for diamonds.
class qyBarCountryWnd : public qyBaseWnd {
public:
    qyBarCountryWnd() : qyBaseWnd("tavern/bar_country") {}

    void refresh() {
        const auto told = qyPubHandler::pool(EBarType::Country);
        // Without a country pool the window keeps what it showed before.
        if (!told) return;
        bardetail_ = told;
        setText("lbNextCountry", nameOf(told->NextCountry));
        for (const ECountryType country : kCountries) {
            // The present country carries the mark instead of a button, so it cannot be chosen
            // again.
            const bool isHere = country == told->Country;
            setNumber(in(country, "lbDiamond"), told->ChangeDiamon);
            setShown(in(country, "lbSelected"), isHere);
            setShown(in(country, "btnCountry"), !isHere);
        }
        updateTime();
    }

private:
    void build() override {
        for (const ECountryType country : kCountries)
            onTap(in(country, "btnCountry"), [country] { ask::WS_Bar_SetCountry_Req(country); });
        on({qyGameEvent::Event_SetCountry_Ack, qyGameEvent::Event_NewDay, qyGameEvent::Event_Reconnected},
           [this] { refresh(); });
    }
    void onSecond() override { updateTime(); }

    // The enum's number is part of the control's name, so the numbers of ECountryType and the
    // names in the layout have to change together.
    static std::string in(ECountryType country, std::string_view control) {
        return fmt::format("country.{}.{}", static_cast<int>(country), control);
    }

    void updateTime() {
        // The window's second may tick before a pool was ever read.
        if (!bardetail_) return;
        // Rounded up, so 59.2 seconds show as 60 and zero appears only when the time is over; a
        // time already past stays at 0.
        const double left = std::max(std::ceil(secondsUntil(bardetail_->NextTm)), 0.0);
        setText("lbLeftTime", formatText(ChangesIn, qyUtil::timeLeftText(left)));
    }

    std::optional<BarPool> bardetail_;
};

const RegisterWnd<qyBarCountryWnd> registered(showBarCountryWnd);

// Read at the moment of asking, so price and question follow the latest pool; without one, the
// default of BarPool counts.
int priceOfChange() { return qyPubHandler::pool(EBarType::Country).value_or(BarPool()).ChangeDiamon; }
const AskFirst terms = {{MSG_ID::WS_Bar_SetCountry_Req,
                         {.price = [](const Value&) { return inDiamonds(priceOfChange()); },
                          .offer =
                              [](const Value& request) {
                                  const auto country = readAs<ECountryType>(request["Country"]);
                                  return formatText(ChangeNow, priceOfChange(), nameOf(country));
                              }}}};

}  // namespace
