#include "gamecore/player/qySelfRole.h"
#include "gamelogic/common/CountingBand.h"
#include "gamelogic/formation/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"

namespace {

/// Counts up to the line-up's new fight value. A fall is taken over unseen.
class qyFightPowerUpWnd : public CountingBand {
public:
    qyFightPowerUpWnd() : CountingBand("formation/fight_power_up") {}

    void refresh() {
        const double power = g_Self->getFightValue();
        count(std::min(shown() == 0 ? g_Self->initFightPower : shown(), power), power);
    }
};

const RegisterWnd<qyFightPowerUpWnd> registered(showFightPowerUpWnd);

}  // namespace
