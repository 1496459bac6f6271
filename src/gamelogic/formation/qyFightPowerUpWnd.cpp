#include "base/text/AmountText.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/common/CountingBand.h"
#include "gamelogic/formation/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"

namespace {

/// The fight value that the player knows of. The window is freed while it rests, the player goes on.
struct ToldFightValue {
    double value = g_Self->initFightPower;
};

/// Counts up to the line-up's new fight value. A fall is taken over unseen.
class qyFightPowerUpWnd : public CountingBand {
public:
    qyFightPowerUpWnd() : CountingBand("formation/fight_power_up") {}

    void refresh() {
        const double power = g_Self->getFightValue();
        double& told = g_Self->part<ToldFightValue>().value;
        const double from = shown() == 0 ? told : shown();
        setText("lbGain", fmt::format("+{:.0f}", power - from));
        count(std::min(from, power), power);
        told = power;
    }

private:
    /// As everywhere; the gain beside it has all its digits.
    std::string numberOnTheWay(double number) const override { return amountText(number); }
};

const RegisterWnd<qyFightPowerUpWnd> registered(showFightPowerUpWnd);

}  // namespace
