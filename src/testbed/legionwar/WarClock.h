#pragma once
#include "localserver/ServerTime.h"
#include "localserver/legionwar/WarCalendar.h"

/// Stands at the next beginning of a phase of the legions' war, for the server and the client.
class WarClock : public ManualServerClock {
public:
    explicit WarClock(ELegionWarState phase);

    void goTo(ELegionWarState phase);
    /// Lets so many seconds pass at once.
    void pass(std::int64_t seconds);
};
