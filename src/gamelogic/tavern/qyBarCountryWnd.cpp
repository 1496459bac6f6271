#include "base/event/qyGameEvent.h"
#include "base/text/TimeText.h"
#include "gamebase/widget/qyMessageBox.h"
#include "gamecore/net/qyWsMsgHandler.h"
#include "gamecore/player/serverNow.h"
#include "gamecore/player/tavern/qyPubHandler.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/tavern/Openers.h"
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
        if (!told) return;
        bardetail_ = told;
        setText("lbNextCountry", nameOf(told->NextCountry));
        for (const ECountryType country : kCountries) {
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
            onTap(in(country, "btnCountry"), [this, country] { onCountry(country); });
        on({qyGameEvent::Event_SetCountry_Ack, qyGameEvent::Event_NewDay, qyGameEvent::Event_Reconnected},
           [this] { refresh(); });
    }
    void onSecond() override { updateTime(); }

    static std::string in(ECountryType country, std::string_view control) {
        return fmt::format("country.{}.{}", static_cast<int>(country), control);
    }

    void onCountry(ECountryType country) {
        if (!bardetail_) return;
        g_MessageBox.showYesNo(formatText(ChangeNow, bardetail_->ChangeDiamon, nameOf(country)),
                               [country] { g_WsMsgHandler->WS_Bar_SetCountry_Req(country); });
    }

    void updateTime() {
        if (!bardetail_) return;
        const double left = std::max(std::ceil(secondsUntil(bardetail_->NextTm)), 0.0);
        setText("lbLeftTime", formatText(ChangesIn, qyUtil::timeLeftText(left)));
    }

    std::optional<BarPool> bardetail_;
};

const RegisterWnd<qyBarCountryWnd> registered(showBarCountryWnd);

}  // namespace
