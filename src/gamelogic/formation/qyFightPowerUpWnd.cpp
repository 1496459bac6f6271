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
        count(std::min(from, power), power);
        told = power;
    }
};

const RegisterWnd<qyFightPowerUpWnd> registered(showFightPowerUpWnd);

}  // namespace
