/*
 * Moves the server's time and the client's together, then asks for the war's base info, so that
 * the client learns which phase it is in.
 */
#include "testbed/legionwar/WarClock.h"

#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/qyTimeHandler.h"
#include "protocol/legionwar/Messages.h"

WarClock::WarClock(ELegionWarState phase) { goTo(phase); }

void WarClock::goTo(ELegionWarState phase) {
    pass(nextStartOf(phase) - now);
    ask::WS_LegionWar_GetBaseInfo_Req(0);
}

void WarClock::pass(std::int64_t seconds) {
    now += seconds;
    g_Self->kTimeHandler->setServerTime(static_cast<double>(now));
}
