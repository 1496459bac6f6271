/*
 * Decides whether a red dot shows, by comparing what calls now with what the player has already
 * looked at.
 */
#include "gamelogic/home/HomeCall.h"

#include "gamecore/player/serverNow.h"
#include "protocol/Calendar.h"

bool HomeCall::isNew(int calls) {
    const std::int64_t today = serverCalendar().dayOf(std::llround(serverNow()));
    if (std::exchange(day_, today) != today) known_ = 0;
    calls_ = calls;
    // What was looked at can't exceed what is left. After looking at 3, a drop to 1 lowers known_
    // to 1, so a rise to 2 calls again; without this it would stay silent until 4.
    known_ = std::min(known_, calls);
    return calls > known_;
}
